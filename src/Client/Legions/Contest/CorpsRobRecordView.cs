using Qingshi.Client.War;
using Qingshi.Tables;

namespace Qingshi.Client.Legions;

public sealed class CorpsRobRecordView : CorpsRobRecordViewBase
{
    RowPool<CorpsRobState> _rows = null!;

    public override void OnCreate() => _rows = new(headGo);

    public void Open(Msg.CorpsRobRecord record)
    {
        bool isTaken = record.VictoryId == record.Id1;
        attacker.Show((int)record.Ensign1, record.Nickname1, $"攻方　勝{record.VictoryCount1}場", isTaken);
        string holder = record.Id2 == 0 ? LegionRules.NoDefenders : record.Nickname2;
        defender.Show((int)record.Ensign2, holder, $"守方　勝{record.VictoryCount2}場", !isTaken);
        tip_txt.Text = record.Id2 == 0 ? "全服首次攻打，直接佔領！"
            : record is { VictoryCount1: 0, VictoryCount2: 0 } ? "宣戰方無人參戰，防守軍團獲勝！" : "";
        _rows.Show(record.PbInfo, (row, duel) => row.OnInitialized(duel));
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
        replay_btn.Hindrance = duel.Roundlist.Count > 0 ? null : JsonMgr.GetSingleton().Text(WarFightCtrl.NothingToReplay);
    }
}
