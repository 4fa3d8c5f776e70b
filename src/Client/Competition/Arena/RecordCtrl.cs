namespace Qingshi.Client.Competition;

/// <summary>A row of the fight log. A fight between servers is known by an id of its own.</summary>
/// <param name="HasFilm">It can be watched.</param>
public sealed record ArenaRecord(Msg.RecordInfo Info, string CrossId = "", bool HasFilm = true);

/// <summary>The latest fights of one arena.</summary>
[Screen(UIID.Record)]
public sealed class RecordCtrl : UICtrlBase<RecordView, List<ArenaRecord>?>
{
    public static void Open(IEnumerable<ArenaRecord> fights) => Open(UIID.Record, fights.ToList());

    public override void OnInit() => mView.recorclose_btn.Closes(UIID.Record);

    public override void OnOpen() => mView.AsyncData(Arguments ?? []);
}
