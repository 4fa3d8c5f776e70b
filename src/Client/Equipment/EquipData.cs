using JsonData;
using Qingshi.Client.Heroes;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

/// <summary>A line that refining gave to a piece of gear.</summary>
/// <param name="wish">The bonus.</param>
/// <param name="isLock">0 it can't be locked, 2 it is locked.</param>
/// <param name="color">Its quality; the text colour is one above.</param>
/// <param name="isMax">It can't get better.</param>
public readonly record struct RandomWish(Pro wish, int isLock, int color, bool isMax)
{
    /// <summary>The fineness of a line that is full.</summary>
    public const int Full = 2;

    const int FinestColour = 3;

    /// <summary>0 for all but the finest colour: only what stands in that is missed.</summary>
    public int Fineness => color < FinestColour ? 0 : isMax ? Full : 1;

    public RandomWish(Msg.WishInfo msg)
        : this(new Pro { attr = msg.Attr, num = msg.Num, per = msg.Per }, msg.IsLock, msg.Color, msg.IsMax) { }

    public Msg.WishInfo ToMsg() => new()
    {
        Attr = wish.attr, Num = wish.num, Per = wish.per, IsLock = isLock, Color = color, IsMax = isMax,
    };
}

/// <summary>A piece of gear, of the player or of somebody else. Bonds between heroes come as such pieces too.</summary>
public sealed class EquipData
{
    static readonly Equip s_unknown = new();

    ItemConfig? itemData;
    Equip? data;

    public EquipData(Msg.EquipMsg msg)
    {
        Ul = msg.Ul;
        SetData(msg);
    }

    /// <summary>The piece's own number.</summary>
    public long Ul { get; }

    /// <summary>The id of its rows as gear and as an item.</summary>
    public int EquipId
    {
        get;
        set => (field, itemData, data) = (value, null, null);
    }

    public ItemConfig ItemData => itemData ??= Items.ItemData.ConfigOf(EquipId);

    /// <summary>An empty row for an id that the tables don't know; the stores of gear take no such piece.</summary>
    public Equip JsonData => data ??= JsonMgr.GetSingleton().GetEquipByID(EquipId) ?? s_unknown;

    public bool IsKnown => JsonData != s_unknown;

    public EquipPart Part => (EquipPart)JsonData.EquipPrat;

    /// <summary>The hero who wears it, 0 for nobody.</summary>
    public int HeroId { get; set; }

    public int StrengthenLv
    {
        get => Math.Max(0, field);
        set
        {
            field = value;
            HeroMgr.Instance.GetHeroData(HeroId)?.ClearEquipAttr();
        }
    }

    /// <summary>As questions name it: with its strength, where it has any.</summary>
    public string Name => ItemData.name + (StrengthenLv > 0 ? $" +{StrengthenLv}" : "");

    /// <summary>The player has put something into it that goes with it.</summary>
    public bool IsWorkedOn => StrengthenLv > 0 || Exp > 0 || Gems > 0;

    /// <summary>How many are set into it.</summary>
    public int Gems => Diamonds.Count(gem => gem != 0);

    /// <summary>However far the lord rises, it can't get stronger.</summary>
    public bool IsHighest => StrengthenLv >= HeroMgr.MaxHeroLevel;

    /// <summary>Of tallies, treasures, books and horses, within the level.</summary>
    public int Exp { get => Math.Max(0, field); set; }

    /// <summary>The gem in each open socket, 0 for none.</summary>
    public uint[] Diamonds { get; set; } = [];

    public RandomWish[] wishs = [];

    /// <summary>The lines of the last refining, while the player hasn't chosen them.</summary>
    public RandomWish[] tempWishs = [];

    /// <summary>Its lines once the new ones have replaced the old: locked ones stay.</summary>
    public RandomWish[] Refined =>
        [.. wishs.Select((line, i) => line.isLock == Crafts.LockedLine || i >= tempWishs.Length ? line : tempWishs[i])];

    /// <summary>What grows with the strength, now and one level higher, and what is fixed.</summary>
    public Pro[] Attribute => HeroAttributes.Bond(JsonMgr.GetSingleton(), EquipId, StrengthenLv);
    public Pro[] NextAttribute => HeroAttributes.Bond(JsonMgr.GetSingleton(), EquipId, StrengthenLv + 1);
    public Pro[] Innate => JsonData.Innate;

    /// <summary>All that it gives to the hero who wears it.</summary>
    public IEnumerable<Pro> AllAttributes =>
        HeroAttributes.Gear(JsonMgr.GetSingleton(), EquipId, StrengthenLv, wishs.Select(line => line.wish), Diamonds);

    public void SetData(Msg.EquipMsg msg)
    {
        (EquipId, Exp, HeroId) = (msg.EquipID, msg.Exp, msg.HeroID);
        StrengthenLv = msg.StrengthenLv;
        wishs = [.. msg.RandomWish.Select(line => new RandomWish(line))];
        tempWishs = [.. msg.TempWish.Select(line => new RandomWish(line))];
        Diamonds = [.. msg.Diamond];
    }

    public Msg.EquipMsg ToMsg() => new()
    {
        Ul = Ul, EquipID = EquipId, Exp = Exp, HeroID = HeroId, StrengthenLv = StrengthenLv,
        RandomWish = { wishs.Select(line => line.ToMsg()) }, TempWish = { tempWishs.Select(line => line.ToMsg()) }, Diamond = { Diamonds },
    };
}
