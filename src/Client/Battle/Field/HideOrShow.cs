using Qingshi.Art.Figures;

namespace Qingshi.Client.Battle;

/// <summary>On a figure: shows one of its children, such as a prop of a great skill, only while it plays a certain movement.</summary>
public sealed class HideOrShow : Component
{
    Node? _child;

    public string AnimaStateName { get; init; } = "Skill2";

    /// <summary>Of several children with this name the last is meant. It may come later than the figure.</summary>
    public string HideObjName { get; init; } = "Cylinder001";

    protected override void Frame()
    {
        if (!_child.Exists()) _child = Node.Children.LastOrDefault(child => child.Name == HideObjName);
        if (Node.Get<FigureModel>() is { } figure) _child?.Active = figure.Actor.Playing == AnimaStateName;
    }
}
