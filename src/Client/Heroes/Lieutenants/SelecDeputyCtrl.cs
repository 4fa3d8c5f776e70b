using Qingshi.Client.Players;

namespace Qingshi.Client.Heroes;

/// <summary>A seat that is to be filled: the first or second beside a hero in one kind of fight.</summary>
public readonly record struct DeputySeat(StubType Type, int MasterID, int That);

/// <summary>Picks one of the player's heroes, as a lieutenant or as a guest of the banquet.</summary>
[Screen(UIID.Selecdeputy)]
public sealed class SelecDeputyCtrl : UICtrlBase<SelecDeputyView, (bool AreGuests, int MasterID, StubType Type, int That)>
{
    public static void Open(DeputySeat seat) => Open(UIID.Selecdeputy, (false, seat.MasterID, seat.Type, seat.That));

    public static void OpenGuests() => Open(UIID.Selecdeputy, (true, 0, default, 0));

    public override void OnOpen() => mView.Init(Arguments is (false, var head, var type, var that) ? new(type, head, that) : null);

    public override void OnClose() => ZEventSystem.Dispatch(EventConst.SETLIEUTENANTVIEW);
}
