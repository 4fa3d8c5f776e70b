using Qingshi.Client.Shop;
using Qingshi.Tables;

namespace Qingshi.Client.Player;

/// <summary>What each VIP level brings, page by page, and the way to the shops.</summary>
[Screen(UIID.VIP)]
public sealed class VIPCtrl : UICtrlBase<VIPView>
{
    public override void OnInit()
    {
        mView.recharge_btn.Clicked = () => Leave(() => UIFace.GetSingleton().Open(UIID.Recharge));
        mView.vip_btn.Clicked = () => Leave(() => UIFace.GetSingleton().Open(UIID.Mall, VipShop.Vip));
        mView.limit_btn.Clicked = () => Leave(() => UIFace.GetSingleton().Open(UIID.Mall, VipShop.Limit));

        static void Leave(Action next)
        {
            UIFace.GetSingleton().Close(UIID.VIP);
            next();
        }
    }

    public override void OnOpen()
    {
        ZEventSystem.Register(EventConst.UPDATEPRIVILEGE, mView, nameof(VIPView.UpdatePrivilege));
        ZEventSystem.Register(EventConst.VIPEXPPROGRESSBAR, mView, nameof(VIPView.VipExpProgressBar));
        mView.ShowMallSide();
        mView.UpdatePrivilege(Math.Max(0, Role.Instance.Vip));
    }

    public override void OnClose()
    {
        ZEventSystem.DeRegister(EventConst.UPDATEPRIVILEGE, mView);
        ZEventSystem.DeRegister(EventConst.VIPEXPPROGRESSBAR, mView);
    }
}

public sealed class VIPView : VIPViewBase
{
    const int VipOfShop = 2017;

    RowPool<PrivilegeView> _lines = null!;
    int _page = 1;

    static int Highest => JsonMgr.GetSingleton().GetVipArray().Length - 1;

    public override void OnCreate()
    {
        _lines = new(privilege);
        left_btn.Clicked = () => UpdatePrivilege(_page - 1);
        right_btn.Clicked = () => UpdatePrivilege(_page + 1);
    }

    /// <summary>Shows the page of a level; there is none for level 0, which has nothing.</summary>
    public void UpdatePrivilege(int id)
    {
        _page = Math.Clamp(id, 1, Highest);
        var row = JsonMgr.GetSingleton().GetVipById(_page)!;
        _lines.Show(row.privilege.Zip(row.resid), (line, what) => line.SetInfo(what.Second, what.First));
        privilege_sr.Share = new(0, 1);
        page_txt.Text = $"貴賓 {_page} 級特權";
        (left_btn.Node.Active, right_btn.Node.Active) = (_page > 1, _page < Highest);
        (lastlevel_txt.Text, nextlevel_txt.Text) = ($"{_page - 1} 級", $"{_page + 1} 級");
        VipExpProgressBar();
        ZEventSystem.Dispatch(EventConst.NOTIFYCHECK, NotifyCheckType.VipBox);
    }

    /// <summary>The player's own level, whatever page is shown.</summary>
    public void VipExpProgressBar()
    {
        int level = Math.Max(0, Role.Instance.Vip), exp = Role.Instance.VipExp;
        int needed = JsonMgr.GetSingleton().GetVipById(Math.Min(level + 1, Highest))!.exp;
        VIP_txt.Text = $"{level}";
        (nextlevel_obj.Active, full_obj.Active) = (level < Highest, level >= Highest);
        addVIP_txt.Text = $"{level + 1} 級";
        (haveexp_txt.Text, allexp_txt.Text, lockgold_txt.Text) = ($"{exp}", $"/{needed}", $"{Math.Max(0, needed - exp)}");
        progress.Node.Get<Surface>()!.Share = exp / (float)needed;
    }

    public void ShowMallSide()
    {
        vip_btn.Node.Active = JsonMgr.GetSingleton().Number(VipOfShop) <= Role.Instance.Vip;
        limit_btn.Node.Active = CityOffers.Instance.LimitedShop();
    }
}

/// <summary>One privilege.</summary>
public sealed class PrivilegeView : PrivilegeViewBase
{
    public void SetInfo(int icon, string text) => (privilege_img.Sprite, des_txt.Text) = (ResourceMgr.Instance.LoadSprite(icon), text);
}
