namespace Qingshi.Client.Players;

/// <summary>What a new level brings: open it with the level before and the one after.</summary>
[Screen(UIID.TeamUpgrade)]
public sealed class TeamUpgradeCtrl : UICtrlBase<TeamUpgradeView>
{
    int _curLevel, _targetLevel;

    public static void Open(int before, int after) => UIFace.GetSingleton().Open(UIID.TeamUpgrade, before, after);

    public override void SetParameters(object?[] args)
    {
        if (args is [int before, ..]) _curLevel = before;
        if (args is [_, int after, ..]) _targetLevel = after;
    }

    public override void OnOpen()
    {
        mView.ShowTeamUpgrade(_curLevel, _targetLevel);
        Listen(EventConst.SHOWTEAMUPGRADE, mView, nameof(TeamUpgradeView.ShowTeamUpgrade));
    }
}
