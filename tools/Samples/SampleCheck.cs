using Qingshi.Tables;
using SkiaSharp;

namespace Qingshi.Samples;

/// <summary>
/// Opens a sample as a player would first see it, and tells what is wrong: errors, ids without a row, faults of the layout.
/// </summary>
public static class SampleCheck
{
    /// <summary>Windows have opened after a second. Few long frames get there as well as many short ones.</summary>
    const int Frames = 20;
    const double FrameTime = 1.0 / Frames;

    /// <summary>Bytes of unpacked pictures that are kept. In less room each drawing would unpack the map of the war anew.</summary>
    const int MostUnpacked = 256 << 20;

    static readonly (int Width, int Height)[] s_sizes = [(1920, 1080), (1440, 1080), (1280, 720)];

    static SampleCheck() => SKGraphics.SetResourceCacheTotalByteLimit(MostUnpacked);

    /// <summary>Opens at the first size, then pulls the window to the others. A fault is told for the first size that has it.</summary>
    public static List<string> Run(string sample)
    {
        var faults = new OrderedDictionary<string, string>();
        var size = s_sizes[0];
        Log.Written += Hear;
        JsonMgr.Missed = Miss;
        try
        {
            Display.Resize(size.Width, size.Height);
            Guarded.Call(() => Sample.Open(sample));
            Pass(Frames);
            foreach (var screen in Sample.ShownBy(sample).Except(UIFace.GetSingleton().OpenList)) Note($"the screen {screen} isn't open");
            foreach (var next in s_sizes)
            {
                size = next;
                Display.Resize(size.Width, size.Height);
                Pass(2);
                LayoutCheck.Run(paints: size == s_sizes[0]).ForEach(Note);
            }
            using var window = new KeptWindow();
            Pass(Frames);
            window.Stale().ForEach(Note);
            Unsteady().ForEach(Note);
            window.Stale().ForEach(Note);
            foreach (var button in NodeTree.Lasting.GetAll<Button>().Where(button => button is { Running: true, Spends: true }))
                if (IsGreen(button)) Note($"{button.Node.Path} spends, but looks as if it gave something");
            return [.. faults.Values];
        }
        finally
        {
            Log.Written -= Hear;
            JsonMgr.Missed = null;
        }

        void Note(string fault) => faults.TryAdd(fault, size == s_sizes[0] ? fault : $"at {size.Width}×{size.Height}, {fault}");

        void Hear(LogLine line)
        {
            if (line.Kind is LogKind.Error or LogKind.Exception) Note(line.Text);
        }

        void Miss(string table, int id)
        {
            if (id != 0) Note($"{table} has no row {id}");
        }
    }

    /// <summary>
    /// A click takes some frames, and in each of them the screens may write anew what they show. A line for each button that
    /// doesn't outlast that: nobody could click it.
    /// </summary>
    static List<string> Unsteady()
    {
        var buttons = NodeTree.Lasting.GetAll<Button>().Where(button => button.Running && HitTester.Reaches(button.Node)).ToArray();
        return [.. buttons.Select(button => button.Node).Where(IsLostWhenPressed).Select(lost => $"{lost.Path} goes when it is pressed: "
            + "does its list know its items by an id?")];
    }

    static bool IsLostWhenPressed(Node button)
    {
        var at = ScreenDriver.MiddleOf(button);
        Input.Post(new PointerPressed(at.X, at.Y));
        for (int i = 0; i < 2; i++) Display.Frame(0);
        bool isLost = !button.Live;
        Input.Post(new FocusLost());
        Display.Frame(0);
        return isLost;
    }

    /// <summary>A line for each registered screen that no sample is there for.</summary>
    public static IEnumerable<string> Unseen() =>
        UIFace.GetSingleton().Screens.Keys.Except(Sample.Screens).Select(id => $"the screen {id} has no sample");

    /// <summary>
    /// A line for each resource that would load as an empty node, unless it is known to, and for each known one that doesn't.
    /// </summary>
    public static IEnumerable<string> EmptyResources(IEnumerable<(int Id, string Name)> resources, IReadOnlyCollection<string> known)
    {
        var empty = resources.Where(resource => !Templates.Knows(resource.Name)).DistinctBy(resource => resource.Name).ToArray();
        return
        [
            .. empty.Where(resource => !known.Contains(resource.Name))
                .Select(resource => $"the resource {resource.Id} {resource.Name} loads as an empty node"),
            .. known.Except(empty.Select(resource => resource.Name))
                .Select(name => $"{name} is no empty node: take its row out of unbuilt.tsv"),
        ];
    }

    /// <summary>The colour of what only brings something.</summary>
    static bool IsGreen(Button button) => button.Node.Get<Surface>()?.Style?.Name.Split(' ').Contains("jade") == true;

    static void Pass(int frames)
    {
        for (int i = 0; i < frames; i++) Display.Frame(FrameTime);
    }
}
