using System.Numerics;
using Qingshi.Art.Figures;
using Qingshi.Client.Players;

namespace Qingshi.Client.Town;

/// <summary>At the first visit after a sign-in the officer bows to the player; one whose house isn't open yet turns away again.</summary>
sealed class FirstSpin : Component
{
    const string Bow = "CanBai", Ease = "DaiJi";
    const float Speed = 150;
    const double Greets = .3;
    const int Greeting = 100220;

    public required PointerItem Item { get; init; }

    Actor _actor = null!;
    bool _bows, isPlay;

    float Away => Item.TurnTo(TownPlan.Viewer) - (int)TownPlan.AwayFrom(Item.Building.Id);

    bool Faces => Role.Instance.RotateDict.GetValueOrDefault(Item.Building.Id);

    protected override void Created()
    {
        _actor = Node.Get<FigureModel>()!.Actor;
        _bows = !Role.Instance.isFirstLogin;
        _actor.Play(_bows ? Bow : Ease, 0);
        Node.Turn = new(0, _bows || Faces ? Item.TurnTo(TownPlan.Viewer) : Away, 0);
    }

    protected override void Frame()
    {
        if (_bows) Rotate();
    }

    void Rotate()
    {
        if (Item.Building.Id == TownPlan.Greeter && !isPlay && _actor.Playing == Bow && _actor.Progress >= Greets)
        {
            isPlay = true;
            SoundMgr.Instance.PlaySound(Greeting);
        }
        if (_actor.Playing != Ease || !Faces && !Item.Turn(Away, Speed * Clock.Delta)) return;
        _bows = false;
        Role.Instance.isFirstLogin = true;
    }
}

/// <summary>Walks to and fro between two places, with a rest at each end.</summary>
sealed class Stroll : Component
{
    const float Pace = 1.1f, Rest = 5;

    public Vector3 From { get; init; }
    public Vector3 To { get; init; }

    float _way, _rest;
    bool _back;

    protected override void Frame()
    {
        var actor = Node.Get<FigureModel>()!.Actor;
        actor.Moving = (_rest -= Clock.Delta) <= 0;
        if (!actor.Moving) return;
        _way += Pace * Clock.Delta / Vector3.Distance(From, To);
        var (from, to) = _back ? (To, From) : (From, To);
        Node.Position = Vector3.Lerp(from, to, Math.Min(1, _way));
        Node.Turn = new(0, MathF.Atan2(to.X - from.X, to.Z - from.Z) * 180 / MathF.PI, 0);
        if (_way >= 1) (_way, _rest, _back) = (0, Rest, !_back);
    }
}
