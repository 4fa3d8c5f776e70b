using Qingshi.Client.Competition;
using Qingshi.Client.War;
using Qingshi.Tables;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

/// <summary>Who has signed up on both sides.</summary>
[Screen(UIID.CorpsRobDetail)]
public sealed class CorpsRobDetailCtrl : UICtrlBase<CorpsRobDetailView>;

public sealed class CorpsRobDetailView : CorpsRobDetailViewBase
{
    RowPool<SignupDetailView> _rows = null!;

    public override void OnCreate()
    {
        _rows = new(item);
        close_btn.Closes(UIID.CorpsRobDetail);
    }

    public override void Redraw()
    {
        if (Corps.corpsRobSignup is not [var defence, var attack, ..]) return;
        attacker.Show(attack.ensign, attack.nickname, $"攻方　{attack.num}人報名");
        defender.Show(defence.ensign, defence.nickname, $"守方　{defence.num}人報名");
        _rows.Show(Enumerable.Range(0, Math.Max(attack.num, defence.num)),
            (row, i) => row.SetHead(attack.players.ElementAtOrDefault(i), defence.players.ElementAtOrDefault(i)));
        none_txt.Node.Active = !_rows.Rows.Any();
    }
}

/// <summary>The city's log; opened with true, that of the player's mines.</summary>
[Screen(UIID.CorpsRobLogs)]
public sealed class CorpsRobLogCtrl : UICtrlBase<CorpsRobLogView>
{
    bool isMnie;

    public static void Open(bool ofMines) => UIFace.GetSingleton().Open(UIID.CorpsRobLogs, ofMines);

    public override void SetParameters(object?[] args) => isMnie = args is [true, ..];

    public override void OnOpen() => mView.IsOfMines = isMnie;
}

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

/// <summary>The last battle for the city, duel by duel. It is opened with the record.</summary>
[Screen(UIID.CoprsRobRecord)]
public sealed class CorpsRobRecordCtrl : UICtrlBase<CorpsRobRecordView>
{
    Msg.CorpsRobRecord data = new();

    public static void Open(Msg.CorpsRobRecord record) => UIFace.GetSingleton().Open(UIID.CoprsRobRecord, record);

    public override void SetParameters(object?[] args) => data = args is [Msg.CorpsRobRecord record, ..] ? record : data;

    public override void OnOpen() => mView.Open(data);
}

public sealed class CorpsRobRecordView : CorpsRobRecordViewBase
{
    RowPool<CorpsRobState> _rows = null!;

    public override void OnCreate() => _rows = new(headGo);

    public void Open(Msg.CorpsRobRecord record)
    {
        bool isTaken = record.VictoryId == record.Id1;
        attacker.Show((int)record.Ensign1, record.Nickname1, $"攻方　勝{record.VictoryCount1}場", isTaken);
        defender.Show((int)record.Ensign2, record.Id2 == 0 ? "無人據守" : record.Nickname2, $"守方　勝{record.VictoryCount2}場", !isTaken);
        tip_txt.Text = record.Id2 == 0 ? "全服首次攻打，直接佔領！"
            : record is { VictoryCount1: 0, VictoryCount2: 0 } ? "宣戰方無人參戰，防守軍團獲勝！" : "";
        _rows.Show(record.PbInfo, (row, duel) => row.OnInitialized(duel));
    }
}

/// <summary>One of the two legions, above its fighters.</summary>
public sealed class ContestSide : ContestSideBase
{
    const int Won = 20070, Lost = 20071;

    public static void Seal(Picture mark, bool hasWon)
    {
        mark.Show(hasWon ? Won : Lost);
        mark.Grey = !hasWon;
    }

    public void Show(int flag, string legion, string count, bool? hasWon = null)
    {
        flag_img.Show(flag == 0 ? LegionRules.NeutralFlag : flag);
        (corpsname_txt.Text, num_txt.Text, state_img.Node.Active) = (legion, count, hasWon != null);
        if (hasWon is { } won) Seal(state_img, won);
    }
}

/// <summary>An attacker and a defender who have signed up. Either may be missing.</summary>
public sealed class SignupDetailView : SignupDetailViewBase
{
    public void SetHead(CorpsRobSignup.SignupPlayer? attacker, CorpsRobSignup.SignupPlayer? defender)
    {
        pair.Show(Side(attacker), Side(defender));
        vs_obj.Active = attacker != null && defender != null;

        static (int, int, string) Side(CorpsRobSignup.SignupPlayer? who) => who == null ? (0, 0, "") : (who.face, who.frame, who.name);
    }
}

/// <summary>A duel that was fought, with the attacker's result.</summary>
public sealed class CorpsRobState : CorpsRobStateBase
{
    public void OnInitialized(Msg.Record duel)
    {
        pair.Show(((int)duel.Face1, (int)duel.Frame1, duel.Name1), ((int)duel.Face2, (int)duel.Frame2, duel.Name2));
        state_img.Node.Active = duel.Face1 != 0 || duel.Face2 != 0;
        ContestSide.Seal(state_img, duel.Face1 != 0 && (duel.Face2 == 0 || duel.Victory1));
        replay_btn.Clicked = () => WarFightCtrl.Replay(duel);
    }
}

/// <summary>The two ends of a row. A side without a portrait has nobody.</summary>
public sealed class DuelPair : DuelPairBase
{
    public void Show((int Head, int Frame, string Name) attacker, (int Head, int Frame, string Name) defender)
    {
        (attack_obj.Active, protect_obj.Active) = (attacker.Head != 0, defender.Head != 0);
        (a_name_txt.Text, p_name_txt.Text) = (attacker.Name, defender.Name);
        a_face.Show(attacker.Head, attacker.Frame);
        p_face.Show(defender.Head, defender.Frame);
    }
}
