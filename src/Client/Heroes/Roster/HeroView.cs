using System.Collections;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

public sealed class HeroView : HeroViewBase
{
    /// <summary>The classes by which the list is filtered, numbered as <see cref="HeroType"/>.</summary>
    public enum EWORKER { ALL = 20000, Worker_shuchu, Worker_fangyu, Worker_gongshou, Worker_fuzhu, Worker__moushi }

    /// <summary>As many as are seen at once: a long list doesn't hold up its first frame.</summary>
    const int CardsPerFrame = 12;

    readonly Dictionary<int, HeroInfo> _cards = [];
    HeroData[] _heroes = [];
    SteadyOrder? _order;
    EWORKER show = EWORKER.ALL;
    Routine? _making;

    public IEnumerable<HeroInfo> showList => _heroes.Where(hero => _cards.ContainsKey(hero.HeroId)).Select(hero => _cards[hero.HeroId]);

    public override void OnCreate()
    {
        foreach (var (place, toggle) in new[] { all_tog, shuchu_tog, fangyu_tog, gongshou_tog, fuzhu_tog, moushi_tog }.Index())
            TriggerListenr(toggle, EWORKER.ALL + place);
        all_tog.On = true;
    }

    void TriggerListenr(Toggle toggle, EWORKER worker) => toggle.Changed = on =>
    {
        if (on) Listenr(worker);
    };

    public override void Redraw() => RefreshHeroInfo();

    public void Listenr(EWORKER worker)
    {
        if (worker == show) return;
        show = worker;
        Redraw();
        ScrollView_sr.Share = new(0, 1);
    }

    public void RefreshHeroInfo()
    {
        var all = HeroMgr.Instance.Heros;
        count_txt.Text = $"{all.Count(hero => hero.UnLock)}/{all.Count(hero => hero.MayJoin)}";
        ShowWorker(all);
    }

    /// <summary>
    /// Each hero keeps his card. Those that are there change at once, so that the list stands still; missing ones are made frame by
    /// frame.
    /// </summary>
    void ShowWorker(List<HeroData> all)
    {
        var chosen = all.Where(hero => show == EWORKER.ALL || hero.JsonData.type == (int)show);
        // Who is recruited leaves those below the heading.
        _heroes = [.. (_order ??= new(this)).Of(Sorted(chosen), hero => hero.HeroId, show).OrderByDescending(hero => hero.UnLock)];
        foreach (var card in _cards.Values) card.Node.Active = _heroes.Any(hero => hero.HeroId == card.HeroID);
        foreach (var hero in _heroes)
            if (_cards.TryGetValue(hero.HeroId, out var card)) card.SetView(hero);
        Part();
        _making?.Stop();
        if (showList.Count() < _heroes.Length) _making = Run(SetInfo());
    }

    /// <summary>The order of the roster, in which heroes who are still far off come by their worth.</summary>
    public static IEnumerable<HeroData> Sorted(IEnumerable<HeroData> heroes) => heroes
        .Order(Comparer<HeroData>.Create(HeroMgr.HeroSortDelegate))
        .OrderByDescending(hero => hero.UnLock || hero.Piece >= hero.UnLockPiece ? int.MaxValue : hero.JsonData.ability);

    IEnumerator SetInfo()
    {
        foreach (var heroes in _heroes.Where(hero => !_cards.ContainsKey(hero.HeroId)).ToArray().Chunk(CardsPerFrame))
        {
            foreach (var hero in heroes)
            {
                var card = _cards[hero.HeroId] = HeadInfo.Copy();
                card.Node.Active = true;
                card.SetView(hero);
            }
            Part();
            yield return null;
        }
    }

    /// <summary>The heading stands before the first hero whom the player hasn't got.</summary>
    void Part()
    {
        showList.StandInOrder();
        var first = showList.FirstOrDefault(card => !card.IsOwned);
        Lock.Node.Active = first != null;
        if (first == null) return;
        Lock.Node.ToFront();
        Lock.Node.Order = first.Node.Order;
    }
}
