using Qingshi.Client.Players;
using Qingshi.Client.Shops;
using Qingshi.Tables;

namespace Qingshi.Client.Town;

public sealed class VIPView : VIPViewBase
{
    RowPool<PrivilegeView> priUIList = null!;
    int curId = 1;

    static int Highest => JsonMgr.GetSingleton().GetVipArray().Length - 1;

    public override void OnCreate()
    {
        priUIList = new(privilege);
        left_btn.Clicked = () => UpdatePrivilege(curId - 1);
        right_btn.Clicked = () => UpdatePrivilege(curId + 1);
    }

    /// <summary>Shows the page of a level; there is none for level 0, which has nothing.</summary>
    public void UpdatePrivilege(int id)
    {
        curId = Math.Clamp(id, 1, Highest);
        var row = JsonMgr.GetSingleton().GetVipById(curId)!;
        priUIList.Show(row.privilege.Zip(row.resid), (line, what) => line.SetInfo(what.Second, what.First));
        privilege_sr.Share = new(0, 1);
        page_txt.Text = $"VIP {curId} 特權";
        ShowTitle();
        ShowButton();
    }

    public override void Redraw()
    {
        ShowMallSide();
        ShowTitle();
    }

    void ShowButton()
    {
        (left_btn.Node.Active, right_btn.Node.Active) = (curId > 1, curId < Highest);
        (lastlevel_txt.Text, nextlevel_txt.Text) = ($"VIP {curId - 1}", $"VIP {curId + 1}");
    }

    /// <summary>The player's own level, whatever page is shown.</summary>
    public void ShowTitle()
    {
        int level = Math.Max(0, Role.Instance.Vip);
        (VIP_txt.Text, addVIP_txt.Text) = ($"{level}", $"VIP {level + 1}");
        (nextlevel_obj.Active, full_obj.Active, own_obj.Active) = (level < Highest, level >= Highest, level == curId);
        VipExpProgressBar(JsonMgr.GetSingleton().GetVipById(Math.Min(level + 1, Highest))!.exp);
    }

    void VipExpProgressBar(int allExp)
    {
        int exp = Role.Instance.VipExp;
        (haveexp_txt.Text, allexp_txt.Text) = (Util.Amount(exp), exp < allExp ? $"/{Util.Amount(allExp)}" : "");
        lockgold_txt.Text = Util.Amount(Math.Max(0, allExp - exp));
        progress_img.Share = (float)exp / allExp;
    }

    public void ShowMallSide()
    {
        vip_btn.Node.Active = ShopMgr.ShowsMall;
        limit_btn.Node.Active = ShopMgr.Instance.openLimit;
    }
}

/// <summary>One privilege.</summary>
public sealed class PrivilegeView : PrivilegeViewBase
{
    public void SetInfo(int icon, string text)
    {
        privilege_img.Show(icon);
        des_txt.Text = text;
    }
}
