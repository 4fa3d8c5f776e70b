using Qingshi.Battle;
using Qingshi.Battle.Record;
using Qingshi.Client.Equipment;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

/// <summary>Units for fights, from line-ups and from the server's messages. Whoever the tables don't know is left out.</summary>
public static class LineUps
{
    /// <summary>The player's heroes of a line-up, with what their lieutenants add.</summary>
    public static List<FightUnitData> Own(StubType type) => Own(Role.Instance.LineUp(type));

    public static List<FightUnitData> Own(IEnumerable<(int Slot, int Hero)> lineUp) =>
    [
        .. from place in lineUp
           let hero = HeroMgr.Instance.GetHeroData(place.Hero)
           where hero is { UnLock: true }
           select Unit(hero, place.Slot, own: true),
    ];

    /// <summary>What a line-up that has lost plainly lacked and can have within minutes, the simplest first; null for none of it.</summary>
    /// <param name="type">The kind of fight.</param>
    /// <param name="recommended">The power that the place asks for; 0 for none.</param>
    /// <param name="victories">As <see cref="Battle.FightKind.VictoriesToLevel"/> tells.</param>
    public static string? Lack(StubType type, long recommended, int? victories = null)
    {
        const int farBehind = 2, fewVictories = 5;
        var (role, placed) = (Role.Instance, Role.Instance.HeroesOf(type).ToArray());
        if (placed.Length < Math.Min(FormationRules.MostHeroes, HeroMgr.Instance.Owned.Count))
            return $"只有 {placed.Length} 名武將上陣：先在「調整陣型」裡站滿陣位";
        if (HeroMgr.Instance.Heros.Find(hero => hero.MayJoin && !hero.UnLock && HeroMgr.Instance.CheckUnLock(hero.HeroId)) is { } guest)
            return $"{guest.JsonData.name}的碎片已經湊齊：先去「培養武將」請他出山";
        var behind = Array.Find(placed,
            hero => hero.Level + farBehind <= role.Level && new LevelChoice(hero, role.ExpPool, role.Level).Rises);
        if (behind != null) return $"{behind.JsonData.name}才 {behind.Level} 級，儲備經驗還夠升級：先去「培養武將」";
        if (Array.Find(placed, hero => OneKey.BetterGear(hero).Any()) is { } bare)
            return $"背包裡還有{bare.JsonData.name}合用的裝備：先去「培養武將」穿戴";
        if (Array.Find(placed, CanStarUp) is { } rising) return $"{rising.JsonData.name}的碎片與將魂夠升星了：先去「培養武將」";
        if (role.HasOpen(GameFunction.Forge) && Array.Find(placed, HeroModule.CanStrengthen) is { } dull)
            return $"{dull.JsonData.name}身上的裝備還能強化：先去「培養武將」";
        string way = placed.All(hero => hero.Level >= role.Level) && victories <= fewVictories
            ? $"再贏 {victories} 場打過的大關，主公升級後再來" : "養強了再來";
        return role.GetStubFightPower(type) is var power && power < recommended
            ? $"我方戰力 {Util.Amount(power)}，此處推薦 {Util.Amount(recommended)}：{way}" : null;
    }

    static bool CanStarUp(HeroData hero) => HeroMgr.Instance.CheckStarUp(hero.HeroId)
        && Holdings.Of(ItemID.Cash) >= JsonMgr.GetSingleton().Number(HeroRules.StarPrice(hero.Star));

    /// <summary>Fighters whom the server sent, on the places that a line-up gives to their heroes.</summary>
    public static List<FightUnitData> Placed(IEnumerable<Msg.FightUnit> fighters, IEnumerable<(int Slot, int Hero)> lineUp)
    {
        var places = new Dictionary<int, int>();
        foreach (var (slot, hero) in lineUp) places.TryAdd(hero, slot);
        var placed = fighters.Where(fighter => places.ContainsKey(fighter.ID));
        return [.. placed.Select(fighter => UnitStart.FromMessage(fighter, places[fighter.ID]))];
    }

    /// <summary>The heroes on another player's card. Their gear and totems can be looked up afterwards.</summary>
    public static List<(int Slot, HeroData Hero)> Read(IEnumerable<Msg.StubNode> seats, IEnumerable<Msg.ArenaHero> heroes)
    {
        var lineUp = new List<(int, HeroData)>();
        foreach (var (seat, card) in seats.Zip(heroes))
        {
            if (HeroData.Read(card.HeroObj.FirstOrDefault()) is not { } hero) continue;
            EquipMgr.Instance.AddMonsterEquip(card.Equips.Select(piece => new EquipData(piece)));
            TotemMgr.Instance.AddMonsterTotem(card.Totems.Select(totem => new TotemData(totem)));
            hero.FightPower = card.Fightpower;
            lineUp.Add((seat.Pos, hero));
        }
        return lineUp;
    }

    /// <summary>Heroes of another player in a fight that the client sets up by itself.</summary>
    public static List<FightUnitData> Others(IEnumerable<(int Slot, HeroData Hero)> lineUp) =>
        [.. lineUp.Select(place => Unit(place.Hero, place.Slot, own: false))];

    static FightUnitData Unit(HeroData hero, int slot, bool own)
    {
        var attributes = hero.AttrDic;
        if (own) attributes.With(DeputyHeroMgr.Instance.SetAttrDic(hero.HeroId));
        return UnitStart.FromHero(hero.HeroId, hero.Level, hero.Star, hero.Rare, attributes, hero.SkillLevel, slot);
    }
}
