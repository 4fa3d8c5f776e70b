using Qingshi.Client.Equipment;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

/// <summary>Puts on a hero the best that nobody wears, or takes everything off him.</summary>
public static class OneKey
{
    static HeroModule Module => HeroModule.GetSiongleton();

    public static void Dress(HeroData hero)
    {
        var better = BetterGear(hero).ToArray();
        bool someWait = SayTooHigh(hero, EmptyPlaces(hero).Except(better.Select(piece => piece.Part)));
        if (better.Length == 0 && !someWait)
        {
            bool hasGap = EmptyPlaces(hero).Any(part => part.IsForged());
            CanvasView.Instance.AddNotice(hasGap ? "背包裡沒有合適的裝備，點空著的位置，看哪些關卡會掉。" : "沒有更好的裝備可以穿戴。", 0);
        }
        foreach (var piece in better) Module.OnTakeEquip(hero.HeroId, piece.Ul);
    }

    /// <summary>For each open place the best free piece, where it beats what is worn.</summary>
    public static IEnumerable<EquipData> BetterGear(HeroData hero) =>
        from slot in (hero.GetEquip() ?? []).Index()
        let part = (EquipPart)(slot.Index + 1)
        where hero.Level >= EquipPartView.UnlockLevel(part)
        let best = EquipMgr.GetSingleton().GetPartTake(part, hero).FirstOrDefault()
        where best != null && (slot.Item == null || EquipMgr.GetEquipScore(slot.Item) < EquipMgr.GetEquipScore(best))
        select best;

    /// <summary>The open places at which he wears nothing.</summary>
    static IEnumerable<EquipPart> EmptyPlaces(HeroData hero) =>
        from slot in (hero.GetEquip() ?? []).Index()
        let part = (EquipPart)(slot.Index + 1)
        where slot.Item == null && hero.Level >= EquipPartView.UnlockLevel(part)
        select part;

    /// <summary>Says which piece waits in the bag for the hero's level. False when none does.</summary>
    public static bool SayTooHigh(HeroData hero, IEnumerable<EquipPart> places)
    {
        var waiting = places.Select(part => EquipMgr.GetSingleton().GetTooHigh(part, hero)).OfType<EquipData>().FirstOrDefault();
        if (waiting == null) return false;
        CanvasView.Instance.AddNotice(
            $"{hero.JsonData.name}現在 {hero.Level} 級，{waiting.ItemData.name}要武將 {waiting.JsonData.Condation} 級才能穿戴。", 0);
        return true;
    }

    public static void Undress(HeroData hero)
    {
        var worn = (hero.GetEquip() ?? []).OfType<EquipData>().ToArray();
        if (worn.Length == 0) CanvasView.Instance.AddNotice("沒有穿戴任何裝備。", 0);
        foreach (var piece in worn) EquipMgr.GetSingleton().TakeOffEquip(piece);
    }

    public static void WearTotems(HeroData hero)
    {
        var better = BetterTotems(hero).ToArray();
        if (hero.Totems is not { Length: > 0 }) CanvasView.Instance.AddNotice(ErrorConst.沒有可供裝備氣運的位置);
        else if (better.Length == 0) CanvasView.Instance.AddNotice("沒有更好的圖騰可以佩戴。", 0);
        foreach (var (worn, totem) in better)
        {
            if (worn != null) Module.OnTakeOffTotem(worn.ul);
            Module.OnTakeTotem(totem.ul, hero.HeroId);
        }
    }

    /// <summary>For each groove the first free totem of a kind that the hero hasn't got, where it outranks what lies there.</summary>
    public static IEnumerable<(TotemData? Worn, TotemData Better)> BetterTotems(HeroData hero)
    {
        var (grooves, free) = (hero.GetTotem() ?? [], TotemMgr.GetSingleton().GetUnDressTotem());
        var kinds = grooves.SelectMany(worn => worn?.GetAttribute(0) ?? []).Select(term => term.attr).ToHashSet();
        foreach (var worn in grooves)
        {
            var better = Array.Find(free, totem => totem.GetAttribute(0) is [var first, ..] && !kinds.Contains(first.attr)
                && (worn == null || (totem.Rare, totem.Level).CompareTo((worn.Rare, worn.Level)) > 0));
            if (better == null) continue;
            kinds.Add(better.GetAttribute(0)[0].attr);
            yield return (worn, better);
        }
    }

    public static void TakeOffTotems(HeroData hero)
    {
        var worn = (hero.GetTotem() ?? []).OfType<TotemData>().ToArray();
        if (worn.Length == 0) CanvasView.Instance.AddNotice("沒有佩戴任何圖騰。", 0);
        foreach (var totem in worn) Module.OnTakeOffTotem(totem.ul);
    }
}
