using Qingshi.Client.Equipment;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

/// <summary>
/// The player's roster: a record for every hero of the game, owned or not, the same object for the whole sign-in. Officers'
/// posts are in HeroMgr.Officers.cs, red dots in HeroMgr.Dots.cs.
/// </summary>
public sealed partial class HeroMgr : Singleton<HeroMgr>
{
    static int[]? s_unLockLv;

    Dictionary<int, HeroData>? _heros;
    List<HeroData>? _unLockHero;

    /// <summary>A second name, for scripts.</summary>
    public static HeroMgr GetSingleton() => Instance;

    public static int MaxHeroStar => (int)JsonMgr.GetSingleton().Number(HeroRules.StarLimit);
    public static int MaxHeroLevel => (int)JsonMgr.GetSingleton().Number(HeroRules.LevelLimit);
    public static int MaxHeroRare => (int)JsonMgr.GetSingleton().Number(HeroRules.RankLimit);

    /// <summary>The levels at which a hero's places for totems open.</summary>
    public static int[] UnLockLv => s_unLockLv ??= JsonMgr.GetSingleton().Numbers(HeroRules.TotemLevels);

    /// <summary>By id. Filled with locked heroes when it is first asked for.</summary>
    public Dictionary<int, HeroData> HerosContainer
    {
        get
        {
            if (_heros != null) return _heros;
            _heros = [];
            LockHeroData();
            return _heros;
        }
    }

    public HeroData? GetHeroData(int heroId) => HerosContainer.GetValueOrDefault(heroId);

    /// <summary>Whom a screen about one hero shows: until somebody was named it is the first of the roster.</summary>
    public int NamedOrFirst(int heroId) => GetHeroData(heroId) != null ? heroId : (UnLockHero.FirstOrDefault() ?? Heros[0]).HeroId;

    /// <summary>Everybody, in the order of the tables.</summary>
    public List<HeroData> Heros
    {
        get
        {
            if (HerosContainer.Count == 0) LockHeroData();
            return [.. HerosContainer.Values];
        }
    }

    /// <summary>The owned heroes in the order of the roster. Sorted at each reading, so read it once.</summary>
    public List<HeroData> UnLockHero
    {
        get
        {
            Owned.Sort(HeroSortDelegate);
            return Owned;
        }
    }

    /// <summary>The owned heroes in any order.</summary>
    public List<HeroData> Owned => _unLockHero ??= Heros.FindAll(hero => hero.UnLock);

    /// <summary>Takes a hero of the server in, and notes that something changed about him.</summary>
    public void AddHeroData(HeroData hero)
    {
        HerosContainer.TryAdd(hero.HeroId, hero);
        _unLockHero = null;
        ZEventSystem.Dispatch(EventConst.HEROFIGHTING);
    }

    public void LockHeroData()
    {
        foreach (var row in JsonMgr.GetSingleton().GetHeroArray(false))
            if (!HerosContainer.ContainsKey(row.ID)) HerosContainer[row.ID] = new HeroData(row.ID);
    }

    /// <summary>The server has sent the whole roster.</summary>
    public void HeroDataLoaded()
    {
        LockHeroData();
        SetOfficer();
    }

    /// <summary>Leaves equal heroes as they stand.</summary>
    public void SortHero(List<HeroData> heroes)
    {
        var sorted = heroes.Order(Comparer<HeroData>.Create(HeroSortDelegate)).ToArray();
        heroes.Clear();
        heroes.AddRange(sorted);
    }

    /// <summary>Owned heroes first, of them those in the line-up, then strong ones; of the others those that can be won now.</summary>
    public static int HeroSortDelegate(HeroData a, HeroData b)
    {
        if (a.UnLock != b.UnLock) return a.UnLock ? -1 : 1;
        if (a.UnLock) return a.isInStub != b.isInStub ? (a.isInStub ? -1 : 1) : CompareStrength(a, b);
        bool readyA = a.Piece >= a.UnLockPiece, readyB = b.Piece >= b.UnLockPiece;
        return readyA != readyB ? (readyA ? -1 : 1) : readyA ? 0 : a.HeroId.CompareTo(b.HeroId);
    }

    static int CompareStrength(HeroData a, HeroData b) => (b.Level, b.Star, a.HeroId).CompareTo((a.Level, a.Star, b.HeroId));

    /// <summary>The strongest owned hero's id, 0 without one.</summary>
    public int GetNo1() => UnLockHero.Order(Comparer<HeroData>.Create(CompareStrength)).FirstOrDefault()?.HeroId ?? 0;

    /// <summary>Whoever strengthens them all.</summary>
    internal static IEnumerable<IStrengthens> Strengtheners => ServerModules.Instance.All.OfType<IStrengthens>();

    /// <summary>Whether a hero sits at a banquet.</summary>
    public Func<int, bool> Feasts { get; set; } = _ => false;

    /// <summary>The power of all owned heroes together.</summary>
    public int GetTeamFighting()
    {
        _unLockHero = null;
        return (int)Math.Min(int.MaxValue, Owned.Sum(hero => (long)hero.FightPower));
    }

    /// <summary>Puts a totem on the hero's first open place and tells which; with none it says so and gives the largest number.</summary>
    public int TakeHeroTotem(HeroData hero, TotemData totem)
    {
        int place = Array.IndexOf(hero.Totems ?? [], HeroRules.NoTotem);
        if (place < 0)
        {
            CanvasView.Instance.AddNotice(ErrorConst.沒有可供裝備氣運的位置);
            return int.MaxValue;
        }
        hero.Totems![place] = totem.ul;
        hero.ClearTotemAttr();
        return place;
    }

    /// <summary>0 for somebody who isn't the player's.</summary>
    public int FightPowerOf(int hero) => GetHeroData(hero) is { UnLock: true } owned ? owned.FightPower : 0;

    public void ClearStubAttr() => Owned.ForEach(hero => hero.ClearStubAttr());

    public void ClearPeacockattr() => Owned.ForEach(hero => hero.ClearPeacockattr());

    public void Clear() => (_heros, _unLockHero) = ([], null);
}
