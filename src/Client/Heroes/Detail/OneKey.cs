using Qingshi.Client.Equipment;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

/// <summary>Puts on a hero the best that nobody wears, or takes everything off him.</summary>
public static class OneKey
{
    const int AskWeaker = 69;

    /// <summary>Nobody minds less than a hundredth of his power.</summary>
    const float LeastMissed = .99f;

    static HeroModule Module => HeroModule.GetSiongleton();

    public static string? WhyNotDress(HeroData hero) => BetterGear(hero).Any() ? null
        : TooHigh(hero, EmptyPlaces(hero)) is { } why ? why
        : EmptyPlaces(hero).Any(part => part.IsForged()) ? "背包裡沒有合適的裝備，點空著的位置，看哪些關卡會掉。" : "沒有更好的裝備可以穿戴。";

    public static string? WhyNotUndress(HeroData hero) => hero.GetEquip()?.Any(piece => piece != null) == true ? null : "沒有穿戴任何裝備。";

    public static string? WhyNotWearTotems(HeroData hero) =>
        hero.Totems is not { Length: > 0 } ? JsonMgr.GetSingleton().Text(ErrorConst.沒有可供裝備氣運的位置)
        : BetterTotems(hero).Any() ? null
        : hero.GetTotem()?.Contains(null) == true && TotemMgr.Instance.GetUnDressTotem().Any(totem => totem.GetAttribute(0) is [_, ..])
            ? "剩下的圖騰與身上的同類，請逐一點選佩戴。" : "沒有更好的圖騰可以佩戴。";

    public static string? WhyNotTakeOffTotems(HeroData hero) =>
        hero.GetTotem()?.Any(totem => totem != null) == true ? null : "沒有佩戴任何圖騰。";

    public static void Dress(HeroData hero)
    {
        var better = BetterGear(hero).ToArray();
        SayTooHigh(hero, EmptyPlaces(hero).Except(better.Select(piece => piece.Part)));
        EquipData?[] worn = hero.GetEquip() ?? [];
        EquipData?[] then = [.. worn.Select((piece, slot) => Array.Find(better, other => other.Part == (EquipPart)(slot + 1)) ?? piece)];
        EquipData[] off = [.. worn.Except(then).OfType<EquipData>()];
        string? best = Named(off.MaxBy(piece => piece.StrengthenLv)?.Name, off.Length);
        Change(hero, hero.PowerWith(then, hero.GetTotem() ?? []), "裝備", best, () =>
        {
            foreach (var piece in better) Module.OnTakeEquip(hero.HeroId, piece.Ul);
        });
    }

    static string? Named(string? best, int count) => count > 1 ? $"{best}等 {count} 件" : best;

    /// <summary>What outranks the old may be weaker until it has been worked on as well: the player hears that first.</summary>
    /// <param name="hero">Who changes.</param>
    /// <param name="then">His power afterwards.</param>
    /// <param name="what">What he changes.</param>
    /// <param name="best">The best of what he takes off.</param>
    /// <param name="change">Does it.</param>
    static void Change(HeroData hero, int then, string what, string? best, ClickHandler change)
    {
        if (!IsMissed(hero, then)) change();
        else TipCtrl.Ask(AskWeaker, change, null, what, hero.JsonData.name, Util.Amount(hero.FightPower), Util.Amount(then), best);
    }

    /// <summary>Whether he would be so much weaker that the player has to hear it first.</summary>
    public static bool IsMissed(HeroData hero, int then) => then <= hero.FightPower * LeastMissed;

    /// <summary>For each open place the best free piece, where it beats what is worn.</summary>
    public static IEnumerable<EquipData> BetterGear(HeroData hero) =>
        from slot in (hero.GetEquip() ?? []).Index()
        let part = (EquipPart)(slot.Index + 1)
        where hero.Level >= EquipPartView.UnlockLevel(part)
        let best = EquipMgr.Instance.GetPartTake(part, hero).FirstOrDefault()
        where best != null && (slot.Item == null || EquipMgr.GetEquipScore(slot.Item) < EquipMgr.GetEquipScore(best))
        select best;

    /// <summary>The open places at which he wears nothing.</summary>
    static IEnumerable<EquipPart> EmptyPlaces(HeroData hero) =>
        from slot in (hero.GetEquip() ?? []).Index()
        let part = (EquipPart)(slot.Index + 1)
        where slot.Item == null && hero.Level >= EquipPartView.UnlockLevel(part)
        select part;

    /// <summary>Says which piece waits in the bag for the hero's level, if one does.</summary>
    public static void SayTooHigh(HeroData hero, IEnumerable<EquipPart> places)
    {
        if (TooHigh(hero, places) is { } why) CanvasView.Instance.AddNotice(why, 0);
    }

    static string? TooHigh(HeroData hero, IEnumerable<EquipPart> places)
    {
        var waiting = places.Select(part => EquipMgr.Instance.GetTooHigh(part, hero)).OfType<EquipData>().FirstOrDefault();
        return waiting == null ? null
            : $"{hero.JsonData.name}現在 {hero.Level} 級，{waiting.ItemData.name}要武將 {waiting.JsonData.Condation} 級才能穿戴。";
    }

    public static void Undress(HeroData hero)
    {
        foreach (var piece in (hero.GetEquip() ?? []).OfType<EquipData>().ToArray()) EquipMgr.Instance.TakeOffEquip(piece);
    }

    public static void WearTotems(HeroData hero)
    {
        var changes = BetterTotems(hero).ToArray();
        var then = (hero.GetTotem() ?? []).Except(changes.Select(change => change.Worn)).Concat(changes.Select(change => change.Better));
        TotemData[] off = [.. changes.Select(change => change.Worn).OfType<TotemData>()];
        string? best = Named(off.MaxBy(totem => totem.Level)?.Name, off.Length);
        Change(hero, hero.PowerWith(hero.GetEquip() ?? [], then), "圖騰", best, () =>
        {
            foreach (var (worn, totem) in changes)
            {
                if (worn != null) Module.OnTakeOffTotem(worn.ul);
                Module.OnTakeTotem(totem.ul, hero.HeroId);
            }
        });
    }

    /// <summary>For each groove the first free totem of a kind that the hero hasn't got, where it outranks what lies there.</summary>
    public static IEnumerable<(TotemData? Worn, TotemData Better)> BetterTotems(HeroData hero)
    {
        var (grooves, free) = (hero.GetTotem() ?? [], TotemMgr.Instance.GetUnDressTotem());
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
        foreach (var totem in (hero.GetTotem() ?? []).OfType<TotemData>().ToArray()) Module.OnTakeOffTotem(totem.ul);
    }
}
