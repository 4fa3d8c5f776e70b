using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

/// <summary>
/// All gear that the client knows: the player's own, that of other players seen in fights and on cards, and pieces shown in
/// the chat. Only the server changes it.
/// </summary>
public sealed partial class EquipMgr : Singleton<EquipMgr>
{
    public const int EquipGridCnt = 8;

    /// <summary>No piece.</summary>
    public const long None = long.MinValue;

    readonly Dictionary<long, EquipData> _id = [], _monster = [], _show = [];
    readonly Dictionary<EquipPart, List<long>> _type = [];
    readonly HashSet<int> _unknown = [];
    EquipData[]? _allData;

    /// <summary>A second name, for scripts.</summary>
    public static EquipMgr GetSingleton() => Instance;

    /// <summary>The player's pieces.</summary>
    public EquipData[] AllEquip => _allData ??= [.. _id.Values];

    /// <summary>How many of a kind he has, worn ones too.</summary>
    public int CountOf(int kind) => AllEquip.Count(piece => piece.EquipId == kind);

    /// <summary>The player's piece of this number, or else somebody's.</summary>
    public EquipData? GetEquipData(long ul) => _id.GetValueOrDefault(ul) ?? _monster.GetValueOrDefault(ul);

    /// <summary>The player's pieces for a slot in the order in which they came, null when there is none.</summary>
    public EquipData[]? GetEquipData(EquipPart part)
    {
        EquipData[] found = part == EquipPart.Devoured ? [.. OfPart(EquipPart.Hufu), .. OfPart(EquipPart.Treasure)] : [.. OfPart(part)];
        return found.Length == 0 ? null : found;
    }

    IEnumerable<EquipData> OfPart(EquipPart part) => _type.GetValueOrDefault(part, []).Select(ul => _id[ul]);

    /// <summary>What a hero wears, slot by slot.</summary>
    public EquipData?[] GetHeroEquip(HeroData hero)
    {
        var worn = new EquipData?[EquipGridCnt];
        GetSpecifyEquip(hero.Equips ?? [], worn);
        return worn;
    }

    /// <summary>Puts the piece of each number into the slot of the same place. Where there is none, the slot stays as it is.</summary>
    public void GetSpecifyEquip(long[] uls, EquipData?[] slots)
    {
        for (int i = 0; i < Math.Min(slots.Length, uls.Length); i++) slots[i] = GetEquipData(uls[i]) ?? slots[i];
    }

    /// <summary>Files a piece of the player. One that the tables don't know is left out and reported once.</summary>
    public bool AddEquip(EquipData piece)
    {
        if (!piece.IsKnown)
        {
            if (_unknown.Add(piece.EquipId)) ReportUnknown(piece);
            return false;
        }
        _allData = null;
        if (_id.TryAdd(piece.Ul, piece)) AddDot(piece.Ul);
        if (!_type.TryGetValue(piece.Part, out var list)) _type[piece.Part] = list = [];
        if (!list.Contains(piece.Ul)) list.Add(piece.Ul);
        ZEventSystem.Dispatch(EventConst.EQUIPBAGEVENT, piece.Ul, true);
        return true;
    }

    /// <summary>The server's tables are newer than ours, which whoever runs it should learn.</summary>
    static void ReportUnknown(EquipData piece)
    {
        Log.Warning($"gear {piece.EquipId} is in no table and left out");
        var report = new PushError { Uid = Role.Instance.RoleId, Error = $"所选装备唯一ID不存在 ，或装备表不存在相关装备 -- {piece.Ul}" };
        Client.GetSiongleton().Send(MsgId.CCMD_PUSHERROR_TOSERVER, report);
    }

    /// <summary>What the player has lost is nobody's: a copy that came on a card of his own goes with it.</summary>
    public void RemoveEquip(long ul)
    {
        if (!_id.Remove(ul)) return;
        _monster.Remove(ul);
        _allData = null;
        foreach (var list in _type.Values) list.Remove(ul);
        NotifyMgr.Instance.GetNotifyNode($"{DotTree}_Equip{ul}")?.SetCheck(NotifyCheckType.None);
        NotifyMgr.Instance.RemoveNode($"{DotTree}_Equip{ul}");
        ZEventSystem.Dispatch(EventConst.EQUIPBAGEVENT, ul, false);
    }

