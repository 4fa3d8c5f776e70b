using System.Globalization;
using Qingshi.Client.UI;
using Qingshi.Engine.UI;
using Qingshi.Look;
using Qingshi.Pack;

const string Help = """
    look                                        a window that lists all screens, layouts and pictures
    look --check                                opens every screen and tells what is wrong
    look NAME [--size 1920x1080] [--out FILE]   one of them as a PNG file
    """;

string? name = null, file = null;
bool check = false;
var (width, height) = (1920, 1080);
for (int i = 0; i < args.Length; i++)
{
    string next = i + 1 < args.Length ? args[i + 1] : "";
    if (args[i] == "--out" && next != "") file = args[++i];
    else if (args[i] == "--size" && next.Split('x') is [var w, var h] && int.TryParse(w, CultureInfo.InvariantCulture, out width) && int.TryParse(h, CultureInfo.InvariantCulture, out height)) i++;
    else if (args[i] == "--check") check = true;
    else if (name == null && !args[i].StartsWith('-')) name = args[i];
    else
    {
        Console.Error.WriteLine(Help);
        return 2;
    }
}
if (check)
{
    var faults = Exhibits.Check();
    faults.ForEach(Console.WriteLine);
    Console.WriteLine(faults.Count == 0 ? "The scenes are whole." : $"{faults.Count} things to mend.");
    return faults.Count == 0 ? 0 : 1;
}
if (name == null)
{
    Viewer.Run();
    return 0;
}

var driver = new ScreenDriver(width, height);
try { Exhibits.Open(name); }
catch (Exception failure) when (failure is KeyNotFoundException or Qingshi.Engine.LayoutException)
{
    Console.Error.WriteLine(failure.Message);
    Console.Error.WriteLine($"There are: {string.Join(' ', Scenes.Names.Concat(Exhibits.PlainLayouts).Concat(Exhibits.Pictures))}");
    return 1;
}
driver.Wait(1); // windows have opened by then
file ??= Path.Combine(ContentFolder.Path, "..", "artifacts", "look", $"{name}-{width}x{height}.png");
Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
driver.Save(file);
Console.WriteLine(Path.GetFullPath(file));
return 0;
