using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>Lets Enter click the button on its node, as long as the pointer could: not through a window that lies over it.</summary>
public sealed class Shortcut : Component
{
    /// <summary>The space bar does, too.</summary>
    public bool Space { get; set; }

    protected override void Enabled() => Input.KeyDown += Hear;

    protected override void Disabled() => Input.KeyDown -= Hear;

    void Hear(KeyPressed press)
    {
        if (press.Repeated || press.Key != Key.Enter && !(Space && press.Key == Key.Space)) return;
        if (HitTester.Reaches(Node)) Node.Get<Button>()?.Click();
    }
}
