using System.Globalization;
using System.Text.RegularExpressions;

namespace Qingshi.Tables;

/// <summary>Descriptions of skills, whose places {kind:base|growth} hold values that grow with the level.</summary>
public static partial class SkillText
{
    [GeneratedRegex(@"\{(\d+):([-\d.]+)\|([-\d.]+)\}")]
    private static partial Regex Place { get; }

    public static string AtLevel(string description, int level) => Place.Replace(description, match =>
    {
        var value = Number(match.Groups[2]) + Number(match.Groups[3]) * level;
        bool share = match.Groups[1].Value == "1";
        return (share ? value * 100 : value).ToString("0.##", CultureInfo.InvariantCulture) + (share ? "%" : "");
    });

    static decimal Number(Group group) => decimal.Parse(group.ValueSpan, CultureInfo.InvariantCulture);
}
