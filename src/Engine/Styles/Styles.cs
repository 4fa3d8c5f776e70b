using System.Collections.Concurrent;
using Qingshi.Engine.Drawing;

namespace Qingshi.Engine;

/// <summary>
/// Every look of the interface by its name, defined once. A layout writes a few words: "window small", "button primary",
/// "slot item 96", "text title gold centred". A number at the end sets the usual size.
/// </summary>
public static class Styles
{
    static readonly ConcurrentDictionary<string, Style> Asked = new();

    static readonly Lazy<Dictionary<string, Style>> s_known = new(Collect);

    static IStyleBook? s_book;

    [ThreadStatic] static float s_density;

    static IStyleBook Book => s_book ?? throw new InvalidOperationException("No styles are in use yet.");

    static Dictionary<string, Style> Known => s_known.Value;

    internal static TextStyle PlainText => Book.PlainText;

    /// <summary>
    /// Pixels of the screen for each unit of the layout. Set it when the window or the picture gets its size; stamps are
    /// painted for it.
    /// </summary>
    public static float Density
    {
        get => s_density == 0 ? 1 : s_density;
        set
        {
            if (value == Density) return;
            s_density = value;
            StampCache.Mine.Clear();
        }
    }

    /// <summary>All names, without sizes and the words that may follow "text".</summary>
    public static IEnumerable<string> Names => Known.Keys.Concat(Book.TextKinds.Select(name => "text " + name));

    /// <summary>An unknown name throws and tells the names that are near.</summary>
    public static Style Get(string name) => Asked.TryGetValue(name, out var style) ? style : Asked[name] = Find(name);

    /// <summary>The letters that the words after "text" describe.</summary>
    public static TextStyle Text(string words) => Book.Text(words);

    /// <summary>
    /// Comes before the first widget is made; the first book stays. Fonts are found and styles collected on other processors.
    /// </summary>
    public static void Use(IStyleBook book)
    {
        if (Interlocked.CompareExchange(ref s_book, book, null) != null) return;
        Task.Run(() => Array.ConvertAll(Enum.GetValues<Face>(), Typefaces.Of));
        Task.Run(() => Known);
    }

    internal static Style? Ornament(string words) => Book.Ornament(words) is { } name ? Get(name) : null;

    internal static SKColor? Tone(SKColor? asked, TextStyle letters) => asked is { } colour ? Book.Tone(colour, letters) : null;

    static Style Find(string name)
    {
        if (Known.TryGetValue(name, out var style)) return style;
        var (family, rest) = Cut(name, name.IndexOf(' '));
        if (family == "text" && rest != "")
        {
            var letters = Book.Text(rest);
            return new Style { Name = name, Letters = (_, _) => letters };
        }
        var (shorter, last) = Cut(name, name.LastIndexOf(' '));
        if (Known.TryGetValue(shorter, out style) && float.TryParse(last, out float length) && length > 0)
        {
            style = style.Sized(length);
            style.Name = name;
            return style;
        }
        throw new ArgumentException($"There is no style \"{name}\". Near it: {Near(name, Known.Keys)}.");
    }

    /// <summary>The names with the fewest changed letters, those of the same family first.</summary>
    public static string Near(string name, IEnumerable<string> names) => string.Join(", ", names
        .OrderBy(other => Distance(name, other) - (other.Split(' ')[0] == name.Split(' ')[0] ? 4 : 0))
        .Take(5).Select(other => $"\"{other}\""));

    static (string, string) Cut(string text, int place) => place < 0 ? (text, "") : (text[..place], text[(place + 1)..]);

    static int Distance(string one, string other)
    {
        int[] costs = [.. Enumerable.Range(0, other.Length + 1)];
        for (int i = 1; i <= one.Length; i++)
        {
            int diagonal = costs[0];
            costs[0] = i;
            for (int j = 1; j <= other.Length; j++)
            {
                int changed = diagonal + (one[i - 1] == other[j - 1] ? 0 : 1);
                diagonal = costs[j];
                costs[j] = Math.Min(changed, Math.Min(costs[j], costs[j - 1]) + 1);
            }
        }
        return costs[^1];
    }

    static Dictionary<string, Style> Collect()
    {
        var all = new Dictionary<string, Style>();
        foreach (var (name, style) in Book.Surfaces)
        {
            style.Name = name;
            all.Add(name, style);
        }
        return all;
    }
}
