using JsonData;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Town;

public sealed class StrongerView : StrongerViewBase
{
    RowPool<StrongerSingleView> singleList = null!;
    RowPool<StrongerSideView> _categories = null!;

    public override void OnCreate()
    {
        singleList = new(single);
        _categories = new(buttonMax);
        _categories.Show(JsonMgr.GetSingleton().GetStrongerListArray(), (button, row) => button.SetInfo(row, UpdateStrongerInfo));
    }

    /// <summary>Every opening begins with the first category.</summary>
    public void InitSingle()
    {
        if (_categories.Rows.FirstOrDefault() is not { } first) return;
        first.Node.Get<Toggle>()!.On = true;
        UpdateStrongerInfo(first.Type);
    }

    public void UpdateStrongerInfo(int type)
    {
        singleList.Show(JsonMgr.GetSingleton().GetIdByType(type), (cell, entry) => cell.SetInfo(entry));
        ranking_sr.Share = new(0, 1);
    }
}

public sealed class StrongerSideView : StrongerSideViewBase
{
    public int Type { get; private set; }

    public void SetInfo(StrongerList row, Action<int> chosen)
    {
        (Type, name_txt.Text) = (row.type, row.name);
        icon_img.Show(JsonMgr.GetSingleton().GetIdByType(row.type).First().icon);
        Node.Get<Toggle>()!.Changed = on =>
        {
            if (on) chosen(row.type);
        };
    }
}

public sealed class StrongerSingleView : StrongerSingleViewBase
{
    public void SetInfo(StrongerIntroduce row)
    {
        bool open = Role.Instance.Level >= row.openlevel;
        item_img.Show(row.icon);
        (activeName_txt.Text, activeContent_txt.Text) = (row.name, row.desc);
        openlevel_txt.Text = $"{row.openlevel}級開啟";
        openlevel_txt.Style = Styles.Text(open ? "label gain right" : "label unaffordable right");
        (forward_btn.Usable, item_img.Grey) = (open, !open);
        forward_btn.Opens((UIID)row.forward);
    }
}
