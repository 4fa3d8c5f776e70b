using JsonData;
using Qingshi.Tables;

namespace Qingshi.Client.Player;

/// <summary>What a new level brings: open it with the level before and the one after.</summary>
[Screen(UIID.TeamUpgrade)]
public sealed class TeamUpgradeCtrl : UICtrlBase<TeamUpgradeView>
{
    int _curLevel, _targetLevel;

    public override void SetParameters(object?[] args)
    {
        if (args.Length > 1) (_curLevel, _targetLevel) = ((int)args[0]!, (int)args[1]!);
    }

    public override void OnOpen()
    {
        mView.ShowTeamUpgrade(_curLevel, _targetLevel);
        ZEventSystem.Register(EventConst.SHOWTEAMUPGRADE, mView, nameof(TeamUpgradeView.ShowTeamUpgrade));
    }

    public override void OnRepeat() => mView.ShowTeamUpgrade(_curLevel, _targetLevel);

    public override void OnClose() => ZEventSystem.DeRegister(EventConst.SHOWTEAMUPGRADE, mView);
}

public sealed class TeamUpgradeView : TeamUpgradeViewBase
{
    const int Slots = 3, FarthestLevel = 101;

    RowPool<OpenedFunction> _functions = null!;

    public override void OnCreate()
    {
        _functions = new(func);
        exit_btn.Clicked = () => UIFace.GetSingleton().Close(UIID.TeamUpgrade);
    }

    public void ShowTeamUpgrade(int curLevel, int tarLevel)
    {
        int now = Role.Instance.Power;
        level.Show(curLevel, tarLevel);
        power.Show(Math.Max(now - GiftsFor(curLevel, tarLevel), 0), now);
        cap.Show(curLevel, tarLevel);
        _functions.Show(OpenedBy(tarLevel), (cell, row) => cell.Show(row, tarLevel));
    }

    /// <summary>The stamina that came with all levels passed.</summary>
    public static int GiftsFor(int from, int to) =>
        Enumerable.Range(from, Math.Max(0, to - from)).Sum(level => JsonMgr.GetSingleton().GetExpByID(level)?.GivePower ?? 0);

    /// <summary>What opens now, and then what comes next, three in all.</summary>
    public static IEnumerable<OpenFunc> OpenedBy(int level) =>
        Enumerable.Range(level, Math.Max(1, FarthestLevel + 1 - level)).SelectMany(JsonMgr.GetSingleton().GetOpenLevelByHeroLevel).Take(Slots);
}

public sealed class RiseLine : RiseLineBase
{
    public void Show(int before, int after) => (before_txt.Text, after_txt.Text) = ($"{before}", $"{after}");
}

/// <summary>A function in the popup of a new level; an open one leads there.</summary>
public sealed class OpenedFunction : OpenedFunctionBase
{
    const string DailyTasks = "日常";

    public void Show(OpenFunc row, int level)
    {
        Node.Name = $"{row.ID}"; // for the tutorial
        bool open = level >= row.openlevel;
        icon_img.Sprite = ResourceMgr.Instance.LoadSprite(row.icon);
        (name_txt.Text, des_txt.Text, noopen_txt.Text) = (row.name, row.desc, $"{row.openlevel} 級開啟");
        (open_txt.Node.Active, noopen_txt.Node.Active) = (open && row.forward != 0, !open);
        item_btn.Usable = open;
        item_btn.Clicked = () => GoTo(row);
    }

    static void GoTo(OpenFunc row)
    {
        if (row.forward == 0) return;
        var face = UIFace.GetSingleton();
        face.Close(UIID.TeamUpgrade);
        face.Close(UIID.JourneySuccess);
        var target = (UIID)row.forward;
        object? page = row.name == DailyTasks ? TaskType.Daily : null;
        if (SceneMgr.Instance.SceneName != Scene.Main)
            (SceneMgr.Instance.UIToOpen, SceneMgr.Instance.UIToOpenobj) = (target == UIID.Main ? UIID.None : target, page);
        face.GoHome();
        if (SceneMgr.Instance.SceneName == Scene.Main && target != UIID.Main) face.Open(target, page == null ? [] : [page]);
    }
}