    /// <summary>The first piece that the hero can put on and that nobody wears, or <see cref="None"/>.</summary>
    public long HasCanDress(EquipPart part, HeroData hero) => Wearable(part, hero).FirstOrDefault()?.Ul ?? None;

    public long TestCanDress(EquipPart part, HeroData hero) => HasCanDress(part, hero);

    /// <summary>All that the hero can put on and that nobody wears, best first.</summary>
    public List<EquipData> GetPartTake(EquipPart part, HeroData hero) => Sorted(Wearable(part, hero));

    /// <summary>All that suits the hero's class and that he doesn't wear, best first, whoever has it and whatever its level.</summary>
    public List<EquipData> GetPartBag(EquipPart part, HeroData hero) =>
        Sorted(Suiting(part, hero).Where(piece => piece.HeroId != hero.HeroId));

    /// <summary>Of the pieces that wait for the hero to grow, the one that he can put on first.</summary>
    public EquipData? GetTooHigh(EquipPart part, HeroData hero) =>
        Suiting(part, hero).Where(piece => piece.HeroId == 0 && hero.Level < piece.JsonData.Condation)
            .MinBy(piece => piece.JsonData.Condation);

    IEnumerable<EquipData> Wearable(EquipPart part, HeroData hero) =>
        Suiting(part, hero).Where(piece => piece.HeroId == 0 && hero.Level >= piece.JsonData.Condation);

    IEnumerable<EquipData> Suiting(EquipPart part, HeroData hero) =>
        (GetEquipData(part) ?? []).Where(piece => Gear.Suits(piece.JsonData, hero.JsonData));

    /// <summary>What the hero may wear there: armour up to this type, weapons of exactly this type.</summary>
    public int GetType(EquipPart part, HeroData hero) => Gear.TypeOf(part, hero.JsonData);

    public void Sort(List<EquipData> list)
    {
        var sorted = Sorted(list);
        list.Clear();
        list.AddRange(sorted);
    }

    static List<EquipData> Sorted(IEnumerable<EquipData> pieces) => [.. pieces.OrderByDescending(GetEquipScore).ThenBy(piece => piece.Ul)];

    public static int GetEquipScore(EquipData piece) => piece.ItemData.rare * 10_000 + piece.StrengthenLv + piece.JsonData.Type;

    public static int PartToIndex(EquipPart part) => (int)part - 1;

    public void TakeEquip(EquipData piece, HeroData hero) => HeroModule.GetSiongleton().OnTakeEquip(hero.HeroId, piece.Ul);

    public void TakeOffEquip(EquipData piece) => HeroModule.GetSiongleton().OnTakeOffEqiup(piece.Ul);

    /// <summary>Asks for one more level, or with 1 for as many as the player can pay. What speaks against it is said at once.</summary>
    public void StrengthenEquip(EquipData? piece, int mode)
    {
        if (piece == null || !_id.ContainsKey(piece.Ul)) return;
        int price = JsonMgr.GetSingleton().GetStrengthenSpendByID(piece.StrengthenLv)?.spend ?? 0;
        if (piece.StrengthenLv >= Role.Instance.Level) CanvasView.Instance.AddNotice(ErrorConst.裝備强化等級不得高於主公等級);
        else if (!Shortage.LeadOn(new Price(ItemID.Cash, price))) HeroModule.GetSiongleton().StrengthenEquip(piece.Ul, mode);
    }

    /// <summary>Gear of other players: the first that is heard of a piece stays.</summary>
    public void AddMonsterEquip(params IEnumerable<EquipData?> pieces)
    {
        foreach (var piece in pieces)
            if (piece is { IsKnown: true }) _monster.TryAdd(piece.Ul, piece);
    }

    public EquipData? GetMonsterEquip(long ul) => _monster.GetValueOrDefault(ul);

    /// <summary>Gear shown in the chat: the last that is heard of a piece counts.</summary>
    public void AddShowEquip(EquipData piece) => _show[piece.Ul] = piece;

    public EquipData? GetShowData(long ul) => _show.GetValueOrDefault(ul);

    /// <summary>The server is about to tell anew what the player owns.</summary>
    public void ForgetOwned()
    {
        foreach (long ul in _id.Keys.ToArray()) RemoveEquip(ul);
    }

    public void Clear()
    {
        _allData = null;
        _id.Clear();
        _type.Clear();
        _monster.Clear();
        _show.Clear();
    }
}
