namespace Qingshi.Client.UI;

/// <summary>A row of tab buttons with one panel each.</summary>
public sealed class UITabs : Component
{
    readonly List<bool> _enabled = [];

    /// <summary>Layouts name the nodes whose children are the tabs and, in the same order, the panels.</summary>
    public Node? Tabs { get; set; }
    public Node? Panels { get; set; }

    public List<Node> TabList { get; set; } = [];
    public List<Node> TabObjList { get; set; } = [];
    public int DefaultTab { get; set; }

    /// <summary>True shows only the chosen panel, false draws it over the others.</summary>
    public bool HideOrSetLayer { get; set; } = true;

    protected override void Created()
    {
        if (Tabs != null) TabList = [.. Tabs.Children];
        if (Panels != null) TabObjList = [.. Panels.Children];
        if (TabList.Count == 0 || TabList.Count != TabObjList.Count)
        {
            Log.Error($"UITabs has {TabList.Count} tabs for {TabObjList.Count} panels");
            return;
        }
        foreach (var tab in TabList)
        {
            EventListener.Get(tab).OnClick = Switch;
            _enabled.Add(true);
        }
        OpenTab(DefaultTab);
    }

    public void OpenTab(int index)
    {
        if (index < 0 || index >= TabList.Count) Log.Error($"UITabs.OpenTab failed, invalid idx {index}");
        else if (!_enabled[index]) Log.Error($"UITabs.OpenTab failed, tab {index} is disable");
        else
        {
            if (TabList[index].Get<Toggle>() is { } toggle) toggle.On = true;
            Switch(TabList[index]);
        }
    }

    /// <summary>Shows or hides a tab's button; its panel stays as it is.</summary>
    public void SetTabEnable(int index, bool enable)
    {
        if (index < 0 || index >= _enabled.Count)
        {
            Log.Error($"UITabs.SetTabEnable failed, invalid idx {index}");
            return;
        }
        _enabled[index] = TabList[index].Active = enable;
    }

    void Switch(Node tab)
    {
        int chosen = TabList.IndexOf(tab);
        if (!HideOrSetLayer)
        {
            if (chosen >= 0) TabObjList[chosen].ToFront();
            return;
        }
        for (int i = 0; i < TabObjList.Count; i++) TabObjList[i].Active = i == chosen;
    }
}
