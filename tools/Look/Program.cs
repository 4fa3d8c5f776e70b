using System.Globalization;
using System.Runtime;
using Qingshi.Art;
using Qingshi.Engine;
using Qingshi.Engine.UI;
using Qingshi.Look;
using Qingshi.Samples;
using Qingshi.Sheets;

const string Help = """
    look                                          a window that lists all screens, layouts and pictures
    look --check                                  opens every screen and tells what is wrong
    look NAME… [--size 1920x1080]… [--out FILE]   each of them as a PNG file, in each size; "bag*" is all that begin so
    look NAME --film SECONDS                      a picture of each second
    """;

// What the last run needed is compiled on another core meanwhile.
ProfileOptimization.SetProfileRoot(AppContext.BaseDirectory);
ProfileOptimization.StartProfile("look.profile");
LacquerAndPaper.Use();
Log.Least = LogKind.Warning;

List<string> names = [];
List<(int Width, int Height)> sizes = [];
string? file = null;
bool check = false;
int film = 0;
for (int i = 0; i < args.Length; i++)
{
    string next = i + 1 < args.Length ? args[i + 1] : "";
    if (args[i] == "--out" && next != "") file = args[++i];
    else if (args[i] == "--size" && SizeOf(next) is { } size)
    {
        sizes.Add(size);
        i++;
    }
    else if (args[i] == "--film" && int.TryParse(next, out film)) i++;
    else if (args[i] == "--check") check = true;
    else if (args[i] is [.. var start, '*']) names.AddRange(Sample.Names.Where(name => name.StartsWith(start, StringComparison.Ordinal)));
    else if (!args[i].StartsWith('-')) names.Add(args[i]);
    else
    {
        Console.Error.WriteLine(Help);
        return 2;
    }
}
if (sizes.Count == 0) sizes.Add((1920, 1080));
var (width, height) = sizes[0];
if (check)
{
    var faults = Exhibits.Check();
    faults.ForEach(Console.WriteLine);
    Console.WriteLine(faults.Count == 0 ? "The samples are whole." : $"{faults.Count} things to mend.");
    return faults.Count == 0 ? 0 : 1;
}
if (args.Length == 0)
{
    Viewer.Run();
    return 0;
}

foreach (var (across, down) in sizes)
{
    var driver = new ScreenDriver(across, down);
    foreach (string name in names)
    {
        try { Exhibits.Open(name); }
        catch (Exception failure) when (failure is KeyNotFoundException or Qingshi.Engine.LayoutException)
        {
            Console.Error.WriteLine(failure.Message);
            Console.Error.WriteLine($"There are: {string.Join(' ', Sample.Names.Concat(Exhibits.PlainLayouts).Concat(Exhibits.Pictures))}");
            return 1;
        }
        driver.Wait(1); // windows have opened by then
        string path = Path.GetFullPath(file ?? Path.Combine(ContentFolder.Path, "..", "artifacts", "look", $"{name}-{across}x{down}.png"));
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        driver.Save(path);
        Console.WriteLine(path);
        for (int second = 2; second <= film; second++)
        {
            driver.Wait(1);
            driver.Save(Path.ChangeExtension(path, $"{second:000}.png"));
        }
    }
}
return 0;

static (int, int)? SizeOf(string text) =>
    text.Split('x') is [var w, var h] && int.TryParse(w, CultureInfo.InvariantCulture, out int width)
    && int.TryParse(h, CultureInfo.InvariantCulture, out int height) ? (width, height) : null;
