using Google.Protobuf;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Competition;

public sealed class RecordView : RecordViewBase
{
    RowPool<ArenaRecordNodeView> _rows = null!;

    public override void OnCreate() => _rows = new(row);

    public void AsyncData(List<ArenaRecord> fights)
    {
        _rows.Show(fights, (shown, fight) => shown.SetInfo(fight));
        none_txt.Node.Active = fights.Count == 0;
        records_sr.Share = new(0, 1);
    }
}

public sealed class ArenaRecordNodeView : ArenaRecordNodeViewBase
{
    const int AskToShare = 48;

    public void SetInfo(ArenaRecord fight)
    {
        var info = fight.Info;
        (win_obj.Active, fail_obj.Active) = (info.Win, !info.Win);
        win_txt.Text = fail_txt.Text = info.Rank == 0 ? "名次不變" : $"{(info.Win ? "上升" : "下降")} {Math.Abs(info.Rank)} 名";
        time_txt.Text = TimeMgr.Seconds2Day(TimeMgr.GetUtcServerTime() - info.Time);
        head.Show((int)info.FaceId, (int)info.FrameId);
        (name_txt.Text, fightpower_txt.Text) = (info.Name, $"戰力 {Util.Amount(info.Power)}");
        play_btn.Clicked = () => ArenaModule.GetSiongleton().AskReplay(fight);
        send_btn.Clicked = () => Share(fight);
        play_btn.Hindrance = send_btn.Hindrance = fight.HasFilm ? null : "這場戰鬥沒有留下錄影。";
    }

    static void Share(ArenaRecord fight) => Sharing.Ask(AskToShare, (int)ShareKind.Fight, fight.Info.ToByteString(), fight.CrossId);
}
