using Qingshi.Client.Players;

namespace Qingshi.Client.Heroes;

/// <summary>A seat that is to be filled: the first or second beside a hero in one kind of fight.</summary>
public readonly record struct DeputySeat(StubType Type, int MasterID, int That);

/// <summary>Picks one of the player's heroes, as a lieutenant or as a guest of the banquet.</summary>
[Screen(UIID.Selecdeputy)]
public sealed class SelecDeputyCtrl : UICtrlBase<SelecDeputyView>
{
    DeputySeat? _seat;

    public static void Open(DeputySeat seat) => UIFace.GetSingleton().Open(UIID.Selecdeputy, false, seat.MasterID, seat.Type, seat.That);

    public static void OpenGuests() => UIFace.GetSingleton().Open(UIID.Selecdeputy, true);

    public override void SetParameters(object?[] args)
    {
        if (args is [false, int head, StubType type, int that]) _seat = new(type, head, that);
        else if (args is [true, ..]) _seat = null;
    }

    public override void OnOpen() => mView.Init(_seat);

    public override void OnClose() => ZEventSystem.Dispatch(EventConst.SETLIEUTENANTVIEW);
}
