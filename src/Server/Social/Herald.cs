using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Social;

/// <summary>Tells everybody of great deeds, and now and then lets a rival remark on one.</summary>
sealed class Herald : Feature
{
    const int StarsOfRareHero = 3, RivalsNear = 30;

    /// <summary>In seconds after the deed: the player should see his luck before he reads of it.</summary>
    const int NoticeAfter = 8, RemarkAfter = 14;

    /// <param name="Due">Server time.</param>
    /// <param name="Speaker">A rival; 0 for the system.</param>
    /// <param name="Words">What is said.</param>
    sealed record News(long Due, uint Speaker, string Words);

    [Kept("herald")]
    sealed class State
    {
        public List<News> Coming { get; } = [];
    }

    protected internal override void OnDeed(Player player, Deed deed)
    {
        var world = player.World;
        if (Matter(world.Tables, deed) is not { } matter || world.Tables.GetTidings($"{deed.Kind}") is not { } tidings) return;
        var coming = world.Part<State>().Coming;
        coming.Add(new(world.Time + NoticeAfter, 0, string.Format(tidings.notice, player.Name, matter)));

        // One remark at a time, or a lucky draw of ten would fill the channel.
        var chance = world.RandomFor("remark", player.Id, world.Time);
        if (coming.Exists(news => news.Speaker != 0) || chance.Next(100) >= tidings.chance) return;
        if (world.Rivals.NearLevel(player.Level).ElementAtOrDefault(chance.Next(RivalsNear)) is not { } rival) return;
        string remark = tidings.remarks[chance.Next(tidings.remarks.Length)];
        coming.Add(new(world.Time + RemarkAfter, rival.Id, string.Format(remark, player.Name, matter)));
    }

    protected internal override void Tick(World world)
    {
        var coming = world.Part<State>().Coming;
        foreach (var news in coming.FindAll(news => news.Due <= world.Time))
        {
            coming.Remove(news);
            if (world.Contender(news.Speaker) is not { } rival) world.Announce(news.Words);
            else Chat.Spread(rival.Saying(new chatText { Test = world.Time, Content = news.Words }), ChatType.World, world.Online);
        }
    }

    /// <summary>The name of what the deed was about; null for a deed that is no news.</summary>
    static string? Matter(JsonMgr tables, Deed deed) => deed.Kind switch
    {
        DeedKind.HeroJoined => tables.GetHeroByID((int)deed.Subject) is { initstar: >= StarsOfRareHero } hero ? hero.name : null,
        DeedKind.CityTaken => tables.GetWarCityByID((int)deed.Subject)?.name,
        DeedKind.ArenaRankReached when deed.Subject == 1 => "",
        DeedKind.JourneyFinished => "",
        _ => null,
    };
}
