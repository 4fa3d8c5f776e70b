using JsonData;
using Qingshi.Art.Figures;

namespace Qingshi.Client.Activities;

/// <summary>A page of the hub or of the first week: the component on the root of the template that its row names.</summary>
public interface IActivityView
{
    /// <summary>When it runs, in server time; null where that says nothing.</summary>
    (long Start, long End)? Window => null;

    /// <summary>Its banner counts down the day.</summary>
    bool EndsAtMidnight => false;

    /// <summary>Once, when its tab is first chosen.</summary>
    void InitActivity(ActivityTab row) { }

    /// <summary>Its tab was chosen.</summary>
    void OnShow() { }

    /// <summary>Whenever it is shown, and whenever what it shows may have changed.</summary>
    void RefreshActivity();
}

/// <summary>A menu, and beside it the banner and the page of the chosen entry. Each page is loaded when it is first needed.</summary>
public sealed class ActivityTabs : ActivityTabsBase
{
    const string TimeFormat = "<color=#ff8000>活動時間:</color>{0}", EndTime = "<color=#ff8000>距離當天活動結束:</color>{0}";

    /// <summary>Five years: a longer window is called endless.</summary>
    const long LongestDated = 157_766_399;

    /// <summary>The master of ceremonies stands below a menu of no more entries than these.</summary>
    const int Host = 10202, ShortMenu = 6;

    readonly Dictionary<int, (Node Node, IActivityView View)> activityUI = [];
    RowPool<ActivityMenuNodeView>? _menu;
    ActivityTab[] _rows = [];
    Func<int, string> _dotOf = _ => "";
    string _choosing = "";

    /// <summary>The id of the row whose page is shown; -1 for none.</summary>
    public int Chosen { get; private set; } = -1;

    public static string TimeText(string window) => string.Format(TimeFormat, window);

    public static string TimeText(long start, long end) => TimeText(end - start > LongestDated ? "永久"
        : FormattableString.Invariant($"{TimeMgr.Utc2DateTime(start):yyyy.MM.dd}-{TimeMgr.Utc2DateTime(end):MM.dd}"));

    /// <param name="rows">The entries; the first of them is chosen, wherever the menu has it.</param>
    /// <param name="choosing">The event by which a click names an entry; its screen answers with <see cref="Select"/>.</param>
    /// <param name="dotOf">The name of an entry's red dot, by its id.</param>
    public void Show(ActivityTab[] rows, string choosing, Func<int, string> dotOf)
    {
        (_rows, _choosing, _dotOf) = ([.. rows.OrderBy(row => row.order)], choosing, dotOf);
        Node.Active = _rows.Length > 0;
        host_obj.Active = _rows.Length <= ShortMenu;
        if (host_obj.Live) host_obj.Get<FigureStand>()!.Show(Cast.Find(Host));
        if (Node.Active) Select(rows[0].ID);
    }

    public void Select(int id)
    {
        if (Array.Find(_rows, row => row.ID == id) is not { } chosen) return;
        Chosen = id;
        (_menu ??= new(entry)).Show(_rows, (node, row) => node.SetInfo(row, row == chosen, _dotOf(row.ID), _choosing));
        banner_img.Show(chosen.banner);
        (name_txt.Text, slogan_txt.Text) = (chosen.name, chosen.slogan);
        if (!activityUI.ContainsKey(id)) Load(chosen);
        foreach (var (key, page) in activityUI) page.Node.Active = key == id;
        if (activityUI.TryGetValue(id, out var shown)) shown.View.OnShow();
        Refresh();
    }

    public void Refresh()
    {
        if (!activityUI.TryGetValue(Chosen, out var page)) return;
        page.View.RefreshActivity();
        UpdateActTime(page.View);
        UpdateEndTime(page.View);
    }

    void UpdateActTime(IActivityView page) => time_txt.Text = page.Window is var (start, end) ? TimeText(start, end) : "";

    void UpdateEndTime(IActivityView page)
    {
        EndTimeText.Node.Active = page.EndsAtMidnight;
        var now = TimeMgr.GetServerTime();
        long left = (long)Math.Ceiling((now.Date.AddDays(1) - now).TotalSeconds);
        if (EndTimeText.Node.Active) Countdown.Start(EndTimeText, TimeMgr.GetUtcServerTime() + left, format: EndTime);
    }

    void Load(ActivityTab row)
    {
        if (ResourceMgr.Instance.Place(row.ui, activity_pos_obj) is not { } node) return;
        var page = node.Get<IActivityView>()!;
        activityUI[row.ID] = (node, page);
        page.InitActivity(row);
    }
}

public sealed class ActivityMenuNodeView : ActivityMenuNodeViewBase
{
    public void SetInfo(ActivityTab row, bool isChosen, string dot, string choosing)
    {
        Node.Name = $"{row.ID}";
        Desc.Show(isChosen ? row.menuword1 : row.menuword2);
        Mark.Active = isChosen;
        var point = Node.GetBelow<UINotifyView>()!;
        point.NotifyName = dot;
        if (dot == "") point.SetPoint(false);
        Node.Get<Button>()!.Clicked = () => ZEventSystem.Dispatch(choosing, row.ID);
    }
}
