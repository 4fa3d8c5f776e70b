using Qingshi.Client.Activities;
using Qingshi.Client.Battle;
using Qingshi.Client.Shops;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Town;

/// <summary>The main city: ways to everything, over the town itself.</summary>
[Screen(UIID.Main)]
public sealed class MainCtrl : UICtrlBase<MainView>
{
    const int Gifts = 0, Events = 1, Patrons = 2;

    static UIFace Face => UIFace.GetSingleton();

    public override void OnInit()
    {
        mView.folding_btn.Opens(UIID.BattleNew);
        mView.knapsack_btn.Clicked = ClickKnapsack;
        mView.Hero_btn.Opens(UIID.Hero);
        mView.embattle_btn.Opens(UIID.Stub);
        mView.task_btn.Opens(UIID.Task);
        mView.forge_btn.Opens(UIID.Strengthen);
        mView.GM_btn.Clicked = OpenGM;
        mView.Fuli_btn.Clicked = () => ActivityCtrl.Open(Gifts);
        mView.Act_btn.Clicked = () => ActivityCtrl.Open(Events);
        mView.Jinzhu_btn.Clicked = () => ActivityCtrl.Open(Patrons);
        mView.buyhero_btn.Opens(UIID.BuyHero);
        mView.sevenDays_btn.Opens(UIID.Award);
        mView.stronger_btn.Opens(UIID.Stronger);
        mView.eight_btn.Opens(UIID.EightLottery);
        mView.GetPower_btn.Opens(UIID.GetPower);
        mView.online_btn.Opens(UIID.OnLineGift);
        mView.limithero_btn.Opens(UIID.LimitHero);
        mView.chat_btn.Clicked = mView.chat_Txt_btn.Clicked = OpenChat;
        mView.vipshop_btn.Clicked = () => mView.ShowShop(true);
        mView.limitshop_btn.Clicked = () => mView.ShowShop(false);
        FightCode.Prepare();
    }

    public override void OnOpen() => mView.GM_btn.Node.Active = false;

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
    public void OpenWesternShop() => ShopMgr.Instance.OpenUnitShop(ShopType.westernshop);
}
