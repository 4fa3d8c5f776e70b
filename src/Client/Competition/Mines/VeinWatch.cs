using Qingshi.Client.Players;

namespace Qingshi.Client.Competition;

/// <summary>Lights the dots of the mines when they open and when gems have grown, wherever the player is.</summary>
sealed class VeinWatch : ModuleBase<VeinWatch>
{
    int _ready;

    protected override void Connect() => Role.Instance.LevelChanged += (_, _) => Recheck(NotifyCheckType.Mine);

    protected override void Frame()
    {
        int ready = 0;
        foreach (var point in VeinMgr.Instance.mineralStub) ready += Math.Sign(VeinMgr.OutputOf(point));
        if (ready != _ready) Recheck(NotifyCheckType.Mine);
        _ready = ready;
    }
}
