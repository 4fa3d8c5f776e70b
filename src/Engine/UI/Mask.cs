using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>Shows the children only within the node's rectangle, or within the shape of the visual that stands on the same node.</summary>
public sealed class Mask : Component
{
    /// <summary>Cut by the opacity of the node's own visual, pixel by pixel.</summary>
    public bool ByPicture { get; set; }

    /// <summary>Whether the visual that gives the shape is drawn, too.</summary>
    public bool ShowsPicture { get; set; } = true;
}
