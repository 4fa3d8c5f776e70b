using Qingshi.Client.Players;

namespace Qingshi.Client.Legions;

/// <summary>The teams of one line. It is opened with the side and the line, and always shows the player's own team.</summary>
[Screen(UIID.CorpsBattleLineInfo)]
public sealed class CorpsBattleLineInfoCtrl()
    : UICtrlBase<CorpsBattleLineInfoView, (bool IsEnemy, CorpsEnumLine Line)>((false, CorpsEnumLine.Left)), IForMembers
{
    public static void Open(bool isEnemy, CorpsEnumLine line) => Open(UIID.CorpsBattleLineInfo, (isEnemy, line));

    public override void OnInit()
    {
        mView.close_btn.Closes(UIID.CorpsBattleLineInfo);
        mView.changeline_btn.Clicked = () => mView.OpenChangeLineMenu(open: true, Arguments.Line);
        mView.changeline_close_btn.Clicked = () => mView.OpenChangeLineMenu(open: false, Arguments.Line);
    }

    public override void OnOpen()
    {
        mView.InitSelfTeam();
        mView.InitTeamList();
        mView.OpenChangeLineMenu(open: false, Arguments.Line);
    }
}
