/*
 * The window in which exhibits are browsed. Run prepares the content, registers the layout below
 * and puts the viewer on a lasting canvas of its own above the others, then runs the window.
 * Created fills the list and starts listening to keys; clicks, arrow keys and changed files then
 * all lead to Open. Open keeps the current name in _shown, which Frame and Press read.
 */
using Qingshi.Client.UI;
using Qingshi.Engine;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using Qingshi.Pack;
using Qingshi.Samples;

namespace Qingshi.Look;

/// <summary>
/// A list of all exhibits over the one that is open. Escape shows and hides it, the arrow keys go on to the next exhibit; a
/// saved layout is shown at once.
/// </summary>
sealed class Viewer : Component
{
    /// <summary>
    /// The least time between two looks for changed files, so that not every frame has to look.
    /// </summary>
    const double LookAtFiles = .5;

    /// <summary>
    /// The code finds its parts by these names: list, names, group, exhibit and fault. A name
    /// changed here has to change in the methods below as well.
    /// </summary>
    const string Layout = """
        <view name="Viewer">
          <box name="list" style="board" at="fill 48">
            <scroll at="fill 32"><grid name="names" columns="6" cellSize="280 56" gap="12">
              <template name="group" size="0 72"><text style="section lacquer"/></template>
              <template name="exhibit"><button style="dark" size="fill 56"><text wraps="false" overflow="shrink"/></button></template>
            </grid></scroll>
          </box>
          <box name="fault" style="tooltip" at="fill 160 320 160 320" off="true"><text style="body lacquer"/></box>
        </view>
        """;

    /// <summary>
    /// The exhibits in the order of the list, which is also the order of the arrow keys.
    /// </summary>
    readonly List<string> _names = [];
    string? _shown;
    double _looked;

    public static void Run()
    {
        ContentPack.Prepare();
        using var window = new GameWindow("Look");
        // The layout has to be registered before Make can build it by name.
        Layouts.Add(nameof(Viewer), Layout);
        Canvas.LayerNames = CanvasView.Layers;
        // The last layer and the highest order keep the list over whatever exhibit is open.
        var root = new Node("viewer", NodeTree.Lasting).Add(new Canvas { Layer = CanvasView.Layers[^1], Order = int.MaxValue }).Node;
        Layouts.Make(nameof(Viewer), root).Add<Viewer>();
        window.Run();
    }

    protected override void Created()
    {
        AddGroup("Screens", Sample.Names);
        AddGroup("Layouts", Exhibits.PlainLayouts);
        AddGroup("Pictures", Exhibits.Pictures);
        Input.KeyDown += Press;
    }

    protected override void Frame()
    {
        if (Clock.RealNow - _looked < LookAtFiles) return;
        _looked = Clock.RealNow;
        // Nothing is opened again until an exhibit has been chosen. Opening it again also hides
        // the list.
        if (Exhibits.HaveChanged() && _shown != null) Open(_shown);
    }

    void AddGroup(string title, IEnumerable<string> members)
    {
        var group = Add("group", title);
        // The title takes a row of the grid for itself, so the exhibits begin on a new one.
        group.GetOrAdd<LayoutHint>().WholeRow = true;
        foreach (string name in members)
        {
            _names.Add(name);
            // The loop variable is new in each round, so each button keeps its own name.
            Add("exhibit", name).GetBelow<Button>()!.Clicked += () => Open(name);
        }
    }

    Node Add(string pattern, string text)
    {
        var grid = Node["list/names"];
        var copy = grid[pattern].Clone(grid, text);
        copy.GetBelow<Label>()!.Text = text;
        return copy;
    }

    void Press(KeyPressed e)
    {
        // Adding the count before the remainder keeps it from going negative: Left on the first of
        // 10 gives (0 - 1 + 10) % 10 = 9, the last, and Right on the last gives 0. The check for
        // an empty list prevents a remainder by zero.
        if (e.Key == Key.Escape) Node["list"].Active = !Node["list"].Active;
        else if (e.Key is Key.Left or Key.Right && _names.Count > 0)
            Open(_names[(_names.IndexOf(_shown ?? "") + (e.Key == Key.Left ? -1 : 1) + _names.Count) % _names.Count]);
    }

    void Open(string name)
    {
        // Remembered before opening, so an exhibit that fails is still the one that is tried again
        // when its files change.
        _shown = name;
        Node["list"].Active = false;
        string fault = "";
        // Any failure becomes text in the fault box and the viewer keeps running. A later success
        // leaves the text empty, which hides the box.
        try { Exhibits.Open(name); }
        catch (Exception failure) { fault = failure.Message; }
        Node["fault"].GetBelow<Label>()!.Text = fault;
        Node["fault"].Active = fault != "";
    }
}
