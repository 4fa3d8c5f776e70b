using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

/// <summary>The module of a feature that strengthens all heroes of the player, as on the server.</summary>
interface IStrengthens
{
    /// <summary>The legion's donations by attribute.</summary>
    IEnumerable<KeyValuePair<int, float>> Donations => [];

    /// <summary>The heroes keep it until <see cref="HeroMgr.ClearPeacockattr"/>.</summary>
    AttrMap Consorts => [];
}
