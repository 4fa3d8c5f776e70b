using Qingshi.Client.Legions;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Server.Campaign;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Mischief;

/// <summary>What the monkey has without having played for it. Each seed has other things and has come to another chapter.</summary>
static class Fortune
{
    const int Level = 80, ThingsOfEachKind = 9, Chapters = 12, Campaign = 1;

    static readonly Goods[] s_purse =
    [
        (ItemID.Cash, 50_000_000), (ItemID.Gold, 100_000), (ItemID.ExpPool, 5_000_000), (ItemID.Medal, 50_000), (ItemID.Honor, 50_000),
    ];

    public static bool HasLegion => Role.Instance.Corps != 0;

    static JsonMgr Tables => JsonMgr.GetSingleton();

    public static PlayWorld Begin(int seed, Random random, params Type[] more)
    {
        var game = PlayWorld.InCity(options => options with { Seed = seed, TestPayments = true, ExtraTypes = more }, Level, s_purse);
        var bonds = Tables.GetRelationArray().Select(row => row.ID).ToHashSet(); // they have rows among the items, but nobody owns them
        var things = Tables.GetItemConfigArray().Where(row => !bonds.Contains(row.ID) && !Enum.IsDefined((ItemID)row.ID))
            .GroupBy(row => row.type).SelectMany(kind => random.GetItems([.. kind], ThingsOfEachKind)).ToArray();
        int chapter = Tables.GetTypeBattle(Campaign).ElementAt(random.Next(Chapters)).ID;
        game.OnServer(player =>
        {
            foreach (var thing in things) player.Give(thing.ID, (FuncType)thing.type is FuncType.EQUIP or FuncType.TOTEM ? 1 : 30);
            Stages.WinUpTo(player, chapter);
        });
        if (seed % 2 == 1) CorpsModule.GetSiongleton().CorpsCreate("花果山", LegionRules.FlagStartId, join: 1, auto: true);
        game.Wait(.1);
        game.Restart();
        return game;
    }
}
