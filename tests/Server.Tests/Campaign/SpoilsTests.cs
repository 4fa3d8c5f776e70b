/*
 * Counts the spoils of the first chapter's stages before and after they are won and checks that
 * just the first gifts are missing the second time.
 */
using Qingshi.Server.Campaign;

namespace Qingshi.Server.Tests.Campaign;

public class SpoilsTests
{
    [Fact]
    public async Task The_first_gifts_of_a_stage_come_once()
    {
        const int FirstChapter = 101;
        await using var test = await TestServer.Start();
        using var player = await test.Enter("xuhuang");
        await test.Look(player, me =>
        {
            var stages = test.Tables.GetBattleByID(FirstChapter)!.section.Select(id => Stage.Find(test.Tables, id)).ToArray();
            int gifts = stages.Sum(stage => test.Tables.GetStageLoot(stage.Id)!.first.Length), before = Things();
            Stages.WinUpTo(me, FirstChapter);
            Assert.NotEqual(0, gifts);
            Assert.Equal(gifts, before - Things());

            // The same seed each time keeps chance out of the difference.
            int Things() => stages.Sum(stage => Spoils.Of(me, stage, new(1)).Items.Count);
        });
    }
}
