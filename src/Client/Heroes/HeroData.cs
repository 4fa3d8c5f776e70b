using JsonData;
using Qingshi.Client.Equipment;
using Qingshi.Client.Items;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

/// <summary>
/// One hero: of the player's roster, owned or still locked, or of somebody else. The server decides every value; only the
/// attributes are reckoned here.
/// </summary>
public sealed partial class HeroData
{
    static readonly Hero s_unknown = new();
    static readonly HeroStar s_noStars = new();

    bool _unLock;
    int _star, _rare;

    /// <summary>A hero whom the player doesn't own yet.</summary>
    public HeroData(int heroId) => HeroId = heroId;

    public HeroData(Msg.HeroMsg msg)
    {
        (HeroId, _unLock) = (msg.Id, msg.Lock == 1);
        SetHeroData(msg);
    }

    /// <summary>The hero of somebody else's message, null when the tables don't know him.</summary>
    public static HeroData? Read(Msg.HeroMsg? msg) =>
        msg != null && JsonMgr.GetSingleton().GetHeroByID(msg.Id) != null ? new HeroData(msg) : null;

    public int HeroId { get; }

    /// <summary>An empty row for an id that the tables don't know.</summary>
    public Hero JsonData => field ??= JsonMgr.GetSingleton().GetHeroByID(HeroId) ?? s_unknown;
    public HeroStar StarGrow => field ??= JsonMgr.GetSingleton().GetHeroStarByID(HeroId) ?? s_noStars;

    /// <summary>Guards a mine and stands in the line-up that is being edited.</summary>
    public bool isMiningStub;

    /// <summary>Stands in the line-up against the computer.</summary>
    public bool isInStub;

    /// <summary>The last record turned a hero drawn again into pieces.</summary>
    public bool isPiece;

    public bool isMining => VeinMgr.Instance.isMining(HeroId);

    /// <summary>The player owns him.</summary>
    public bool UnLock
    {
        get => _unLock;
        set
        {
            if (value == _unLock) return;
            if (NotifyMgr.Instance.GetNotifyNode($"Hero_btn_HeroInfo{HeroId}") is { } dot) AddOwnedDots(dot);
            ClearHeroAttr();
            _unLock = value;
        }
    }

    /// <summary>He serves the player, or there is a way to win him. Most heroes of the other kingdoms never come.</summary>
    public bool MayJoin => UnLock || ItemWays.Exist(HeroId);

    public const string Foreign = "效忠別國，不來投效";

    /// <summary>An owned hero's dot stands for his next star, his bonds and the gear that waits for him.</summary>
    public void AddOwnedDots(NotifyNode dot)
    {
        dot.SetCheck(NotifyCheckType.None, 0);
        var head = dot.AddChild("HeroHead");
        head.AddChild("herodetail").SetCheck(NotifyCheckType.StarUp, HeroId);
        head.AddChild("relation").SetCheck(NotifyCheckType.Relation, HeroId);
        head.AddChild("gear").SetCheck(NotifyCheckType.Dress, HeroId);
    }

    public int Level
    {
        get => Math.Max(1, field);
        set
        {
            field = value;
            FitTotems();
        }
    }

    /// <summary>The officer's rank, from 1.</summary>
    public int Rare
    {
        get => Math.Clamp(_rare, 1, Math.Max(1, HeroMgr.MaxHeroRare));
        set => (_rare, rareAttr, nextRare) = (value, null, null);
    }

    public int Star { get => Math.Max(JsonData.initstar, _star); set => _star = value; }

    /// <summary>The post he holds, 0 for none.</summary>
    public int Officer { get; set; }

    /// <summary>Within the level.</summary>
    public int Exp { get; set; }

    public int Piece
    {
        get;
        set
        {
            field = value;
            ZEventSystem.Dispatch(EventConst.STARUPPIECECHANGE);
        }
    }

    /// <summary>Gear by slot, 0 for none; null for a hero who isn't owned.</summary>
    public long[]? Equips { get; set; }

