using System.Collections;
using Qingshi.Art.Figures;
using Qingshi.Art.Models;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

public sealed class StrengthenReadAndFeedView : StrengthenReadAndFeedViewBase
{
    const int CritNotice = 2352, UnrollSound = 100654, AskAll = 68;
    const string Rearing = "Idle2";

    Nurture _way = Nurture.Reading;
    long equipUl;

    /// <summary>The last single portion of reading, and that of feeding, was a plain one.</summary>
    bool isRead, isFeeding;
    Routine? _recovery;
    SteadyOrder? _order;

    EquipData? Piece => EquipMgr.Instance.GetEquipData(equipUl) is { } piece && piece.Part == _way.Part ? piece : null;

    long Portions => Math.Min(Holdings.Of(_way.Terms.PlainItem), Nurturing.MostAtOnce);

    TurnTable Table => book_trf.Get<TurnTable>()!;

    public override void OnCreate()
    {
        read_tog.WhenChosen(() => Open(Nurture.Reading, 0));
        feed_tog.WhenChosen(() => Open(Nurture.Feeding, 0));
        plain_btn.Clicked = () => Train(Portion.Plain);
        fine_btn.Clicked = () => Train(Portion.Fine);
        auto_btn.Clicked = TrainWithAll;
        tell_btn.Clicked = () => ArenaRuleCtrl.Open(_way.Rules);
        fine.itemlevelbg_btn.Clicked = () => _way.OfferPack(reports: true);
        (EventListener.Get(plain).PointerDown, EventListener.Get(plain).PointerUp) = (_ => ShowRecovery(), _ => HideRecovery());
        Table.Clicked = Touch;
    }

    /// <param name="way">Reading or feeding.</param>
    /// <param name="ul">For a number that is none of the player's, his best piece is taken.</param>
    public void Open(Nurture way, long ul)
    {
        (_way, equipUl) = (way, ul);
        equipUl = (Piece ?? way.Pieces.FirstOrDefault())?.Ul ?? 0;
        (way.IsReading ? read_tog : feed_tog).SetSilently(true);
        Node.Get<Surface>()!.Style = Styles.Get("backdrop " + way.Place);
        (plain_txt.Text, fine_txt.Text) = (way.Buttons.Plain, way.Buttons.Fine);
        (hint_txt.Text, plain.isShow, stage_obj.Active) = (way.Hint, !way.IsReading, Piece != null);
        if (Piece is { } piece) Table.Show(piece.ItemData.model, way.Turn, way.Height);
        else Table.Clear();
        Redraw();
    }

    public void Close()
    {
        HideRecovery();
        Table.Clear();
    }

    public override void Redraw()
    {
        var terms = _way.Terms;
        ShowSupply(plain, plainname_txt, spend1num_txt, terms.PlainItem);
        ShowSupply(fine, finename_txt, spend2num_txt, terms.FineItem);
        auto_txt.Text = string.Format(_way.Buttons.All, Util.Amount(Portions));
        var pieces = (_order ??= new(this)).Of(_way.Pieces, other => other.Ul, _way);
        owned.Show(pieces.Select(other => ShelfEntry.Of(other, other.Ul == equipUl, chosen => Open(_way, chosen.Ul))), _way.None);
        string? end = Piece == null ? _way.None.Replace("\n", "") : Piece.IsHighest ? Offers.TopLevel : null;
        plain_btn.Offer(end, new Price(terms.PlainItem, 1));
        auto_btn.Offer(end, new Price(terms.PlainItem, 1));
        fine_btn.Offer(end);
        plain_btn.Hindrance ??= Piece?.StrengthenLv < Role.Instance.Level ? null
            : JsonMgr.GetSingleton().Text(ErrorConst.裝備强化等級不得高於主公等級);
        fine_btn.Hindrance = auto_btn.Hindrance = plain_btn.Hindrance;
        fine.itemlevelbg_btn.Hindrance = end;
        gains.Show(Piece is { } shown ? Gain.OfNextLevel(shown) : []);
        growth.Clear();
        if (Piece is not { } piece) return;
        (name_txt.Text, name_txt.Colour) =
            ($"{piece.ItemData.name} +{piece.StrengthenLv}", Palette.NameOnLacquer(ItemData.RarityOf(piece.ItemData)));
        growth.Show(piece.Exp, piece.IsHighest ? null : terms.Need(piece.StrengthenLv));
    }

