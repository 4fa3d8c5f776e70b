using Qingshi.Client.Legions;
using Qingshi.Protocol;
using Qingshi.Server.Campaign;
using Qingshi.Server.Competition;
using Qingshi.Server.Consorts;
using Qingshi.Server.Equipment;
using Qingshi.Server.Heroes;
using Qingshi.Server.Journey;
using Qingshi.Server.Legions;
using Qingshi.Server.Shops;
using Qingshi.Server.Tower;
using Qingshi.Tables;
using ServerPlayer = Qingshi.Server.Core.Player;

namespace Qingshi.Client.Tests.Limits;

/// <summary>
/// The two ends of the game, a player who has reached all that there is and one who has nothing left to spend, and one between them.
/// </summary>
static class Extremes
{
    const int Highest = 100, Halfway = 80, Plenty = 900, Dressed = 5, Some = 30, Raised = 8;

    static readonly (ItemID, long)[] s_middlingPurse =
    [
        (ItemID.Cash, 600_000), (ItemID.ExpPool, 600_000), (ItemID.Gold, 3_000), (ItemID.Medal, 5_000), (ItemID.Honor, 5_000),
        (ItemID.Contribution, 5_000), (ItemID.ReadTimes, Some),
    ];

    /// <summary>Whatever grows is at its highest, today's attempts are used up and the shops are sold out.</summary>
    public static PlayWorld AtTheTop() => Begin(Highest, player =>
    {
        var (tables, role) = (player.World.Tables, player.Role);
        foreach (var row in tables.GetItemConfigArray())
            if ((FuncType)row.type is FuncType.MATERIAL or FuncType.CONSUMABLES or FuncType.PIECES) player.Give(row.ID, Plenty);
        player.Give(ItemID.VIPExp, tables.GetVipArray().Max(row => row.exp));
        player.Part<BeaconTower.State>().Cleared = tables.GetTowers().Max(tier => tier.id);
        player.Part<JourneyRun>().Progress = JourneyRules.Finished;
        role.SevenStar = SevenStarRules.Stars;
        foreach (var row in tables.GetCopperPeacockDataArray())
            player.Part<Terrace.State>().Favours[row.beauty] = new(row.times, row.value1, row.value2);
        foreach (var ladder in player.World.Features.OfType<Tournament>().Select(arena => arena.LadderOf(player.World)))
        {
            ladder.Join(player.Id);
            ladder.Beat(player.Id, ladder.Holders[0]);
        }
        player.Legion()!.Level = tables.GetDonateArray().Length * 2;
        foreach (var hall in tables.GetDonateArray()) player.Legion()!.Donations[hall.ID] = LegionRules.FullDonation;

        role.PowerNum = role.VigourNum = role.CoinsNum = role.KlotskiRTime = role.BeheadCount = Plenty;
        player.FirstToday("tower.sweep");
        foreach (int id in tables.GetBattleArray().SelectMany(chapter => chapter.section.Append(chapter.ID)))
            (player.Campaign().Fought[id], player.Campaign().Bought[id]) = (Plenty, tables.GetVipArray().Max(row => row.battlecount));
        foreach (var slots in Enum.GetValues<ShopType>()[1..].Select(shop => Shelves.Of(player, shop)))
            for (int i = 0; i < slots.Count; i++) slots[i] = slots[i] with { IsSold = true };
    });

    /// <summary>Much could still grow, but there is nothing to pay for it.</summary>
    public static PlayWorld WithNothing() => Begin(Halfway, Rob);

    /// <summary>
    /// A middling purse and a stock of everything. For what he has raised there is finer, his legion's gifts wait, and what was refined
    /// or proposed isn't accepted yet.
    /// </summary>
    public static PlayWorld WithSomeOfAll() => Begin(Halfway, player =>
    {
        Rob(player);
        var tables = player.World.Tables;
        foreach (var row in tables.GetItemConfigArray())
            if ((FuncType)row.type is not (FuncType.HERO or FuncType.EQUIP or FuncType.TOTEM or FuncType.CURRENCY))
                player.Give(row.ID, Some);
        foreach (var (currency, amount) in s_middlingPurse) player.Give(currency, amount);
        foreach (var worn in player.Gear().Pieces.Values.ToArray())
        {
            if (tables.GetEquipByID(worn.EquipID)?.Advanced is not [var finer, ..]) continue;
            var piece = Smith.Make(player.World, finer);
            piece.StrengthenLv = Some;
            player.Gear().Pieces[piece.Ul] = piece;
        }
        var totems = tables.GetTotemArray().Where(totem => totem.Attribute.Length > 0)
            .OrderBy(totem => tables.GetItemConfigByID(totem.ID)!.rare).ToArray();
        foreach (var worn in player.Totems().Totems.Values) (worn.ItemID, worn.Level) = (totems[0].ID, Raised);
        Totems.Make(player, totems[0].ID).Level = Raised;
        Totems.Make(player, totems[^1].ID);
        foreach (var worn in player.Gear().Pieces.Values.Where(piece => piece.RandomWish.Count > 0))
        {
            worn.TempWish.Add(worn.RandomWish.Select(line => line.Clone()));
            foreach (var (i, line) in worn.RandomWish.Index()) (line.Color, worn.TempWish[i].Color) = i == 0 ? (3, 0) : (0, 3);
        }
        foreach (var row in tables.GetCopperPeacockDataArray())
            player.Part<Terrace.State>().Favours[row.beauty] = new(1, 1, 1, new() { AttrId = row.attribute1, Content = 2 });
        player.Legion()!.Tribute = 3_000;
    });

