using System.Collections;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

/// <summary>All heroes: those whom the player owns, then the others with their pieces.</summary>
[Screen(UIID.Hero)]
public sealed class HeroCtrl : UICtrlBase<HeroView>
{
    public override void OnOpen() => mView.Open();
}

public sealed class HeroView : HeroViewBase
{
    /// <summary>The classes by which the list is filtered, numbered as <see cref="HeroType"/>.</summary>
    public enum EWORKER { ALL = 20000, Worker_shuchu, Worker_fangyu, Worker_gongshou, Worker_fuzhu, Worker__moushi }

    /// <summary>As many as are seen at once: a long list doesn't hold up its first frame.</summary>
    const int CardsPerFrame = 12;

    readonly List<HeroInfo> _cards = [];
    EWORKER show = EWORKER.ALL;
    Routine? _filling;

    public IEnumerable<HeroInfo> showList => _cards.Where(card => card.Node.Active);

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

    public void Open()
    {
        foreach (string change in (string[])[EventConst.DESTROYEQUIP, EventConst.HEROINFOCHANGE, EventConst.ONTIME])
            Listen(change, nameof(RefreshHeroInfo));
        RefreshHeroInfo();
    }

    public void Listenr(EWORKER worker)
    {
        if (worker == show) return;
        show = worker;
        RefreshHeroInfo();
        ScrollView_sr.Share = new(0, 1);
    }

    public void RefreshHeroInfo()
    {
        var all = HeroMgr.GetSingleton().Heros;
        count_txt.Text = $"{all.Count(hero => hero.UnLock)}/{all.Count}";
        ShowWorker(all);
    }

    void ShowWorker(List<HeroData> all)
    {
        _filling?.Stop();
        _filling = Run(SetInfo([.. Sorted(all.Where(hero => show == EWORKER.ALL || hero.JsonData.type == (int)show))]));
    }

    /// <summary>The order of the roster, in which heroes who are still far off come by their worth.</summary>
    public static IEnumerable<HeroData> Sorted(IEnumerable<HeroData> heroes) => heroes
        .Order(Comparer<HeroData>.Create(HeroMgr.HeroSortDelegate))
        .OrderByDescending(hero => hero.UnLock || hero.Piece >= hero.UnLockPiece ? int.MaxValue : hero.JsonData.ability);

    IEnumerator SetInfo(List<HeroData> heroes)
    {
        foreach (var spare in _cards.Skip(heroes.Count)) spare.Node.Active = false;
        Lock.Node.Active = false;
        foreach (var (place, hero) in heroes.Index())
        {
            if (place == _cards.Count) _cards.Add(HeadInfo.Copy());
            var card = _cards[place];
            card.Node.Active = true;
            card.SetView(hero);
            if (!hero.UnLock && !Lock.Node.Active) PartBefore(card.Node);
            if ((place + 1) % CardsPerFrame == 0) yield return null;
        }
    }

    void PartBefore(Node card)
    {
        Lock.Node.ToFront();
        (Lock.Node.Order, Lock.Node.Active) = (card.Order, true);
    }
}
