using System.Numerics;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;

namespace Qingshi.Client.Tests.Mischief;

/// <summary>A pixel, and what takes a click there.</summary>
/// <param name="Row">All words of the list's row, if it stands in one.</param>
sealed record Place(string Path, string Words, string Row, bool IsButton)
{
    const int ToView = 3;

    public Vector2 Pixel { get; private init; }

    public bool IsEmpty => Path == "";

    public string Name => Words.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var first, ..] ? first : Path.Split('/')[^1];

    public bool IsInList => Row != "";

    /// <summary>The beginning of its path, to the view's name.</summary>
    public string Screen => string.Join('/', Path.Split('/').Take(ToView));

    /// <summary>The rows of a list do the same; buttons without words differ by their names.</summary>
    public string Kind => IsInList || Words != "" ? Part + WithoutNumbers(Words) : Path;

    /// <summary>The part of the layout, whatever it shows.</summary>
    public string Part => WithoutNumbers(Path);

    /// <summary>Whether it is still there.</summary>
    public bool Stands => At(Pixel).Part == Part;

    /// <summary>Looks without the mouse, which stays where he is about to click again.</summary>
    public static Place At(Vector2 pixel)
    {
        var target = HitTester.Front(Display.ToUnits(pixel));
        while (target != null && !TakesClicks(target)) target = target.Parent;
        bool isInList = target?.GetAbove<ScrollView>() != null && target.Get<Toggle>() == null;
        string row = isInList ? WordsOn(target!.Parent) : "";
        return new(target?.Path ?? "", WordsOn(target), row, target?.Get<Button>() != null) { Pixel = pixel };
    }

    /// <summary>Each that the mouse reaches.</summary>
    public static Place[] All()
    {
        var targets = NodeTree.Lasting.GetAll<Component>().Where(part => part is IPointerTarget && part.Running).Select(part => part.Node);
        return
        [
            .. from node in targets.Distinct().Where(node => node.Layer != Layers.HideUI && TakesClicks(node)).ToArray()
               let place = At(ScreenDriver.MiddleOf(node))
               where place.Path == node.Path
               select place,
        ];
    }

    static bool TakesClicks(Node node) =>
        node.Components.Any(part => part is IPointerTarget target && part.Running && target.Takes.HasFlag(Takes.Click));

    static string WordsOn(Node? node) =>
        string.Join(' ', node?.GetAll<Label>().Where(label => label.Running).Select(label => label.Text) ?? []);

    static string WithoutNumbers(string text) => string.Concat(text.Where(letter => !char.IsDigit(letter)));
}