    public static void Rob(ServerPlayer player)
    {
        foreach (var row in player.World.Tables.GetItemConfigArray())
        {
            if ((FuncType)row.type is FuncType.HERO or FuncType.EQUIP || (ItemID)row.ID is ItemID.VIPExp or ItemID.LockedGold) continue;
            if (player.Count(row.ID) is > 0 and var count) player.Take(row.ID, count);
        }
    }

    static PlayWorld Begin(int level, Action<ServerPlayer> finish)
    {
        var game = PlayWorld.InCity(Highest, (ItemID.Gold, 1_000_000), (ItemID.Cash, 2_000_000_000), (ItemID.ExpPool, 100_000_000));
        CorpsModule.GetSiongleton().CorpsCreate("花果山", LegionRules.FlagStartId, join: 1, auto: true);
        game.Wait(.1);
        game.OnServer(player =>
        {
            var tables = player.World.Tables;
            foreach (var type in new[] { ChapterType.Normal, ChapterType.Elite, ChapterType.Weekday })
                Stages.WinUpTo(player, tables.GetTypeBattle(type).Max(chapter => chapter.ID));
            foreach (var row in tables.GetHeroArray(false)) player.Give(row.ID + HeroRules.AsItem, 1);
            foreach (var hero in player.Heroes().Owned) Raise(player, hero, level);
            foreach (var hero in player.Heroes().Owned.OrderBy(hero => hero.Id).Take(Dressed)) Dress(player, hero);
            finish(player);
        });
        game.Restart();
        return game;
    }

    static void Raise(ServerPlayer player, Msg.HeroMsg hero, int level)
    {
        var (tables, top) = (player.World.Tables, level == Highest);
        hero.Level = level;
        if (top) (hero.Star, hero.Rare) = ((int)tables.Number(HeroRules.StarLimit), (int)tables.Number(HeroRules.RankLimit));
        foreach (var skill in hero.SkillInfo) skill.Lv = top ? level : 1;
        Barracks.OpenGrooves(player, hero);
    }

    /// <summary>The best gear and a totem; whoever isn't at the top can still advance his.</summary>
    static void Dress(ServerPlayer player, Msg.HeroMsg hero)
    {
        var (tables, row, top) = (player.World.Tables, player.World.Tables.GetHeroByID(hero.Id)!, hero.Level == Highest);
        uint[] gems = [.. tables.GetDiamonds().Where(gem => gem.target == 0).Take(Crafts.Sockets).Select(gem => (uint)gem.ID)];
        for (var part = EquipPart.Helmet; part <= EquipPart.Book; part++)
        {
            var best = tables.GetEquipArray()
                .Where(piece => piece.EquipPrat == (int)part && Gear.Suits(piece, row) && piece.Condation <= hero.Level)
                .OrderBy(piece => top || piece.Advanced.Length > 0).ThenBy(piece => tables.GetItemConfigByID(piece.ID)!.rare).Last();
            var worn = Smith.Make(player.World, best.ID);
            (worn.HeroID, worn.StrengthenLv) = (hero.Id, top ? Highest : best.AdvancedCondition);
            if (top && part.IsForged()) worn.Diamond.Add(gems);
            player.Gear().Pieces[worn.Ul] = worn;
            hero.Equips[(int)part - 1] = worn.Ul;
        }
        var totem = Totems.Make(player, tables.GetTotemArray().First(totem => totem.Attribute.Length > 0).ID);
        (totem.HeroID, totem.Level, hero.Totems[0]) = (hero.Id, top ? Crafts.TotemCap(tables) : 1, totem.Ul);
    }
}
