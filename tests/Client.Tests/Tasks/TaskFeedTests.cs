/*
 * Searches the server's source text for announced deeds and checks that each task in the tables,
 * except the chests, has at least one that moves it on.
 */
using System.Text.RegularExpressions;
using Qingshi.Pack;
using Qingshi.Pack.Tables;
using Qingshi.Server.Tasks;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Tasks;

public sealed class TaskFeedTests
{
    [Fact]
    public void Every_task_is_moved_on_by_a_deed_that_some_feature_announces()
    {
        var tables = new JsonMgr(GameTables.Make().Read);
        string server = string.Concat(
            Directory.GetFiles(Path.Combine(ContentFolder.Path, "../src/Server"), "*.cs", SearchOption.AllDirectories).Select(File.ReadAllText));
        // Takes each call up to its semicolon, across line breaks too, and collects every DeedKind
        // named in it. A call that chooses between two kinds therefore announces both.
        var announced = Regex.Matches(server, @"\.Did\([^;]*;").SelectMany(call => Regex.Matches(call.Value, @"DeedKind\.(\w+)"))
            .Select(deed => deed.Groups[1].Value).ToHashSet();
        // The id stays beside the deeds so that a failure names the tasks. Box rows are left out,
        // as chests open by points and not by deeds.
        var feeds = tables.GetTaskArray().Select(row => (row.ID, Deeds: TaskFeeds.OfLife((TaskKind)row.tasktype))).Concat(
            tables.GetDailyTaskArray().Where(row => row.List() != DailyTaskType.Box).Select(row => (ID: row.id, Deeds: TaskFeeds.OfPeriod((TaskKind)row.tasktype))));
        Assert.Empty(feeds.Where(task => !task.Deeds.Any(deed => announced.Contains($"{deed}"))).Select(task => task.ID));
    }
}
