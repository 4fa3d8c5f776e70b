namespace Qingshi.Tables;

/// <summary>What is told of a deed that everybody should hear of.</summary>
public sealed class Tidings
{
    public int ID;
    /// <summary>The name of the kind of deed.</summary>
    public string deed = "";
    /// <summary>Scrolls across every screen. {0} is the player, {1} the hero or city.</summary>
    public string notice = "";
    /// <summary>How often in a hundred a rival says one of the <see cref="remarks"/>.</summary>
    public int chance;
    public string[] remarks = [];
}
