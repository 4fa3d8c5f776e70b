using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>
/// Marks what lies over its neighbours or runs out of its mask on purpose: a menu that drops down, a flying number, a marker
/// on a map, a running line. The <see cref="LayoutCheck"/> doesn't hold the places of this node and those below against them.
/// </summary>
public sealed class Floating : Component;
