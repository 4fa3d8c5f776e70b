using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Qingshi.Client.Core;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using Qingshi.Tables;

namespace Qingshi.Playing;

/// <summary>Sits before the game and knows only what is on its screen: he reads, clicks what he reads, and types.</summary>
public abstract partial class ScreenPlayer
{
    /// <summary>The seconds of play that anything may take to come.</summary>
    const double Longest = 40;

    /// <summary>The seconds in which a window has opened or a cover has gone.</summary>
    const double Moment = 2;

    /// <summary>Seconds of the game since it was started last.</summary>
    public abstract double Played { get; }

    /// <summary>Lets the game go on by one frame.</summary>
    protected abstract void Step();

    /// <summary>Plays on, frame by frame.</summary>
    public void Wait(double seconds)
    {
        for (double end = Played + seconds; Played < end;) Step();
    }

    /// <summary>Plays on until it holds.</summary>
    public void Until(Func<bool> holds, double patience = Longest, [CallerArgumentExpression(nameof(holds))] string what = "")
    {
        for (double end = Played + patience; !holds(); Step())
            if (Played > end) throw PlayException.Missing(what, $"There is: {string.Join(" | ", Texts().Select(Words))}");
    }

    /// <summary>Plays on until this text can be read; another one may be waited for at the same time.</summary>
    public string Read(params string[] texts)
    {
        string? seen = null;
        Until(() => (seen = texts.FirstOrDefault(Sees)) != null, what: string.Join(" or ", texts));
        return seen!;
    }

    public bool Sees(string text) => Find(text).Any();

    public bool IsOpen(UIID screen) => UIFace.GetSingleton().OpenList.Contains(screen);

    /// <summary>The view of a screen, once it is open.</summary>
    public T View<T>() where T : UIViewBase
    {
        T? found = null;
        Until(() => (found = CanvasView.CanvasRoot.GetAll<T>().Find(view => view.Node.Layer == Layers.UI)) != null, what: typeof(T).Name);
        return found!;
    }

    /// <summary>Whether the red dot of this full name is lit.</summary>
    public bool IsLit(string dot)
    {
        Step(); // dots are evaluated at the end of a frame
        return (NotifyMgr.Instance.GetNotifyNode(dot) ?? throw new KeyNotFoundException($"There is no red dot {dot}.")).NotifyState;
    }

    public void MustBeLit(string dot)
    {
        if (!IsLit(dot)) throw new PlayException($"The red dot {dot} is dark.");
    }

    public void MustBeDark(string dot)
    {
        if (IsLit(dot)) throw new PlayException($"The red dot {dot} is lit.");
    }

    /// <summary>Clicks where a text stands, once it can be read; with <paramref name="afterwards"/>, again until that shows.</summary>
    public void Click(string text, string? afterwards = null)
    {
        Read(text);
        Until(() =>
        {
            if (Aim(text) is { } target) Press(target);
            if (afterwards == null) return true;
            Wait(.5);
            return Sees(afterwards);
        }, what: $"{afterwards} after clicks on {text}");
    }

    public void Click(Component widget) => Click(widget.Node);

    /// <summary>Clicks a widget, scrolling to it if need be. One that the mouse can't reach fails the test.</summary>
    public void Click(Node widget)
    {
        for (double end = Played + Moment; !Reaches(widget); Step())
            if (Played > end) throw new PlayException($"The mouse doesn't reach {widget.Path}, but {Input.Mouse.Over?.Path ?? "nothing"}.");
        Press(widget);
    }

    /// <summary>
    /// From the city: clicks the sign of the building that leads to a screen, and the screen's button if an officer receives.
    /// </summary>
    public void Visit(UIID screen)
    {
        var place = NodeTree.Scene.GetAll<PointerItem>().Find(item => item.Node.Active && LeadsThere(item.Building))
            ?? throw new PlayException($"No building of the city leads to {screen}.");
        Click(place.Sign!);
        if (!place.Building.IsOfficers) return;
        Click(View<MainFunctionView>().Node.GetAll<Button>().Single(button => button.Running && button.Node.Name == $"{(int)screen}"));

        bool LeadsThere(TownBuilding building) => building.IsOfficers
            ? JsonMgr.GetSingleton().GetCtionID(building.Ction)?.faceid.Contains((int)screen) == true
            : building.Id == (int)screen;
    }

