using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Heroes;

/// <summary>Owning heroes and their pieces.</summary>
sealed class Barracks(JsonMgr tables) : Feature, IGoods
{
    const int GearSlots = 8;

    protected internal override Phase Phase => Phase.Heroes;

    protected internal override void Register(Requests requests) => requests.On(MsgId.CCMD_UNLOCK_HERO, Compose);

    protected internal override void NewRole(Player player)
    {
        if (tables.GetHeroByID(HeroRules.FirstHero) != null) player.Give(HeroRules.FirstHero + HeroRules.AsItem, 1);
    }

    protected internal override void AfterRecord(Player player)
    {
        Strength.Refresh(player);
        Send(player, player.Heroes().Heroes.Values);
    }

    public bool Holds(int itemId) => tables.GetHeroByID(itemId) != null || tables.GetHeroByID(itemId - HeroRules.AsItem) != null;

    public long Count(Player player, int itemId) =>
        itemId > HeroRules.AsItem ? player.Heroes().Find(itemId - HeroRules.AsItem) == null ? 0 : 1
        : player.Heroes().Heroes.GetValueOrDefault(itemId)?.Piece ?? 0;

    public void Add(Player player, int itemId, long count) => Add(player, [(itemId, count)]);

    /// <summary>Gives several heroes or pieces and tells of all at once. A hero whom the player has becomes pieces.</summary>
    public static void Add(Player player, IEnumerable<(int Item, long Count)> gains)
    {
        var changed = new HashSet<Msg.HeroMsg>(ReferenceEqualityComparer.Instance);
        foreach (var (item, count) in gains)
        {
            int id = item > HeroRules.AsItem ? item - HeroRules.AsItem : item;
            var hero = Known(player, id);
            changed.Add(hero);
            long pieces = count;
            if (item > HeroRules.AsItem && count > 0)
            {
                int joins = hero.Lock == 1 ? 0 : 1;
                if (joins == 1) Join(player, hero);
                pieces = (count - joins) * (player.World.Tables.GetHeroStarByID(id)?.sellnum ?? 0);
            }
            hero.Piece = (int)Math.Clamp(hero.Piece + pieces, 0, int.MaxValue);
        }
        Strength.Refresh(player);
        Send(player, changed);
    }

    /// <summary>The record of a hero of whom the player may have nothing yet.</summary>
    static Msg.HeroMsg Known(Player player, int id)
    {
        var heroes = player.Heroes().Heroes;
        if (!heroes.TryGetValue(id, out var hero)) heroes[id] = hero = new() { Id = id, Level = 1, Rare = 1 };
        return hero;
    }

    /// <summary>Makes a hero the player's own, with his first stars, skills and places.</summary>
    public static void Join(Player player, Msg.HeroMsg hero)
    {
        var row = player.World.Tables.GetHeroByID(hero.Id)!;
        (hero.Lock, hero.Star) = (1, Math.Max(row.initstar, hero.Star));
        hero.Equips.Add(new long[GearSlots]);
        hero.SkillInfo.Add(row.skills.Distinct().Select(skill => new Msg.SkillInfo { SkillID = skill, Lv = 1 }));
        OpenGrooves(player, hero);
        player.Did(DeedKind.HeroJoined, hero.Id);
    }

    /// <summary>Places for totems open with the level.</summary>
    public static void OpenGrooves(Player player, Msg.HeroMsg hero)
    {
        int open = player.World.Tables.Numbers(HeroRules.TotemLevels).Count(level => level <= hero.Level);
        while (hero.Totems.Count < open) hero.Totems.Add(HeroRules.NoTotem);
    }

    static void Compose(Call call)
    {
        Refusal.Unless(call.World.Tables.GetHeroByID(call.SubId) != null, "沒有這位武將。");
        var (player, hero) = (call.Player, Known(call.Player, call.SubId));
        Refusal.Unless(hero.Lock == 0, "這位武將已經投效你了。");
        var row = call.World.Tables.GetHeroStarByID(hero.Id)!;
        int price = row.matnum[call.World.Tables.GetHeroByID(hero.Id)!.initstar - 1];
        Refusal.Unless(hero.Piece >= price, ErrorConst.武將好感度不足);
        hero.Piece -= price;
        Join(player, hero);
        Strength.Refresh(player);
        call.Send(MsgId.SCMD_UNLOCK_HERO, hero);
    }

    static void Send(Player player, IEnumerable<Msg.HeroMsg> heroes) =>
        player.Send(MsgId.SCMD_LOAD_HREO_DATA, new Msg.HeroMsgCollect { Heros = { heroes } });
}
