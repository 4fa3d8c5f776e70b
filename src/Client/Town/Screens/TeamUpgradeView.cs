using JsonData;
using Qingshi.Client.Campaign;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Town;

public sealed class TeamUpgradeView : TeamUpgradeViewBase
{
    const int Slots = 3;

    RowPool<OpenedFunction> _functions = null!;

    public override void OnCreate()
    {
        (_functions, rays_img.Colour) = (new(func), Palette.GoldLight);
        exit_btn.Closes(UIID.TeamUpgrade);
    }

    public void ShowTeamUpgrade(int curLevel, int tarLevel)
    {
        TeamLevel(curLevel, tarLevel);
        OpenFuc(tarLevel);
    }

    void TeamLevel(int curLevel, int tarLevel)
    {
        int now = Role.Instance.Power, gifts = JsonMgr.GetSingleton().PowerForLevels(curLevel, tarLevel);
        rolelevel.Show(curLevel, tarLevel);
        curenergy.Show(Math.Max(now - gifts, 0), now);
        herolevellimit.Show(curLevel, tarLevel);
        reached_txt.Text = $"{tarLevel}";
        this.Tweened(.5, share => medal_obj.Scale = new(1.6f - .6f * share), Ease.Overshoot);
    }

    void OpenFuc(int level)
    {
        _functions.Show(OpenedBy(level), (cell, row) => cell.Show(row, level));
        allOpen_txt.Node.Active = !_functions.Rows.Any();
        section_txt.Text = OpenedBy(level).FirstOrDefault()?.openlevel > level ? "即將開啟" : "功能開啟";
    }

    /// <summary>What opens now, and then what comes next, three in all.</summary>
    public static IEnumerable<OpenFunc> OpenedBy(int level) => Enumerable.Range(level, Math.Max(1, HeroMgr.MaxHeroLevel + 1 - level))
        .SelectMany(JsonMgr.GetSingleton().GetOpenLevelByHeroLevel).Take(Slots);
}

public sealed class RiseLine : RiseLineBase
{
    public void Show(int before, int after) => (before_txt.Text, after_txt.Text) = ($"{before}", $"{after}");
}

/// <summary>A function in the popup of a new level; an open one leads there.</summary>
public sealed class OpenedFunction : OpenedFunctionBase
{
    const string DailyTasks = "日常", EliteStages = "精英戰役";

    /// <summary>The elite stages share their screen with the others, so their row can't name it.</summary>
    static UIID TargetOf(OpenFunc row) => row.name == EliteStages ? UIID.BattleNew : (UIID)row.forward;

    public void Show(OpenFunc row, int level)
    {
        Node.Name = $"{row.ID}"; // for the tutorial
        bool open = row.IsOpenAt(level);
        icon_img.Show(row.icon);
        (name_txt.Text, des_txt.Text, noopen_txt.Text) = (row.name, row.desc, $"{row.openlevel} 級開啟");
        (open_obj.Active, noopen_txt.Node.Active) = (open && TargetOf(row) != UIID.None, !open);
        item_btn.Usable = open;
        icon_img.Grey = !open;
        item_btn.Clicked = open_obj.Get<Button>()!.Clicked = () => GoTo(row);
    }

    static void GoTo(OpenFunc row)
    {
        if (TargetOf(row) is var target && target == UIID.None) return;
        var face = UIFace.GetSingleton();
        face.Close(UIID.TeamUpgrade);
        face.Close(UIID.JourneySuccess);
        object? page = row.name switch
        {
            DailyTasks => TaskType.Daily, EliteStages => BattleMgr.Instance.GetChapterID(ChapterType.Elite), _ => null,
        };
        if (SceneMgr.Instance.SceneName == Scene.Game)
        {
            TownModule.GetSiongleton().OpenAfterwards(target, page);
            return;
        }
        if (SceneMgr.Instance.SceneName != Scene.Main)
            (SceneMgr.Instance.UIToOpen, SceneMgr.Instance.UIToOpenobj) = (target == UIID.Main ? UIID.None : target, page);
        face.GoHome();
        if (SceneMgr.Instance.SceneName == Scene.Main && target != UIID.Main) face.Open(target, page == null ? [] : [page]);
    }
}
