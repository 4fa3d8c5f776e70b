using Qingshi.Client.Activities;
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
        mView.Fuli_btn.Clicked = () => ActivityCtrl.Open(Gifts);
        mView.Act_btn.Clicked = () => ActivityCtrl.Open(Events);
        mView.Jinzhu_btn.Clicked = () => ActivityCtrl.Open(Patrons);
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

        static void Opens(Button button, UIID screen) => button.Clicked = () => Face.Open(screen);
    }

    public override void OnOpen()
    {
        mView.GM_btn.Node.Active = false;
        Listen(EventConst.SHOWMESSAGE, mView, nameof(MainView.ShowMessage));
    }

    public override void Ask() => LimitHeroModule.GetSiongleton().RefreshIntegral();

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