    /// <summary>Totems by place, <see cref="HeroRules.NoTotem"/> or 0 for none; null for a hero who isn't owned.</summary>
    public long[]? Totems { get; set; }

    public Dictionary<int, int> SkillLevel { get; set; } = [];

    /// <summary>His active bonds, each a record among the gear.</summary>
    public List<long> Relations { get; set; } = [];

    public int FightPower { get; set; }

    public void SetFightingPower(int value) => FightPower = value;

    /// <summary>Pieces for the next star, and to win the hero.</summary>
    public int StarUpPiece => Pieces(Star);
    public int UnLockPiece => Pieces(Star - 1);

    /// <summary>Souls of generals for the next star.</summary>
    public int StarUpSouls => StarGrow.soulnum is { } needed && Star < needed.Length ? needed[Star] : 0;

    int Pieces(int star) => StarGrow.matnum is { Length: > 0 } needed ? needed[Math.Clamp(star, 0, needed.Length - 1)] : 0;

    /// <summary>The experience that leads to the next level; 0 at the highest.</summary>
    public int NeedHero =>
        Level >= JsonMgr.GetSingleton().Number(HeroRules.LevelLimit) ? 0 : JsonMgr.GetSingleton().GetExpByID(Level)?.NeedHero ?? 0;

    /// <summary>How much of the way to the next level is done, from 0 to 1.</summary>
    public float LevelShare => NeedHero > 0 ? (float)Exp / NeedHero : 1;

    public EquipData?[]? GetEquip() => Equips == null ? null : EquipMgr.Instance.GetHeroEquip(this);

    public TotemData?[]? GetTotem() => Totems == null ? null : TotemMgr.Instance.GetHeroTotem(Totems);

    public static int GetUnLockTotemGrooveNum(int level) => HeroMgr.UnLockLv.Count(needed => needed <= level);

    /// <summary>Type 1 a totem, 0 a piece of gear.</summary>
    public long this[int type, int index] => type switch
    {
        1 => Totems![index],
        0 => Equips![index],
        _ => throw new ArgumentOutOfRangeException(nameof(type), "type out of range"),
    };

    /// <summary>Takes over the server's record. Numbers beyond the tables count as the highest there are.</summary>
    public void SetHeroData(Msg.HeroMsg msg)
    {
        UnLock = msg.Lock == 1;
        Rare = msg.Rare;
        Star = Math.Min(msg.Star, HeroMgr.MaxHeroStar);
        (Officer, Exp, Piece, FightPower) = (msg.Officer, msg.Exp, msg.Piece, msg.Fighting);
        (Equips, Totems) = ([.. msg.Equips], [.. msg.Totems]);
        Level = Math.Min(msg.Level, HeroMgr.MaxHeroLevel);
        SkillLevel = [];
        foreach (var skill in msg.SkillInfo) SkillLevel[skill.SkillID] = skill.Lv;
        Relations = [.. msg.RelationInfo];
        ClearOfficerAttr();
        ClearEquipAttr();
        ClearTotemAttr();
    }

    public Msg.HeroMsg ToMsg() => new()
    {
        Id = HeroId, Lock = UnLock ? 1 : 0, Rare = Rare, Star = Star, Officer = Officer, Exp = Exp, Piece = Piece, Fighting = FightPower,
        Equips = { Equips ?? [] }, Totems = { Totems ?? [] }, Level = Level, RelationInfo = { Relations },
        SkillInfo = { SkillLevel.Select(skill => new Msg.SkillInfo { SkillID = skill.Key, Lv = skill.Value }) },
    };

    void FitTotems()
    {
        int open = GetUnLockTotemGrooveNum(Level), had = Totems?.Length ?? 0;
        if (!UnLock || had == open && Totems != null) return;
        var fitted = new long[open];
        for (int i = 0; i < open; i++) fitted[i] = i < had ? Totems![i] : HeroRules.NoTotem;
        Totems = fitted;
    }
}
