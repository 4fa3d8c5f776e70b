namespace Qingshi.Art.Figures;

/// <summary>The movements of figures by the names that game code uses.</summary>
public static class Movements
{
    public const string Idle = "Idle", Move = "Move", Run = "Run";

    /// <param name="Show">Worth showing when a figure is tapped.</param>
    /// <param name="Next">What follows when it has ended; nothing: the figure stays as it is.</param>
    sealed record Entry(Func<FigureSpec, Motion> Make, bool Show = false, string? Next = Idle);

    static readonly Dictionary<string, Entry> s_entries = new()
    {
        [Idle] = new(Ceremony.AtEase),
        ["Guard"] = new(Gaits.Idle),
        [Move] = new(Gaits.Walk),
        [Run] = new(Gaits.Run),
        ["Attack"] = new(Attacks.Of, Show: true),
        ["Skill"] = new(spec => Attacks.Of(spec).Stretched(1.25), Show: true),
        ["Skill2"] = new(Attacks.Spell, Show: true),
        ["Special"] = new(spec => Attacks.Spell(spec).Stretched(0.8)),
        ["Hit"] = new(Reactions.Hit),
        ["Die"] = new(Reactions.Fall, Next: null),
        ["Win"] = new(Reactions.Cheer, Show: true, Next: null),
        ["Sit"] = new(Ceremony.Sit),
        ["CanBai"] = new(Ceremony.Bow, Next: "DaiJi"),
        ["DaiJi"] = new(Ceremony.AtEase),
        ["Idle2"] = new(Reactions.Rear),
        ["NanWu_Idle"] = new(Ceremony.AtEase),
        ["NanZhu_Wen_Idle"] = new(Ceremony.AtEase),
        ["Nv_Wu_Idle"] = new(Ceremony.AtEase),
        ["NvZhu_Wen_Idle"] = new(Ceremony.AtEase),
    };

    public static IEnumerable<string> Names => s_entries.Keys;

    /// <summary>What a figure may do when a player taps it.</summary>
    public static IEnumerable<string> Shows => s_entries.Where(entry => entry.Value.Show).Select(entry => entry.Key);

    public static bool Has(string name) => s_entries.ContainsKey(name);

    /// <summary>The movement as this figure does it; standing at ease if the name is unknown.</summary>
    public static Motion Of(FigureSpec spec, string name) => s_entries.GetValueOrDefault(name, s_entries[Idle]).Make(spec);

    internal static string? After(string name) => s_entries.TryGetValue(name, out var entry) ? entry.Next : Idle;
}
