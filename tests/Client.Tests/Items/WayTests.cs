using Qingshi.Client.Equipment;
using Qingshi.Client.Items;
using Qingshi.Client.UI;
using Qingshi.Tables;

namespace Qingshi.Client.Tests;

/// <summary>The source window leads into the other features.</summary>
public sealed class WayTests
{
    const int PlainBlade = 31411;

    static UIFace Face => UIFace.GetSingleton();

    [Fact]
    public void Every_way_opens_its_screen_in_front_or_says_why_not()
    {
        using var game = PlayWorld.InCity(level: 80, (PlainBlade, 1));
        var ways = JsonMgr.GetSingleton().GetItemGuideArray()
            .SelectMany(guide => ItemWays.Of(guide.ID).Select(way => (Item: guide.ID, Way: way)))
            .Where(entry => entry.Way is { Leads: true, Screen: not UIID.Bag } && Face.GetCtrl(entry.Way.Screen) != null)
            .DistinctBy(entry => entry.Way.Label).ToArray();
        var barred = new List<string>();
        foreach (var (item, way) in ways)
        {
            Face.Open(UIID.Goto, item);
            game.Wait(.1);
            game.Click(game.View<GotoView>().Node.GetAll<GotoDepView>().First(row => row.Running && row.jump_txt.Text == way.Label));
            game.Wait(.2);
            if (Face.OpenList.Last(screen => screen is not (UIID.Navicat or UIID.Notice)) == UIID.Goto) barred.Add(way.Label);
            if (way.Screen == UIID.Strengthen) Assert.Equal(ForgeTab.Advance, game.View<StrengthenView>().Tab);
            Face.GoHome();
        }
        Assert.Equal(["西域商店", "軍團商店"], barred.Order(StringComparer.Ordinal));
    }
}
