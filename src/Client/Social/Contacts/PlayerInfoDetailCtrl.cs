namespace Qingshi.Client.Social;

/// <summary>Another player's power and defence, from the card that the server sent.</summary>
[Screen(UIID.PlayerInfoDetail)]
public sealed class PlayerInfoDetailCtrl() : UICtrlBase<PlayerInfoDetailView, Msg.ArenaObj>(new())
{
    Msg.ArenaObj _arenaObj => Arguments;

    public static void Open(Msg.ArenaObj card) => Open(UIID.PlayerInfoDetail, card);

    public override void OnInit() => mView.close_btn.Closes(UIID.PlayerInfoDetail);

    public override void OnOpen() => mView.SetInfo(_arenaObj);
}