    public void OnReadBookEvent(int times, int num) => OnTrained(Nurture.Reading, isRead, times, num);

    public void OnFeedHorseEvent(int times, int num) => OnTrained(Nurture.Feeding, isFeeding, times, num);

    /// <param name="way">The player may have turned to the other one since he asked.</param>
    /// <param name="wasPlain">Of which kind the portion was.</param>
    /// <param name="times">How lucky it was; 0 after a purchase.</param>
    /// <param name="num">The experience that it brought.</param>
    void OnTrained(Nurture way, bool wasPlain, int times, int num)
    {
        if (num > 0 && way == _way) crit.Play(times > 1 ? $"暴擊 ×{times}" : $"成長 +{num}");
        if (times <= 1) return;
        SoundMgr.Instance.PlaySound(way.CritSound + (wasPlain ? 0 : 1));
        CanvasView.Instance.AddNotice(CritNotice, $"{times}", $"{num}");
    }

    static void ShowSupply(ItemUIView icon, Label name, Label count, int item)
    {
        icon.SetInfo(item, 0);
        (name.Text, count.Text) = (ItemData.ConfigOf(item).name, Util.Amount(Holdings.Of(item)));
    }

    /// <summary>It all goes into the piece that happens to be chosen, so the question names it.</summary>
    void TrainWithAll()
    {
        int food = _way.Terms.PlainItem;
        if (!new Price(food, Portions).IsMuch) Train(Portion.AllPlain);
        else TipCtrl.Ask(AskAll, () => Train(Portion.AllPlain), null,
            ItemData.ConfigOf(food).name, $"{Util.Amount(Portions)} {_way.Unit}", Piece!.Name);
    }

    void Train(Portion portion)
    {
        ref bool wasPlain = ref _way.IsReading ? ref isRead : ref isFeeding;
        if (portion != Portion.AllPlain) wasPlain = portion == Portion.Plain;
        var price = new Price(_way.Terms.FineItem, 1);
        if (portion != Portion.Fine || !price.IsShort) _way.Train(equipUl, portion);
        else if (!Shortage.LeadToBag(price)) _way.OfferPack(reports: false);
    }

    void Touch()
    {
        if (Table.Model?.Get<BookModel>() is { } book && (book.Open = !book.Open)) SoundMgr.Instance.PlaySound(UnrollSound);
        if (Table.Model?.Get<FigureModel>() is not { Actor.Playing: not Rearing } horse) return;
        SoundMgr.Instance.PlaySound(Piece!.ItemData.name_art); // each horse has its own call
        horse.Actor.Play(Rearing);
    }

    void ShowRecovery()
    {
        if (!_way.IsReading || fullPower_obj.Active) return;
        fullPower_obj.Active = true;
        _recovery = Run(UpDateReadTimes());
    }

    void HideRecovery()
    {
        _recovery?.Stop();
        fullPower_obj.Active = false;
    }

    IEnumerator UpDateReadTimes()
    {
        var (tables, role) = (JsonMgr.GetSingleton(), Role.Instance);
        intervalPower_txt.Text = $"恢復間隔 {(long)tables.Number(PlayerRules.ReadingPeriod) / 60}分鐘";
        while (true)
        {
            cur_txt.Text = $"伺服器時間 {TimeMgr.GetServerTime():HH:mm:ss}";
            fullNum_txt.Text = role.ReadTimes == (int)tables.Number(PlayerRules.MostReadings) ? "已恢復到滿值"
                : $" {TimeMgr.Seconds2String(role.NextReadingIn)}後新增一次";
            yield return new Wait(1);
        }
    }
}
