using Qingshi.Server.Equipment;
using Qingshi.Server.Heroes;
using Qingshi.Server.Items;
using Qingshi.Server.Players;

namespace Qingshi.Server.Core;

static class Features
{
    /// <summary>
    /// Every feature of the game. The order is the order of their messages at sign-in. The bag stays last: it takes the
    /// goods that nobody else holds.
    /// </summary>
    public static Feature[] All(ServerOptions options) =>
    [
        new Roles(),
        new Recovery(),
        .. options.GmCommands ? (Feature[])[new GmCommands()] : [],
        new Armoury(options.Tables),
        new Smith(),
        new Forge(),
        new Gems(),
        new Totems(options.Tables),
        new Divination(),
        new Tallies(),
        new Nurture(),
        new Barracks(options.Tables),
        new Training(),
        new Officers(),
        new Bonds(),
        new Lieutenants(),
        new Recruiting(),
        new Usage(),
        new Bag(),
    ];
}
