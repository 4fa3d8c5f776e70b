using System.Globalization;
using System.Text;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Players;

/// <summary>Names that other players will read.</summary>
public static class Names
{
    const int LongestRoleName = 12;
    const string Signs = "_-·・.";

    /// <summary>Letters by their category, but drawn as nothing.</summary>
    const string Fillers = "\u115F\u1160\u3164\uFFA0";

    /// <summary>The name without blanks around it. Refuses unless all of it can be seen, is no markup and may be said.</summary>
    public static string Checked(JsonMgr tables, string name, int longest)
    {
        name = name.Trim();
        Refusal.Unless(name.Length > 0, ErrorConst.請輸入名字);
        Refusal.Unless(name.EnumerateRunes().Count() <= longest, $"名字最多{longest}個字。");
        Refusal.Unless(!name.Any(char.IsWhiteSpace), PlayerRules.NoBlanks);
        Refusal.Unless(name.EnumerateRunes().All(IsPlain) && name.EnumerateRunes().Any(Rune.IsLetterOrDigit), "名字只能使用文字和數字。");
        Refusal.Unless(tables.ExamineShieldWord(name), ErrorConst.包含遮罩字元);
        return name;
    }

    /// <summary>Names that differ only in capitals would be taken for each other.</summary>
    public static bool Alike(string one, string other) => one.Equals(other, StringComparison.OrdinalIgnoreCase);

    internal static string ForRole(Player player, string wish)
    {
        string name = Checked(player.World.Tables, wish, LongestRoleName);
        Refusal.Unless(!player.World.Contenders.Any(other => other != player && Alike(other.Name, name)), "這個名字已經有人用了。");
        return name;
    }

    static bool IsPlain(Rune rune) =>
        Signs.Contains($"{rune}")
        || Rune.IsLetterOrDigit(rune) && Rune.GetUnicodeCategory(rune) != UnicodeCategory.ModifierLetter && !Fillers.Contains($"{rune}");
}
