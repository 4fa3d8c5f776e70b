using Qingshi.Client.Activities;
using Qingshi.Client.Battle;
using Qingshi.Client.Competition;
using Qingshi.Client.Core;
using Qingshi.Client.Formations;
using Qingshi.Client.Items;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Activities;

/// <summary>What the tests of the activities do again and again.</summary>
static class Festival
{
    public static readonly TimeSpan Day = TimeSpan.FromDays(1);

    public static MainView City(this PlayWorld game) => game.View<MainView>();

    public static void Home(this PlayWorld game)
    {
        UIFace.GetSingleton().GoHome();
        game.Wait(.2);
    }

    /// <summary>Every hero, at level 30.</summary>
    public static void GrowStrong(this PlayWorld game) => game.OnServer(player =>
    {
        Barracks.Add(player, player.World.Tables.GetHeroArray(false).Select(hero => (hero.ID + HeroRules.AsItem, 1L)));
        foreach (var hero in player.OwnedHeroes) hero.Level = 30;
        Strength.Refresh(player);
    });

    /// <summary>Beats the best opponent that the open arena offers, and comes back to it rested.</summary>
    public static void WinInArena(this PlayWorld game)
    {
        game.OnServer(player => player.Heroes().Owned.ToList().ForEach(hero => (hero.Level, hero.Star, hero.Rare) = (90, 5, 8)));
        game.Click(game.View<ArenaView>().ground.EnemyList.MinBy(card => card.Enemy.rank)!.fight_btn);
        game.Click(game.View<JourneyMosterStubView>().challenge_btn);
        game.WatchFight();
        Assert.True(Fights.Instance.HasWin);
        Fights.Instance.ExitFight();
        game.WaitForScene(Scene.Main);
        game.Pass(TimeSpan.FromHours(1));
        game.Wait(.5);
    }

    public static long Holds(this PlayWorld game, int item) => game.OnServer(player => player.Count(item));

    public static long Holds(this PlayWorld game, ItemID item) => game.Holds((int)item);

    /// <summary>Clicks a tab of the hub or of the first week.</summary>
    public static void Choose(this PlayWorld game, Enum tab) =>
        game.Click(Shown<ActivityMenuNodeView>().Single(entry => entry.Node.Name == tab.ToString("D")));

    public static IEnumerable<T> Shown<T>() where T : Component =>
        CanvasView.CanvasRoot.GetAll<T>().Where(part => part.Running && part.Node.Layer != Layers.HideUI);

    /// <summary>Clicks the button, and sees that it gives what the icons show and takes nothing but the price in gold.</summary>
    public static void Collect(this PlayWorld game, Button button, IEnumerable<ItemUIView> icons, int price = 0)
    {
        var expected = icons
            .Select(icon => (Item: icon.itemUIid == (int)ItemID.LockedGold ? (int)ItemID.Gold : icon.itemUIid, Count: icon.num))
            .Append((Item: (int)ItemID.Gold, Count: -price)).GroupBy(gift => gift.Item)
            .ToDictionary(same => same.Key, same => game.Holds(same.Key) + same.Sum(gift => gift.Count));
        game.Click(button);
        game.TakeReward();
        Assert.Equal(expected, expected.Keys.ToDictionary(item => item, item => game.Holds(item)));
    }

    public static AwardRow? Claimable => Shown<AwardRow>().FirstOrDefault(row => row.getaward_btn.Node.Active);

    public static void CollectRow(this PlayWorld game, int price = 0) =>
        game.Collect(Claimable!.getaward_btn, Claimable.rewards.Icons, price);

    public static void IsRefused(this Guest guest, string words, MsgId request, int subId = 0, uint param1 = 0, int param2 = 0) =>
        Assert.Contains(words,
            tipsString.Parser.ParseFrom(guest.Ask(request, MsgId.ECMD_GM_OPERATION, null, subId, param1, param2).Body).Tips);
}
