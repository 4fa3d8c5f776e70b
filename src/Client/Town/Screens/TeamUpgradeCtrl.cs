namespace Qingshi.Client.Town;

/// <summary>What a new level brings: open it with the level before and the one after.</summary>
[Screen(UIID.TeamUpgrade)]
public sealed class TeamUpgradeCtrl : UICtrlBase<TeamUpgradeView, (int curLevel, int targetLevel)>
{
    public static void Open(int before, int after) => Open(UIID.TeamUpgrade, (before, after));

    public override void OnOpen()
    {
        mView.ShowTeamUpgrade(Arguments.curLevel, Arguments.targetLevel);
        Listen(EventConst.SHOWTEAMUPGRADE, mView, nameof(TeamUpgradeView.ShowTeamUpgrade));
    }
}
