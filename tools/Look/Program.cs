using System.CommandLine;
using System.CommandLine.Parsing;
using System.Globalization;
using System.Runtime;
using Qingshi.Art;
using Qingshi.Engine;
using Qingshi.Engine.UI;
using Qingshi.Look;
using Qingshi.Samples;
using Qingshi.Sheets;

// What the last run needed is compiled on another core meanwhile.
ProfileOptimization.SetProfileRoot(AppContext.BaseDirectory);
ProfileOptimization.StartProfile("look.profile");
LacquerAndPaper.Use();
Log.Least = LogKind.Warning;

Argument<string[]> names = new("NAME")
{
    Arity = ArgumentArity.ZeroOrMore,
    Description = "A screen's sample, a layout or a picture; \"bag*\" is every sample that begins so. Without a name, a window lists all.",
};
Option<(int Width, int Height)[]> sizes = new("--size")
{
    HelpName = "1920x1080", Arity = ArgumentArity.OneOrMore, CustomParser = ReadSizes,
    Description = "The size of the window, 1920x1080 unless told. Each further --size gives a picture more.",
};
Option<string?> file = new("--out") { HelpName = "FILE", Description = "Where the picture goes; into artifacts/look unless told." };
Option<int> film = new("--film") { HelpName = "SECONDS", Description = "Takes a picture of each second." };
Option<bool> check = new("--check") { Description = "Opens every sample and tells what is wrong." };

var root = new RootCommand("Shows the game's screens, layouts and drawings, or saves them as PNG files.")
{
    names, sizes, file, film, check,
};
root.HelpName = "look";
root.SetAction(words =>
{
    if (words.GetValue(check)) return Check();
    if (words.GetValue(names) is not { Length: > 0 } wanted)
    {
        Viewer.Run();
        return 0;
    }
    var windows = words.GetValue(sizes) is { Length: > 0 } told ? told : [(1920, 1080)];
    return Save([.. wanted.SelectMany(Expand)], windows, words.GetValue(file), words.GetValue(film));
});
return root.Parse(args).Invoke(new() { EnableDefaultExceptionHandler = false });

static int Check()
{
    var faults = Exhibits.Check();
    faults.ForEach(Console.WriteLine);
    Console.WriteLine(faults.Count == 0 ? "The samples are whole." : $"{faults.Count} things to mend.");
    return faults.Count == 0 ? 0 : 1;
}

static int Save(string[] names, (int Width, int Height)[] sizes, string? file, int film)
{
    string folder = Path.Combine(ContentFolder.Path, "..", "artifacts", "look");
    foreach (var (across, down) in sizes)
    {
        var driver = new ScreenDriver(across, down);
        foreach (string name in names)
        {
            try { Exhibits.Open(name); }
            catch (Exception failure) when (failure is KeyNotFoundException or Qingshi.Engine.LayoutException)
            {
                Console.Error.WriteLine(failure.Message);
                string[] known = [.. Sample.Names, .. Exhibits.PlainLayouts, .. Exhibits.Pictures];
                Console.Error.WriteLine($"There are: {string.Join(' ', known)}");
                return 1;
            }
            driver.Wait(1); // windows have opened by then
            string path = Path.GetFullPath(file ?? Path.Combine(folder, $"{name}-{across}x{down}.png"));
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
}

static IEnumerable<string> Expand(string name) =>
    name is [.. var start, '*'] ? Sample.Names.Where(sample => sample.StartsWith(start, StringComparison.Ordinal)) : [name];

static (int, int)[] ReadSizes(ArgumentResult words)
{
    var sizes = new List<(int, int)>();
    foreach (var word in words.Tokens)
    {
        if (word.Value.Split('x') is [var w, var h] && int.TryParse(w, CultureInfo.InvariantCulture, out int width)
            && int.TryParse(h, CultureInfo.InvariantCulture, out int height)) sizes.Add((width, height));
        else words.AddError($"\"{word.Value}\" is no size: write one such as 1280x720.");
    }
    return [.. sizes];
}
