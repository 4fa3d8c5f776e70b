using JsonData;

namespace Qingshi.Client.Town;

/// <summary>
/// The bar over most screens: the player, the currencies that count on the present screen, back and home. The registry of
/// screens keeps it and lays it out anew for each of them.
/// </summary>
[Screen(UIID.Navicat)]
public sealed class NavigationCtrl : UICtrlBase<NavigationView>, INavigationBar
{
    public override void OnOpen() => mView.SetHeadView();

    public void Refresh(UIConfig row)
    {
        if (!mView.Exists()) return;
        if (row.Order == 0) mView.SetView(true);
        mView.canvas!.TakesHits = true;
        mView.ShowView(row);
    }

    /// <summary>It goes on running: its clocks do not stop.</summary>
    public void Hide()
    {
        if (mView.Exists()) mView.SetView(false);
    }

    public void UpdateData()
    {
        if (mView.Exists()) mView.SetHeadView();
    }
}
