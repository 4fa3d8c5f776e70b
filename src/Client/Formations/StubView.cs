using System.Collections;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Formations;

/// <summary>
/// The formation screen's working copy, its list of heroes and its sheet. The board is in StubView.Board.cs, dragging in
/// StubView.Drag.cs, the rules of placing in StubView.Placing.cs.
/// </summary>
public sealed partial class StubView : StubViewBase
{
    const int AskToRevive = 11, Revive = 7;
    const string Rebuilding = "StubView.InitHero", OneKey = "CoroutineOneKeyStub";

    RowPool<StubHeadCell> _herosBuffer = null!;
    RowPool<StubLine> _lines = null!;
    SteadyOrder _order = null!;

    /// <summary>The working copy: who stands on which place.</summary>
    public Dictionary<int, int> StubData { get; } = [];

    public StubType stubType { get; private set; } = StubType.PVE;

    /// <summary>The screen was just opened: heroes who guard a mine haven't been marked yet.</summary>
    public bool isFirstTime { get; set; }

    public IEnumerable<(int Slot, int Hero)> LineUp => StubData.Select(place => (place.Key, place.Value));

    /// <summary>Whether just these heroes stand on the board, and there.</summary>
    public bool Shows(IEnumerable<(int Slot, int Hero)> lineUp) => LineUp.ToHashSet().SetEquals(lineUp);

    /// <summary>Whether there are more heads below the board than fit.</summary>
    internal bool HeadsScroll => heros_obj.Get<ScrollView>()!.Visible < 1;

    public IEnumerable<StubHeadCell> Heads => _herosBuffer.Rows;

    static JsonMgr Tables => JsonMgr.GetSingleton();

    public override void OnCreate()
    {
        _herosBuffer = new(HeroHead);
        (_lines, _order) = (new(line), new(this));
        _initStubNode();
    }

    /// <summary>Loads the line-up of a kind of fight, or the one that stands in for it.</summary>
    public void InitStubData(StubType type)
    {
        stub_tog.SetSilently(true);
        if (type == StubType.MINE && isFirstTime)
        {
            isFirstTime = false;
            foreach (var hero in HeroMgr.Instance.UnLockHero) hero.isMiningStub = hero.isMining;
        }
        DeputyHeroMgr.Instance.StubType = stubType = type;
        (kind_txt.Text, purpose_txt.Text) = StubTexts.Of(type);
        StubData.Clear();
        foreach (var (slot, hero) in Role.Instance.LineUp(type)) StubData[slot] = hero;
        heros_obj.Get<ScrollView>()!.Share = new(0, 1);
    }

    /// <summary>The working copy stays as it is. Heads keep their places while one of them is dragged.</summary>
    public override void Redraw()
    {
        long signUpEnds = stubType == StubType.CORPS_ROB ? StubModule.GetSiongleton().SignUpEnds() : 0;
        left_txt.Node.Active = signUpEnds > TimeMgr.GetUtcServerTime();
        if (left_txt.Node.Active) Countdown.Start(left_txt, signUpEnds, format: "報名還剩 {0}");
        Toggle_obj.Active = stubType != StubType.MINE && Role.Instance.HasOpen(GameFunction.Lieutenants);
        UpdateStubNode();
        onStubViewChange();
        if (!_isDraging) _updateHeadList();
    }

    public void Rebuild() => Restart(Rebuilding, InitHero());

    /// <summary>One figure a frame, so that no frame is long.</summary>
    IEnumerator InitHero()
    {
        foreach (int place in StubData.Keys.ToArray())
        {
            yield return null;
            if (place != _dragPos && StubData.TryGetValue(place, out int hero) && Owned(hero) != null) _setStubHero(place, hero);
        }
    }

    /// <summary>Shows who is placed, the power of them all, and what the open places give.</summary>
    public void onStubViewChange()
    {
        var placed = LineUp.Where(place => Owned(place.Hero) != null)
            .OrderByDescending(place => FormationRules.Column(place.Slot)).ToArray();
        _lines.Show(Enumerable.Range(0, FormationRules.MostHeroes),
            (row, i) => row.Show(placed.ElementAtOrDefault(i), stubType, i == placed.Length));
        count_txt.Text = $"{placed.Length} / {FormationRules.MostHeroes}";
        fightpower_txt.Text = Util.Amount(LineUp.Sum(place => Role.PowerIn(stubType, place.Hero)));

        int open = Role.Instance.GetStubCnt();
        places_txt.Text = $"已開啟 {open} / {FormationRules.Places.Length}";
        next_txt.Text = Tables.GetStubDataById(open + 1) is { } next ? $"下一個：{StubTexts.Bonus(next.attrerty[0])}" : "陣位已全部開啟";
    }

    /// <summary>The screen closes: the figures go, the working copy stays.</summary>
    public void Clear()
    {
        ProcessCtrl.Instance.KillCoroutine(Rebuilding);
        ProcessCtrl.Instance.KillCoroutine(OneKey);
        StopDragging();
        foreach (int place in _stubHeroDic.Keys.ToArray()) _setStubHero(place, 0);
    }

    protected override void Destroyed()
    {
        foreach (var figure in _stubHeroDic.Values.Append(_stubShowHero))
            if (figure.Exists()) figure.DestroyNow();
    }

    void _updateHeadList()
    {
        var order = Comparer<HeroData>.Create(stubType == StubType.MINE ? VeinMgr.MineStubDelegate : HeroMgr.HeroSortDelegate);
        var heroes = HeroMgr.Instance.UnLockHero.OrderByDescending(IsGuarding).ThenByDescending(IsPlaced).ThenBy(hero => hero, order);
        _herosBuffer.Show(_order.Of(heroes, hero => hero.HeroId, stubType).Index(), (cell, entry) =>
        {
            cell.Node.Name = $"HeroHead_{entry.Index + 1}";
            cell.Show(this, entry.Item, IsGuarding(entry.Item) || IsPlaced(entry.Item));
        }, entry => entry.Item);
    }

    /// <summary>Only a hero who fell on the journey answers a click.</summary>
    internal static void OfferRevival(HeroData hero) => TipCtrl.Ask(AskToRevive,
        () => Client.GetSiongleton().Send(MsgId.CCMD_JOURNEY, subId: Revive, param2: hero.HeroId, openWait: true), null,
        $"{(int)Tables.Number(JourneyRules.RevivalPrice)}", hero.JsonData.name);

    bool IsPlaced(HeroData hero) => StubData.ContainsValue(hero.HeroId);

    /// <summary>He holds a mine, this one or another, and hasn't been taken off the board.</summary>
    bool IsGuarding(HeroData hero) => stubType == StubType.MINE && hero.isMining && hero.isMiningStub;

    static HeroData? Owned(int hero) => HeroMgr.Instance.GetHeroData(hero) is { UnLock: true } owned ? owned : null;

    static void Restart(string name, IEnumerator steps)
    {
        ProcessCtrl.Instance.KillCoroutine(name);
        ProcessCtrl.Instance.GoCoroutine(name, steps);
    }
}
