using Qingshi.Client.Core;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;

namespace Qingshi.Client.Tests.Mischief;

/// <summary>What can be read, chosen and clicked on the page in front, the windows over it and the bar.</summary>
sealed class Sight
{
    /// <summary>By its place on the screen: lists deal their items out to other cells each time.</summary>
    readonly Dictionary<string, string> _seen = [];

    public Sight()
    {
        var face = UIFace.GetSingleton();
        var front = face.BackList.SkipWhile(screen => (int)screen != face.Page?.config.ID).Append(UIID.Navicat).ToHashSet();
        foreach (var part in NodeTree.Lasting.GetAll<Component>())
        {
            if (!part.Running || part.Node.Layer == Layers.HideUI || StateOf(part) is not { } state || !IsInFront(part.Node)) continue;
            string place = $"{part.GetType().Name} {part.Node.Path} at {ScreenDriver.MiddleOf(part.Node):0}";
            _seen[place] = _seen.GetValueOrDefault(place) + state;
        }

        bool IsInFront(Node node) => node.GetAbove<UIViewBase>() is { } view
            ? front.Contains((UIID)view.config.ID)
            : front.Contains(UIID.Main) && node.GetAbove<CitySigns>() != null;
    }

    /// <summary>What looks otherwise now, by its place.</summary>
    public Dictionary<string, string> Changes(Sight now) =>
        _seen.Keys.Union(now._seen.Keys).Where(place => _seen.GetValueOrDefault(place) != now._seen.GetValueOrDefault(place))
            .ToDictionary(place => place, place => $"\"{_seen.GetValueOrDefault(place)}\" -> \"{now._seen.GetValueOrDefault(place)}\"");

    static string? StateOf(Component part) => part switch
    {
        Label { Text.Length: > 0 } label => label.Text,
        InputField field => field.Text,
        Toggle toggle => $"{(toggle.On ? "on" : "off")} {toggle.Usable}",
        Control control => $"{control.Usable}",
        ScrollView { Content: { } list } => $"{list.Box.Position:0.00}",
        Picture { Sprite: { } sprite } picture => $"{sprite.Name} {picture.Share}",
        _ => null,
    };
}
