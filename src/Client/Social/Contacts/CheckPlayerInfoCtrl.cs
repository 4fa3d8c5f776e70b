using Qingshi.Client.Legions;
using Qingshi.Client.Players;
using Qingshi.Protocol;

namespace Qingshi.Client.Social;

/// <summary>Where the popup was opened, and so where a card that wasn't handed over is looked up.</summary>
public enum CheckPlayerInfoType { World = 1, Friend, Corps }

/// <summary>All that can be done with another player.</summary>
[Screen(UIID.CheckPlayerInfo)]
public sealed class CheckPlayerInfoCtrl()
    : UICtrlBase<CheckPlayerInfoView, (uint RoleID, ChatData? Card, CheckPlayerInfoType Type)>((0, null, CheckPlayerInfoType.World))
{
    const int HandOverTip = 19, PromoteTip = 20, DemoteTip = 21, ExpelTip = 22;

    ChatData? ChatMsg;

    static ChatSystemMgr Chat => ChatSystemMgr.Instance;
    static UIFace Face => UIFace.GetSingleton();

    public static void Open(uint roleId, CheckPlayerInfoType type, ChatData? card = null) =>
        Open(UIID.CheckPlayerInfo, (roleId, card, type));

    public override void OnInit() => mView.close_btn.Clicked = Coler;

    /// <summary>The card may come from a line that is days old.</summary>
    public override void Ask()
    {
        if (ChatMsg != null) ContactsModule.AskAfter(ChatMsg);
    }

    public override void OnOpen()
    {
        Listen(EventConst.CARDSRENEWED, mView, nameof(mView.Renew));
        var (id, known, type) = Arguments;
        ChatMsg = known ?? type switch
        {
            CheckPlayerInfoType.Corps => CorpsMgr.Instance.GetMember(id)?.Card,
            CheckPlayerInfoType.Friend => Chat.SetFriendRecently(id, RoleState.Friend),
            _ => Chat.GetIDData(id, Chat.Chattype),
        };
        mView.main_obj.Active = ChatMsg != null;
        if (ChatMsg is { } card)
        {
            mView.Init(card, leads: type == CheckPlayerInfoType.Corps && CorpsMgr.Instance.IsLeader);
            Bind(card);
            return;
        }
        // A screen can't close while it opens.
        NodeTree.AtFrameEnd(() =>
        {
            if (ChatMsg == null) Coler();
        });
    }

    void Bind(ChatData card)
    {
        var (id, line, legion) = (card.UserId, Client.GetSiongleton(), CorpsModule.GetSiongleton());
        Offer(mView.addfriend_obj, () => PlayerCards.Befriend(id));
        Offer(mView.delete_obj, () => Unfriend(id));
        Offer(mView.chat_obj, () => Talk(card));
        Offer(mView.viewinfo_obj, () => PlayerCards.Ask(id));
        Offer(mView.shieldinginfo_obj, () => line.Send(MsgId.CCMD_ROLE_BLACKLIST, subId: (int)id));
        Offer(mView.unblock_obj, () => Chat.AskRemoval(RoleState.Blacklist, id));
        Offer(mView.exercise_obj, () => ContactsModule.GetSiongleton().Spar(card));
        mView.corps_upgrade_btn.Clicked = () => Command(PromoteTip, legion.OnCorpsOfficerUp, card);
        mView.corps_downgrade_btn.Clicked = () => Command(DemoteTip, legion.OnCorpsOfficerDown, card);
        mView.corps_giveboss_btn.Clicked = () => Command(HandOverTip, legion.OnCorpsLeaderTransfer, card);
        mView.corps_kick_btn.Clicked = () => Command(ExpelTip, legion.OnCorpsGoOut, card);
    }

    static void Offer(Node button, Action action) => button.Get<Button>()!.Clicked = action;

    static void Coler() => Face.Close(UIID.CheckPlayerInfo);

    static void Unfriend(uint id)
    {
        Chat.AskRemoval(RoleState.Friend, id);
        Coler();
    }

    static void Talk(ChatData card)
    {
        Coler();
        Face.Close(UIID.Search);
        Chat.SetFriendDict(RoleState.Recently, card, isAdd: true);
        ChatSystemCtrl.Open(card.UserId);
        ZEventSystem.Dispatch(EventConst.ACHAT, card.UserId);
    }

    static void Command(int question, Action<uint> order, ChatData member) => TipCtrl.Ask(question, () =>
    {
        order(member.UserId);
        Coler();
    }, null, Expand.Foreign(member.Nickname));
}
