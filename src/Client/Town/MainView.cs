using Qingshi.Client.Activities;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Client.Shops;
using Qingshi.Client.Social;
using Qingshi.Client.War;
using Qingshi.Tables;

namespace Qingshi.Client.Town;

public sealed class MainView : MainViewBase
{
    ChatRows _chat = null!;

    static Role Me => Role.Instance;

    public override void OnCreate()
    {
        effect_img.Colour = Palette.BrightGold;
        _chat = new(quiet_txt, (message_obj, icon_img, message_txt), (message1_obj, icon1_img, message1_txt));
    }

    public override void Redraw()
    {
        Init();
        Assignment();
        OnWarOpen(WarMgr.Instance.Open);
    }

    public void Init()
    {
        (task_btn.Hindrance, forge_btn.Hindrance) = (UIFace.WhyClosed(UIID.Task), UIFace.WhyClosed(UIID.Strengthen));
        Recharged();
        RecoverPower(Me.isRecover == MealState.Served);
        eight_btn.Node.Active = ShowCompass();
        InitShopBtn();
        OpenLimitHero(ActivityStartTimeMgr.Instance.GetActivityState(ActivityTimeType.LimitHero));
        ShowOnLineBtn();
        _chat.Show(ChatType.Chat, ChatType.Army, ChatType.State, ChatType.World);
    }

    /// <summary>Whether a lucky wheel turns today.</summary>
    public bool ShowCompass() => ItemMgr.Instance.compass != null;

    /// <summary>The shop of the VIPs, or else the one of a limited time. Each asks for its own goods.</summary>
    public void ShowShop(bool isOpen) => MallCtrl.Open(isOpen ? VipShop.Vip : VipShop.Limit);

    public void Expect() => Expand.Flash(expect_img);

    /// <summary>The offer for the first recharge goes once it was made.</summary>
    public void Recharged() => buyhero_btn.Node.Active = !Me.Recharge;

    public void RecoverPower(bool isBegin) => GetPower_btn.Node.Active = isBegin;

    public void OpenLimitHero(bool isOpen) => limithero_btn.Node.Active = isOpen;

    public void OnWarOpen(bool open) => SceneMgr.Instance.Main?.Node.Parent?.GetBelow<PointerHandler>()?.ShowWar(open);

    public void InitShopBtn()
    {
        vipshop_btn.Node.Active = ShopMgr.ShowsMall;
        limitshop_btn.Node.Active = ShopMgr.Instance.openLimit;
    }

    /// <summary>Private lines that nobody has read.</summary>
    public void Assignment() => NumBg_obj.ShowCount(ChatSystemMgr.Instance.ChatUnread());

    /// <summary>The online gift counts down.</summary>
    public void ShowOnLineBtn()
    {
        online_btn.Node.Active = Me.OnLine;
        effect_img.Node.Active = due_txt.Node.Active = OnLineMgr.Instance.IsDue;
        timer_txt.Node.Active = !due_txt.Node.Active;
        if (timer_txt.Node.Active) Countdown.Start(timer_txt, OnLineMgr.Instance.getTime);
    }
}
