namespace Qingshi.Client.Players;

/// <summary>A screen of the player's own legion: it closes when he is out of that.</summary>
interface IForMembers
{
    /// <summary>False while it shows something else.</summary>
    bool ShowsLegion => true;
}
