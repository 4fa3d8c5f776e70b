using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Server.Campaign;

/// <summary>What a victory brings.</summary>
public static class Spoils
{
    /// <summary>Draws the stage's drops; a stage that was never won adds its first gifts. Nothing is given yet.</summary>
    public static Msg.PVEFightResponse Of(Player player, Stage stage, Random luck)
    {
        var tables = player.World.Tables;
        var loot = tables.GetStageLoot(stage.Id)!;
        var gifts = player.Campaign().HasWon(stage.Id) ? [] : loot.first.Select(gift => (gift.item, gift.num));
        var drops = loot.drops.Where(drop => tables.DropsFor(drop.item, player.Camp) && luck.NextSingle() * 100 < drop.chance)
            .Select(drop => (drop.item, drop.num));
        return new()
        {
            Exp = loot.roleexp, Cash = loot.copper, PoolExp = loot.pool, HeroExp = loot.heroexp,
            Items = { gifts.Concat(drops).Select(thing => new Item { ItemID = thing.item, ItemNum = thing.num }) },
        };
    }

    /// <summary>Gives all but the heroes' own experience.</summary>
    public static void Pay(Player player, Msg.PVEFightResponse spoils)
    {
        player.Give(ItemID.Exp, spoils.Exp);
        player.Give(ItemID.Cash, spoils.Cash);
        player.Give(ItemID.ExpPool, spoils.PoolExp);
        foreach (var item in spoils.Items) player.Give(item.ItemID, item.ItemNum);
    }

    /// <summary>Heroes who fought learn by it. None outgrows the player: one level's worth waits for him, the rest is lost.</summary>
    public static void Teach(Player player, IEnumerable<int> heroIds, int exp)
    {
        Msg.HeroMsg[] heroes = [.. heroIds.Select(player.Hero)];
        foreach (var hero in heroes)
        {
            int before = hero.Level;
            for (hero.Exp += exp; hero.Level < player.Level && hero.Exp >= Need(hero); hero.Level++) hero.Exp -= Need(hero);
            hero.Exp = Math.Min(hero.Exp, Need(hero) - 1);
            if (hero.Level == before) continue;
            Barracks.OpenGrooves(player, hero);
            player.Did(DeedKind.HeroLevelled, hero.Id);
        }
        Strength.Refresh(player);
        player.Send(MsgId.SCMD_LOAD_HREO_DATA, new Msg.HeroMsgCollect { Heros = { heroes } });

        int Need(Msg.HeroMsg hero) => player.World.Tables.GetExpByID(hero.Level)?.NeedHero ?? int.MaxValue;
    }
}
