using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Players;

static class Levels
{
    public static int Highest(JsonMgr tables) => (int)tables.Number(HeroRules.LevelLimit);

    /// <summary>Turns full experience into levels. Each new level gives stamina; the client learns of it by the whole record.</summary>
    public static void Raise(Player player)
    {
        var (role, tables) = (player.Role, player.World.Tables);
        int before = role.Level;
        while (role.Level < Highest(tables) && tables.GetExpByID(role.Level) is { } level && role.Exp >= level.NeedRole)
        {
            role.Exp -= level.NeedRole;
            role.Level++;
            player.Give(ItemID.Power, level.GivePower);
        }
        if (role.Level == before) return;
        player.SendRecord();
        player.Did(DeedKind.LevelReached, role.Level);
    }

    public static void RaiseVip(Player player)
    {
        int reached = player.World.Tables.GetVipArray().Where(vip => vip.exp <= player.Role.VipExp).Max(vip => (int?)vip.level) ?? 0;
        if (reached <= player.Role.Viplevel) return;
        player.Role.Viplevel = reached;
        player.SendRecord();
        player.Did(DeedKind.VipReached, reached);
    }
}
