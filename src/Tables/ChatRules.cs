using System.Text.RegularExpressions;

namespace Qingshi.Tables;

/// <summary>The channels, numbered as the sub id of a chat message numbers them.</summary>
public enum ChatType { Zero, Chat, Army, State, World, Notice, Trumpet }

/// <summary>What a line shows in place of words.</summary>
public enum ShareKind { None, Fight, Hero, Gear }

public static partial class ChatRules
{
    public const int Trumpet = 70073;

    /// <summary>Of a typed line; an emoticon counts as one.</summary>
    public const int MaxNum = 90;

    const int PriceOfTrumpet = 2113, SecondsOfTrumpet = 2114, LevelOfTrumpet = 2115;

    /// <summary>The text of this number less the channel holds its pause.</summary>
    const int CountDownID = 2093;

    public static int TrumpetPrice(this JsonMgr tables) => (int)tables.Number(PriceOfTrumpet);

    public static int TrumpetSeconds(this JsonMgr tables) => (int)tables.Number(SecondsOfTrumpet);

    public static int TrumpetLevel(this JsonMgr tables) => (int)tables.Number(LevelOfTrumpet);

    public static string TrumpetTooEarly(this JsonMgr tables) => $"主公 {tables.TrumpetLevel()} 級才能使用號角。";

    /// <summary>Seconds between two lines in a channel; null when the table names no number.</summary>
    public static int? ChatPause(this JsonMgr tables, ChatType channel) =>
        int.TryParse(tables.Text(CountDownID - (int)channel), out int seconds) ? seconds : null;

    /// <summary>The line with its banned words masked. The filter masks single letters too, so it never sees the emoticons.</summary>
    public static string Filtered(this JsonMgr tables, string line) =>
        string.Concat(Emoticon().Split(line).Select((part, i) => i % 2 == 0 ? tables.ExamineShieldWordChange(part) : part));

    /// <summary>How many characters a reader sees.</summary>
    public static int Length(string line) => Emoticon().Replace(line, "*").EnumerateRunes().Count();

    [GeneratedRegex("(<quad name=[0-9]+ />)")]
    private static partial Regex Emoticon();
}