    /// <summary>Writes into the field that has this hint while it is empty.</summary>
    public void Type(string hint, string text)
    {
        InputField? found = null;
        Until(() => (found = NodeTree.Lasting.GetAll<InputField>().LastOrDefault(field => IsShown(field) && field.Hint == hint)) != null,
            what: $"a field with the hint {hint}");
        Type(found!, text);
    }

    public void Type(InputField field, string text)
    {
        Click(field);
        Do(new KeyPressed(Key.A, KeyModifiers.Control), new KeyReleased(Key.A));
        Do(new KeyPressed(Key.Delete), new KeyReleased(Key.Delete));
        Do(new TextEntered(text));
    }

    /// <summary>Clicks through a dialogue to the line with these words, and beyond.</summary>
    public void ReadDialogue(string last)
    {
        Until(() => IsOpen(UIID.Dialog));
        Until(() => Next(Sees(last)));
        Until(() => Next(!Sees(last)));

        bool Next(bool done)
        {
            if (done) return true;
            Press(new Vector2(Display.Pixels.Width / 2, Display.Pixels.Height * .85f));
            Wait(.2);
            return false;
        }
    }

    /// <summary>Plays on until the scene stands and its first requests are answered.</summary>
    public void WaitForScene(Scene scene)
    {
        Until(() => SceneMgr.Instance is { IsLoadingScene: false } scenes && scenes.SceneName == scene);
        Wait(.1);
    }

    /// <summary>The answer to what a click asks is there when it returns.</summary>
    protected void Press(Node widget)
    {
        Press(ScreenDriver.Seek(widget));
        Step();
    }

    void Press(Vector2 pixel) => Do(new PointerPressed(pixel.X, pixel.Y), new PointerReleased(pixel.X, pixel.Y));

    void Do(params ReadOnlySpan<InputEvent> events)
    {
        foreach (var one in events) Input.Post(one);
        Step();
    }

    /// <summary>Of the places with this text, one that the mouse reaches; else the last, as a player would try it.</summary>
    Node? Aim(string text)
    {
        for (double end = Played + Moment; ; Step())
        {
            Node[] places = [.. Find(text).Select(words => words.Node.GetAbove<Control>()?.Node ?? words.Node)];
            if (Array.Find(places, Reaches) is { } reached) return reached;
            if (places.Length == 0 || Played > end || places.All(place => !place.Exists() || place.Get<Control>() == null))
                return Array.Find(places, place => place.Exists());
        }
    }

    /// <summary>Whether the mouse, which he moves there, is over the widget.</summary>
    protected bool Reaches(Node widget)
    {
        if (!widget.Exists() || !widget.Live) return false;
        widget.Parent?.GetAbove<ScrollView>()?.Show(widget);
        var middle = ScreenDriver.MiddleOf(widget);
        Do(new PointerMoved(middle.X, middle.Y));
        if (CanvasView.Instance.IsWaiting) return false;
        for (var over = Input.Mouse.Over; over != null; over = over.Parent)
            if (over == widget) return widget.Exists();
        return false;
    }

    /// <summary>Whole texts come before those that only contain the words, and later ones before earlier ones.</summary>
    protected static IEnumerable<Label> Find(string text) =>
        Texts().Where(label => Words(label).Contains(text)).Reverse().OrderBy(label => Words(label) != text);

    static string Words(Label label) => label.Text.Contains('<') ? Markup().Replace(label.Text, "") : label.Text;

    /// <summary>What is written on the screen. A page hides the screens that were opened before it.</summary>
    static List<Label> Texts()
    {
        var face = UIFace.GetSingleton();
        UIViewBase[] open = [.. face.BackList.Where(face.OpenList.Contains).Select(id => face.GetCtrl(id)!.GetView()!)];
        var hidden = open.Take(Array.FindLastIndex(open, view => view.config.ShowMain == 0)).SelectMany(view => view.Node.GetAll<Label>());
        return [.. NodeTree.Lasting.GetAll<Label>().Where(label => label.Text.Length > 0 && IsShown(label)).Except(hidden)];
    }

    static bool IsShown(Component widget) => widget.Running && widget.Node.Layer != Layers.HideUI;

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Markup();
}
