using Qingshi.Client.Battle;
using Qingshi.Client.Shops;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Players;

/// <summary>The main city: ways to everything, over the town itself.</summary>
[Screen(UIID.Main)]
public sealed class MainCtrl : UICtrlBase<MainView>
{
    const int Gifts = 0, Events = 1, Patrons = 2;

    static readonly (string Event, string Method)[] s_events =
    [
        (EventConst.RECHARGED, nameof(MainView.Recharged)), (EventConst.RECOVERPOWER, nameof(MainView.RecoverPower)),
        (EventConst.SHOWMESSAGE, nameof(MainView.ShowMessage)), (EventConst.CHATASSIGNMENT, nameof(MainView.Assignment)),
        (EventConst.ONWAROPEN, nameof(MainView.OnWarOpen)), (EventConst.SHOWONLINEBTN, nameof(MainView.ShowOnLineBtn)),
        (EventConst.INITSHOPBTN, nameof(MainView.InitShopBtn)), (EventConst.OPENLIMITHERO, nameof(MainView.OpenLimitHero)),
    ];

    static UIFace Face => UIFace.GetSingleton();

    public override void OnInit()
    {
        Opens(mView.folding_btn, UIID.BattleNew);
        mView.knapsack_btn.Clicked = ClickKnapsack;
        Opens(mView.Hero_btn, UIID.Hero);
        Opens(mView.embattle_btn, UIID.Stub);
        Opens(mView.task_btn, UIID.Task);
        Opens(mView.forge_btn, UIID.Strengthen);
        mView.GM_btn.Clicked = OpenGM;
        Opens(mView.Fuli_btn, UIID.Activity, Gifts);
        Opens(mView.Act_btn, UIID.Activity, Events);
        Opens(mView.Jinzhu_btn, UIID.Activity, Patrons);
        Opens(mView.buyhero_btn, UIID.BuyHero);
        Opens(mView.sevenDays_btn, UIID.Award);
        Opens(mView.stronger_btn, UIID.Stronger);
        Opens(mView.eight_btn, UIID.EightLottery);
        Opens(mView.GetPower_btn, UIID.GetPower);
        Opens(mView.online_btn, UIID.OnLineGift);
        Opens(mView.limithero_btn, UIID.LimitHero);
        mView.chat_btn.Clicked = mView.chat_Txt_btn.Clicked = OpenChat;
        mView.vipshop_btn.Clicked = () => mView.ShowShop(true);
        mView.limitshop_btn.Clicked = () => mView.ShowShop(false);
        FightCode.Prepare();

        static void Opens(Button button, UIID screen, params object[] args) => button.Clicked = () => Face.Open(screen, args);
    }

    public override void OnOpen()
    {
        mView.GM_btn.Node.Active = false;
        mView.Init();
        foreach (var (name, method) in s_events) Listen(name, mView, method);
        mView.Assignment(true);
        Client.GetSiongleton().Send(MsgId.CCMD_LIMITHERO_SCORE, openWait: true);
    }

    public void ClickKnapsack() => Face.Open(UIID.Bag);

    public void OpenGM() => Face.Open(UIID.GM);

    public void OpenChat()
    {
        Client.GetSiongleton().Send(MsgId.CCMD_FRIEND_MESSAGE);
        Face.Open(UIID.Chat);
    }

    // The town's houses lead to these; a patch may give them a button of their own.
    public void OpenSevenActivity() => Face.Open(UIID.Award);
    public void OpenSignin() => Face.Open(UIID.SignIn);
    public void OpenShop() => Face.Open(UIID.Shop);
    public void OpenRecruiting() => Face.Open(UIID.Recruiting);
    public void OpenMail() => Face.Open(UIID.Mail);
    public void OpenWesternShop() => ShopMgr.Instance.OpenUnitShop((int)ShopType.westernshop);
}
