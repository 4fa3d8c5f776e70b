/*
 * Compares the ways by which the tables say goods can be had with what stages drop and boxes hold.
 * A way's jump says where it leads, and for the bag its par is the id of the box.
 */
using Qingshi.Pack.Tables;
using Qingshi.Tables;

namespace Qingshi.Pack;

public class SourceTests
{
    const int Stages = 1020, Bag = 1005, Large = 1;

    static readonly JsonMgr s_tables = new(GameTables.Make().Read);

    [Fact]
    public void The_way_to_the_stages_is_offered_for_exactly_what_they_drop()
    {
        var dropped = s_tables.GetCopyLevelArray().Where(stage => stage.type == Large).SelectMany(stage => stage.drop).ToHashSet();
        var goods = s_tables.GetItemGuideArray().Where(guide => s_tables.GetItemConfigByID(guide.ID)!.type != (int)FuncType.CURRENCY);
        // Comparing the two truths catches a missing way as well as one too many.
        foreach (var guide in goods)
            Assert.True(dropped.Contains(guide.ID) == guide.getway.Any(way => way.jump == Stages), guide.name);
    }

    [Fact]
    public void A_box_is_named_for_what_it_holds_if_it_can_be_had_itself()
    {
        const int steel = 60123, craftsBox = 70091;
        // One known pair is checked first, as the loop below would pass if no way named a box.
        Assert.Contains(s_tables.GetItemGuideByID(steel)!.getway, way => way is { jump: Bag, par: craftsBox });
        foreach (var way in s_tables.GetItemGuideArray().SelectMany(guide => guide.getway).Where(way => way is { jump: Bag, par: > 0 }))
            Assert.NotEmpty(s_tables.GetItemGuideByID(way.par)!.getway);
    }
}
