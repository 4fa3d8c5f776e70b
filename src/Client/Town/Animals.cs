using Qingshi.Art.Models;

namespace Qingshi.Client.Town;

/// <summary>Chooses one of a bird's flights again and again.</summary>
sealed class RandomAction : Component
{
    const int Flights = 3;

    /// <summary>Seconds from one flight to the next.</summary>
    public float RepeateRate { get; init; } = 14;

    float _left;

    protected override void Frame()
    {
        if ((_left -= Clock.Delta) > 0) return;
        _left = RepeateRate;
        PlayAnim();
    }

    void PlayAnim() => Node.Get<CreatureModel>()!.Play($"Fly_0{Random.Shared.Next(1, Flights + 1)}");
}

/// <summary>The young dragon in the distance, who has learnt two turns and takes one of them at random.</summary>
sealed class Dragon_RandomAction : Component
{
    const int Turns = 2;

    /// <summary>Seconds from one choice to the next.</summary>
    public float WaitTime { get; init; } = 9;

    /// <summary>The turn chosen last, 0 before the first.</summary>
    public int ActionID { get; private set; }

    float _waited;

    protected override void Frame()
    {
        if ((_waited += Clock.Delta) < WaitTime) return;
        (_waited, ActionID) = (0, Random.Shared.Next(1, Turns + 1));
        Node.Get<CreatureModel>()!.Play($"{ActionID}");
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
