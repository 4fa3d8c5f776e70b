using Mono.Cecil;
using Qingshi.Sheets;

namespace Qingshi.Client.Tests;

/// <summary>
/// The client's folders have an order, so that each can be read, tested and changed without those above it. The whole graph lies in
/// artifacts/uses.tsv after each run.
/// </summary>
public sealed class LayerTests
{
    const string Modes = "*";

    /// <summary>From the ground up: a folder uses those of earlier lines, and those that it shares a line with.</summary>
    static readonly string[] s_order =
    [
        "Core",                           // the line to the server, events, files, red dots: no screen
        "UI",                             // widgets, and the registry of screens: no feature
        "Players Items Equipment Heroes", // the player's record, and all that is his
        "Battle",                         // a fight on the screen, whoever began it
        "Formations",                     // who goes into it, and the last look before it
        "Shops",                          // where he buys
        "Legions Social",                 // the other players
        "Campaign",                       // the stages, and what the other modes have in common with them
        Modes,                            // each folder that isn't named here: none of them knows another
        "Tutorial",                       // the story and the lessons, which point at everything
        "Login",                          // the way into the game
        "Payments",                       // real money: whoever signs him in takes it
        "Town",                           // the city, which leads everywhere
    ];

    /// <summary>What still uses something above it. Nothing is added here: a line goes when its use has gone.</summary>
    static readonly Dictionary<string, string> s_left = new()
    {
        ["Legions.CorpsRobState uses War.WarFightCtrl"] = "a duel of legions is replayed on the screen of the war's duels",
    };

    [Fact]
    public void A_folder_uses_only_what_lies_below_it()
    {
        var uses = Use.All().ToLookup(use => (From: Use.FolderOf(use.By), To: Use.FolderOf(use.Of)));
        Write(uses);
        string[] against =
        [
            .. uses.Where(folders => !Allows(folders.Key.From, folders.Key.To)).SelectMany(folders => folders)
                .Select(use => $"{Name(use.By)} uses {Name(use.Of)}").Distinct(),
        ];
        Faults.None(against.Except(s_left.Keys),
            "A folder may not use what comes after it in the order, nor one mode another. docs/features.md has a way out for each case, " +
            "under \"What it may use\": open the screen by its number, tell an event, keep a place for the answer, or move the class.");
        Faults.None(s_left.Keys.Except(against), "No longer so: take the line out of the list.");
    }

    static string Name(TypeReference type) => $"{Use.FolderOf(type)}.{type.Name}";

    static bool Allows(string from, string to) =>
        from == to || LineOf(to) < LineOf(from) || LineOf(to) == LineOf(from) && s_order[LineOf(from)] != Modes;

    static int LineOf(string folder) =>
        Array.FindIndex(s_order, line => line.Split(' ').Contains(folder)) is >= 0 and var found ? found : Array.IndexOf(s_order, Modes);

    /// <summary>From which folder to which, how many pairs of classes, and which with which members.</summary>
    static void Write(ILookup<(string From, string To), Use> uses) => File.WriteAllLines(
        Path.Combine(ContentFolder.Path, "..", "artifacts", "uses.tsv"),
        from folders in uses
        where folders.Key.From != folders.Key.To
        orderby LineOf(folders.Key.From), folders.Key
        let pairs = folders.GroupBy(use => $"{use.By.Name} → {use.Of.Name}", use => use.Member).ToArray()
        let classes = pairs.Select(pair => $"{pair.Key} ({string.Join(' ', pair.Where(member => member != "").Distinct())})")
        select $"{folders.Key.From}\t{folders.Key.To}\t{pairs.Length}\t{string.Join("; ", classes)}");
}
