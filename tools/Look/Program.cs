/*
 * The command line of the tool: it checks samples, saves exhibits as PNG files or opens the
 * viewer. The action expands the wanted names, refuses unknown ones and then chooses: Check if
 * asked for, Save if names were given, and otherwise the viewer where there is a desktop. The exit
 * code is 1 for an unknown name, a found fault or a failed save, and 0 when the chosen work
 * succeeds, so scripts can rely on it.
 */
using System.CommandLine;
using System.CommandLine.Parsing;
using System.Globalization;
using System.Runtime;
using Qingshi.Art;
using Qingshi.Engine;
using Qingshi.Engine.Graphics;
using Qingshi.Engine.Rendering;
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
Option<string> place = new("--out")
{
    HelpName = "FOLDER", DefaultValueFactory = _ => Path.Combine(ContentFolder.Path, "..", "artifacts", "look"),
    Description = "Where the pictures go; a single one may have a name of its own that ends in .png.",
};
Option<int> film = new("--film") { HelpName = "SECONDS", Description = "Takes a picture of each second." };
Option<bool> card = new("--card") { Description = "Draws 3D as for a graphics card, also where there is none." };
Option<bool> check = new("--check") { Description = "Tells what is wrong with these samples, or with any." };

var root = new RootCommand("Shows the game's screens, layouts and drawings, or saves them as PNG files.")
{
    names, sizes, place, film, card, check,
};
root.HelpName = "look";
root.SetAction(words =>
{
    // Set before anything is opened or drawn, so that the choice holds for the whole run.
    if (words.GetValue(card)) Studio.HasCard = true;
    bool checks = words.GetValue(check);
    string[] wanted = [.. words.GetValue(names)!.SelectMany(Expand)];
    // A check knows samples only, so naming a plain layout or a picture together with --check is
    // refused as unknown.
    string[] known = [.. Sample.Names, .. checks ? [] : Exhibits.PlainLayouts.Concat(Exhibits.Pictures)];
    // Stops at the first name that is not known. A pattern without a match arrives here unchanged,
    // star included, and is reported in the same way.
    if (wanted.Except(known).FirstOrDefault() is { } unknown)
    {
        Console.Error.WriteLine($"There is no \"{unknown}\", but: {string.Join(' ', known)}");
        return 1;
    }
    if (checks) return Check(wanted);
    if (wanted.Length > 0)
    {
        var windows = words.GetValue(sizes) is { Length: > 0 } told ? told : [(1920, 1080)];
        return Save(wanted, windows, words.GetValue(place)!, words.GetValue(film));
    }
    if (GraphicsDevice.HasDesktop) Viewer.Run();
    else Console.WriteLine($"Without a desktop, name what you want as a picture: {string.Join(' ', known)}");
    return 0;
});
// With the default handler off, an unexpected exception leaves Invoke instead of being turned into
// a short message.
return root.Parse(args).Invoke(new() { EnableDefaultExceptionHandler = false });

static int Check(string[] samples)
{
    var faults = Exhibits.Check(samples);
    faults.ForEach(Console.WriteLine);
    Console.WriteLine(faults.Count == 0 ? "Nothing is wrong." : $"{faults.Count} things to mend.");
    return faults.Count == 0 ? 0 : 1;
}

static int Save(string[] names, (int Width, int Height)[] sizes, string place, int film)
{
    bool isFile = place.EndsWith(".png", StringComparison.OrdinalIgnoreCase);
    // One file name cannot hold several pictures, so two names or two sizes are refused before
    // anything is drawn. --film does not count here, since its further pictures get names of their
    // own.
    if (isFile && names.Length * sizes.Length > 1)
    {
        Console.Error.WriteLine("Several pictures need a folder.");
        return 1;
    }
    foreach (var (across, down) in sizes)
    {
        // One driver serves a size, and the exhibits are opened in it one after another.
        var driver = new ScreenDriver(across, down);
        foreach (string name in names)
        {
            // A broken layout ends the whole run with 1; pictures saved before it remain on disk.
            try { Exhibits.Open(name); }
            catch (Qingshi.Engine.LayoutException failure)
            {
                Console.Error.WriteLine(failure.Message);
                return 1;
            }
            driver.Wait(1); // windows have opened by then
            string path = Path.GetFullPath(isFile ? place : Path.Combine(place, $"{name}-{across}x{down}.png"));
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            driver.Save(path);
            Console.WriteLine(path);
            // The picture above is that of second 1, so a film of 3 adds only seconds 2 and 3.
            // Changing the extension turns bag-1920x1080.png into bag-1920x1080.002.png, which
            // leaves the first picture in place.
            for (int second = 2; second <= film; second++)
            {
                driver.Wait(1);
                driver.Save(Path.ChangeExtension(path, $"{second:000}.png"));
            }
        }
    }
    return 0;
}

// Only samples are matched by a star, not layouts or pictures. A lone * has an empty start and
// gives all samples. When nothing matches, the pattern itself is returned so that the caller can
// report it.
static IEnumerable<string> Expand(string name) => name is [.. var start, '*']
    ? Sample.Names.Where(sample => sample.StartsWith(start, StringComparison.Ordinal)).DefaultIfEmpty(name)
    : [name];

static (int, int)[] ReadSizes(ArgumentResult words)
{
    var sizes = new List<(int, int)>();
    foreach (var word in words.Tokens)
    {
        // Needs exactly two whole numbers around a small x: 1280x720 passes, while 1280x720x2 and
        // 1280X720 do not. An added error makes parsing fail, so the action does not run.
        if (word.Value.Split('x') is [var w, var h] && int.TryParse(w, CultureInfo.InvariantCulture, out int width)
            && int.TryParse(h, CultureInfo.InvariantCulture, out int height)) sizes.Add((width, height));
        else words.AddError($"\"{word.Value}\" is no size: write one such as 1280x720.");
    }
    return [.. sizes];
}
