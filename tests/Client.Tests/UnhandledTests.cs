using Qingshi.Client.Core;
using Qingshi.Protocol;
using Qingshi.Sheets;

namespace Qingshi.Client.Tests;

/// <summary>The commands that their receiver has no handler for: unhandled.tsv lists them, each with its reason.</summary>
public sealed class UnhandledTests
{
    static readonly Dictionary<MsgId, string> s_listed = File
        .ReadLines(Path.Combine(ContentFolder.Path, "..", "tests", "Client.Tests", "unhandled.tsv")).Skip(1)
        .Select(line => line.Split('\t')).ToDictionary(row => Enum.Parse<MsgId>(row[0]), row => row[1]);

    [Fact]
    public void Every_command_has_a_handler_or_a_reason_for_having_none()
    {
        using var game = PlayWorld.AtLogin();
        HashSet<MsgId> handled =
        [
            MsgId.MSGIDSTART, .. Enum.GetValues<MsgId>().Where(game.Answers),
            .. ServerModules.Instance.All.SelectMany(module => module.Messages),
        ];
        Faults.None(
        [
            .. Enum.GetValues<MsgId>().Except(handled).Except(s_listed.Keys)
                .Select(id => $"{id} has no handler and no row in unhandled.tsv"),
            .. s_listed.Keys.Intersect(handled).Select(id => $"{id} has a handler: take its row out of unhandled.tsv"),
        ]);
    }
}
