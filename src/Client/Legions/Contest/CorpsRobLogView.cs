using Qingshi.Client.Heroes;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

public sealed class CorpsRobLogView : CorpsRobLogViewBase
{
    const string mineName = "礦脈最近戰鬥記錄", CorpsRobName = "爭奪紀錄";

    RowPool<CorpsLogNodeView> _rows = null!;

    public override void OnCreate()
    {
        _rows = new(logNode);
        close_btn.Closes(UIID.CorpsRobLogs);
    }

    public bool IsOfMines { get; set; }

    public override void Redraw()
    {
        var lines = IsOfMines ? VeinMgr.Instance.MineralVeinLog : Corps.corpsRobData?.logs ?? [];
        (Name_txt.Text, none_txt.Node.Active) = (IsOfMines ? mineName : CorpsRobName, lines.Count == 0);
        none_txt.Text = IsOfMines ? "還沒有紀錄。進駐礦脈、換防和收取寶石，都會記在這裡。" : "還沒有紀錄。有軍團宣戰或攻下城池，都會記在這裡。";
        _rows.Show(lines, (row, line) => row.SetInfo(dateOrLog: false, Util.WithBrackets(line)));
    }
}
