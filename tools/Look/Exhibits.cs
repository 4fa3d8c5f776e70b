using Qingshi.Client.Core;
using Qingshi.Client.UI;
using Qingshi.Engine;
using Qingshi.Engine.Drawing;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using Qingshi.Look.Pictures;
using Qingshi.Pack;
using SkiaSharp;
using Painter = Qingshi.Engine.UI.Painter;

namespace Qingshi.Look;

/// <summary>Everything that can be looked at: drawn pictures, screens with made-up data, and plain layouts.</summary>
static class Exhibits
{
    static readonly Dictionary<string, Action<SKCanvas, int, int>> s_pictures = new()
    {
        ["battlefield"] = BattlefieldPicture.Draw,
        ["cards"] = CardSheet.Draw,
        ["city"] = CityPicture.Draw,
        ["figures"] = HeroSheet.Draw,
        ["icons"] = IconSheet.Draw,
        ["kit"] = KitSheet.Draw,
        ["motions"] = MotionSheet.Draw,
        ["things"] = ThingSheet.Draw,
        ["styles"] = StyleList.Draw,
    };

    static readonly LayoutFolder s_layouts = new(Path.Combine(ContentFolder.Path, "layouts"));

    static bool s_ready;

    public static IEnumerable<string> Pictures => s_pictures.Keys;

    public static IEnumerable<string> PlainLayouts => s_layouts.Names.Order(StringComparer.Ordinal);

    /// <summary>Whether a layout file was saved since the last call. They are read anew then.</summary>
    public static bool HaveChanged()
    {
        if (!s_layouts.HasChanged()) return false;
        Layouts.Forget();
        return true;
    }

    /// <summary>Puts it on the screen in place of what was there.</summary>
    /// <exception cref="KeyNotFoundException">Nothing has that name.</exception>
    public static void Open(string name)
    {
        if (s_pictures.TryGetValue(name, out var draw)) Canvas(World.OpenScene(name)).Add(new Drawing(draw));
        else if (Scenes.Names.Contains(name) || s_layouts.Names.Contains(name)) OpenInClient(name);
        else throw new KeyNotFoundException($"There is no picture, scene or layout \"{name}\".");
    }

    /// <summary>What is wrong with the scenes; each fault names its scene.</summary>
    public static List<string> Check(ScreenDriver driver)
    {
        Log.Output = TextWriter.Null; // what matters there is among the faults
        StartClient();
        return SceneCheck.Run(driver);
    }

    static void OpenInClient(string name)
    {
        if (!s_ready) StartClient();
        if (Scenes.Names.Contains(name))
        {
            Scenes.Open(name);
            return;
        }
        var root = Canvas(Scenes.Clear(name));
        root.Add(new Surface { Style = Styles.Get("backdrop dusk") });
        FillIn(Layouts.Make(name, root));
    }

    static Node Canvas(Node scene) => new Node("ui", scene).Add<Canvas>().Node;

    /// <summary>With files of its own, so that nothing here changes what the player has.</summary>
    static void StartClient()
    {
        ContentPack.Prepare();
        AppFolders.Data = Path.Combine(AppFolders.Package, "..", "look");
        Game.Create();
        Game.Preload();
        Layouts.Folder = s_layouts;
        s_ready = true;
    }

    /// <summary>Without data, lists show their pattern three times, and texts their name.</summary>
    static void FillIn(Node node)
    {
        if (node.Get<Label>() is { Text: "" } label) label.Text = node.Name;
        foreach (var child in node.Children.ToArray())
        {
            FillIn(child);
            for (int i = 0; i < 3 && !child.Active && node.Get<Arrangement>() != null; i++) child.Clone(node);
        }
    }

    /// <summary>Shows a picture that is drawn for the size of the screen.</summary>
    sealed class Drawing(Action<SKCanvas, int, int> draw) : Visual
    {
        SKImage? _image;

        protected internal override void Paint(Painter painter, SKRect area)
        {
            var (width, height) = (Display.Pixels.Width, Display.Pixels.Height);
            if (_image == null || (_image.Width, _image.Height) != (width, height))
            {
                _image?.Dispose();
                _image = Painting.Of(width, height, canvas => draw(canvas, width, height));
            }
            painter.Image(_image, SKRect.Create(width, height), area, SKColors.White);
        }
    }
}
