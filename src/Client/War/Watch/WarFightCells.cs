using System.Numerics;
using Qingshi.Client.Players;
using Qingshi.Engine.Rendering;

namespace Qingshi.Client.War;

/// <summary>A team at a glance: beside its duel, or as a row of a queue.</summary>
public sealed class WarTeamNodeView : WarTeamNodeViewBase
{
    uint _maxHp;

    public void Init(Msg.WarPlayer player)
    {
        (Node.Active, _maxHp, Name_txt.Text, own_obj.Active) = (true, player.MaxHp, player.Nickname, player.Uid == Role.Instance.RoleId);
        head.Show((int)player.FaceId, (int)player.FrameId);
        Hp_img.Node.Get<Surface>()!.Traits = new() { Kingdom = WarLooks.KingdomOf((int)player.Camp) };
        SetInfo(player.Hp);
    }

    public void SetInfo(long hp) => (Hp_img.Share, Hp_txt.Text) = ((float)hp / _maxHp, $"{hp}/{_maxHp}");
}

/// <summary>A health bar over a point of the field. What was just lost stays as a pale strip and drains away.</summary>
public sealed class WarFightInfo : WarFightInfoBase
{
    const float DrainPerSecond = .3f, PopSeconds = 1.2f, PopRise = 44;

    Surface _bar = null!;
    Vector3 _worldPos;
    int oldHp;

    public SceneCamera? Camera { get; set; }

    public void InitHp(Vector3 over, int hp, int maxHp, Kingdom colour)
    {
        (_worldPos, oldHp, _bar) = (over, hp, hp_self_pro.Node.Get<Surface>()!);
        hp_self_pro.Share = (float)hp / maxHp;
        _bar.Traits = new() { Kingdom = colour, Share = hp_self_pro.Share };
        Frame();
    }

    /// <returns>The change, which rises from the bar as a number.</returns>
    public int SetHp(int hp, int maxHp)
    {
        int change = hp - oldHp;
        (oldHp, hp_self_pro.Share) = (hp, (float)hp / maxHp);
        if (change == 0) return 0;
        (PopText.Text, PopText.Colour) = (change > 0 ? $"+{change}" : $"{change}", change > 0 ? Palette.Jade : Palette.GoldLight);
        this.Tweened(PopSeconds, share => (PopText.Node.Box.Position, PopText.Alpha) = (new(0, PopRise * share), 3 * (1 - share)));
        return change;
    }

    protected override void Frame()
    {
        if (Camera == null) return;
        _bar.Traits = _bar.Traits with { Before = Math.Max(_bar.Share, _bar.Traits.Before - DrainPerSecond * Clock.Delta) };
        Node.Box.Position = Display.ToUnits(Camera.ToPixel(_worldPos, Display.Pixels));
    }
}
