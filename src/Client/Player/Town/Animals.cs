using Qingshi.Art.Models;

namespace Qingshi.Client.Player;

/// <summary>Chooses one of a bird's flights again and again.</summary>
sealed class RandomAction : Component
{
    /// <summary>Seconds from one flight to the next.</summary>
    public float RepeateRate { get; init; } = 14;

    float _left;

    protected override void Frame()
    {
        if ((_left -= Clock.Delta) > 0) return;
        _left = RepeateRate;
        Node.Get<CreatureModel>()!.Play($"Fly_0{Random.Shared.Next(1, 4)}");
    }
}

/// <summary>The dragon over the river: it circles, then shows its three turns, one after the other. It answers a click.</summary>
sealed class DragonFlight : Component
{
    const float Pause = 1.5f;
    const int Voice = 100211, Turns = 3;

    float _waited;
    int _turn;

    protected override void Created() => EventListener.Get(Node).OnClick = _ =>
    {
        SoundMgr.Instance.Stop(Voice);
        SoundMgr.Instance.PlaySound(Voice);
    };

    protected override void Frame()
    {
        var dragon = Node.Get<CreatureModel>()!;
        if (dragon.Progress < 1) return;
        if (_waited <= Pause) _waited += Clock.Delta; // only before the first turn
        else dragon.Play($"{_turn = _turn % Turns + 1}");
    }
}
