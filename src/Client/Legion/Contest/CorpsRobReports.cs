using Qingshi.Client.Competition;
using Qingshi.Client.War;
using Qingshi.Tables;
using static Qingshi.Client.Legion.Tent;

namespace Qingshi.Client.Legion;

/// <summary>Who has signed up on both sides.</summary>
[Screen(UIID.CorpsRobDetail)]
public sealed class CorpsRobDetailCtrl : UICtrlBase<CorpsRobDetailView>
{
    public override void OnOpen() => mView.Open();
}

public sealed class CorpsRobDetailView : CorpsRobDetailViewBase
{
    RowPool<DuelRow> _rows = null!;

    public override void OnCreate()
    {
        _rows = new(item);
        close_btn.Closes(UIID.CorpsRobDetail);
    }

    public void Open()
    {
        if (Corps.corpsRobSignup is not [var defence, var attack, ..]) return;
        attacker.Show(attack.ensign, attack.nickname, $"攻方　{attack.num}人報名");
        defender.Show(defence.ensign, defence.nickname, $"守方　{defence.num}人報名");
        _rows.Show(Enumerable.Range(0, Math.Max(attack.num, defence.num)),
            (row, i) => row.SetHead(attack.players.ElementAtOrDefault(i), defence.players.ElementAtOrDefault(i)));
    }
}

/// <summary>The city's log; opened with true, that of the player's mines.</summary>
[Screen(UIID.CorpsRobLogs)]
public sealed class CorpsRobLogCtrl : UICtrlBase<CorpsRobLogView>
{
    bool isMnie;

    public override void SetParameters(object?[] args) => isMnie = args is [true, ..];

    public override void OnOpen() => mView.Open(isMnie);
}

public sealed class CorpsRobLogView : CorpsRobLogViewBase
{
    RowPool<CorpsLogNodeView> _rows = null!;

    public override void OnCreate()
    {
        _rows = new(logNode);
        close_btn.Closes(UIID.CorpsRobLogs);
    }

    public void Open(bool isMine)
    {
        var lines = isMine ? VeinMgr.Instance.MineralVeinLog : Corps.corpsRobData?.logs ?? [];
        (Name_txt.Text, none_obj.Active) = (isMine ? "礦脈最近戰鬥記錄" : "爭奪紀錄", lines.Count == 0);
        _rows.Show(lines, (row, line) => row.SetInfo(dateOrLog: false, line.Replace("u003c", "<").Replace("u003e", ">")));
    }
}

/// <summary>The last battle for the city, duel by duel. It is opened with the record.</summary>
[Screen(UIID.CoprsRobRecord)]
public sealed class CorpsRobRecordCtrl : UICtrlBase<CorpsRobRecordView>
{
    Msg.CorpsRobRecord data = new();

    public override void SetParameters(object?[] args) => data = args is [Msg.CorpsRobRecord record, ..] ? record : data;

    public override void OnOpen() => mView.Open(data);
}

public sealed class CorpsRobRecordView : CorpsRobRecordViewBase
{
    RowPool<DuelRow> _rows = null!;

    public override void OnCreate() => _rows = new(headGo);

    public void Open(Msg.CorpsRobRecord record)
    {
        bool isTaken = record.VictoryId == record.Id1;
        attacker.Show((int)record.Ensign1, record.Nickname1, $"攻方　勝{record.VictoryCount1}場", isTaken);
        defender.Show((int)record.Ensign2, record.Id2 == 0 ? "無人據守" : record.Nickname2, $"守方　勝{record.VictoryCount2}場", !isTaken);
        tip_txt.Text = record.Id2 == 0 ? "全服首次攻打，直接佔領！"
            : record is { VictoryCount1: 0, VictoryCount2: 0 } ? "宣戰方無人參戰，防守軍團獲勝！" : "";
        _rows.Show(record.PbInfo, (row, duel) => row.Show(duel));
    }
}

/// <summary>One of the two legions, above its fighters.</summary>
public sealed class ContestSide : ContestSideBase
{
    const int Won = 20070, Lost = 20071;

    public static int Seal(bool hasWon) => hasWon ? Won : Lost;

    public void Show(int flag, string legion, string count, bool? hasWon = null)
    {
        flag_img.Show(flag == 0 ? LegionRules.NeutralFlag : flag);
        (corpsname_txt.Text, num_txt.Text, state_img.Node.Active) = (legion, count, hasWon != null);
        if (hasWon is { } won) state_img.Show(Seal(won));
    }
}

/// <summary>An attacker and a defender, before their duel or after it. Either may be missing.</summary>
public sealed class DuelRow : DuelRowBase
{
    public void SetHead(CorpsRobSignup.SignupPlayer? attacker, CorpsRobSignup.SignupPlayer? defender)
    {
        ShowSides((attacker?.face ?? 0, attacker?.frame ?? 0, attacker?.name), (defender?.face ?? 0, defender?.frame ?? 0, defender?.name));
        vs_obj.Active = attacker != null && defender != null;
    }

    public void Show(Msg.Record duel)
    {
        ShowSides(((int)duel.Face1, (int)duel.Frame1, duel.Name1), ((int)duel.Face2, (int)duel.Frame2, duel.Name2));
        (state_img.Node.Active, replay_btn.Node.Active) = (duel.Face1 != 0 || duel.Face2 != 0, true);
        state_img.Show(ContestSide.Seal(duel.Face1 != 0 && (duel.Face2 == 0 || duel.Victory1)));
        replay_btn.Clicked = () => WarFightCtrl.Replay(duel);
    }

    void ShowSides((int Head, int Frame, string? Name) attacker, (int Head, int Frame, string? Name) defender)
    {
        (attack_obj.Active, protect_obj.Active) = (attacker.Head != 0, defender.Head != 0);
        (a_name_txt.Text, p_name_txt.Text) = (attacker.Name ?? "", defender.Name ?? "");
        if (attack_obj.Active) a_face.Show(attacker.Head, attacker.Frame);
        if (protect_obj.Active) p_face.Show(defender.Head, defender.Frame);
    }
}
