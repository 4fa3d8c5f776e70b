using Qingshi.Server.Core;

namespace Qingshi.Server.Items;

/// <summary>A full bag must not cost a player his victory: what finds no room waits in his mail.</summary>
static class Surplus
{
    /// <returns>How many of them fit.</returns>
    public static int Mail(Player player, int itemId, long count, int room)
    {
        if (count <= room) return (int)count;
        string name = player.World.Tables.GetItemConfigByID(itemId)!.name;
        player.Mail(MailKind.Award, "背包已滿", $"你的背包放不下{name}，驛站先替你收著。騰出空位後再來領取吧。", [(itemId, count - room)]);
        player.Tell($"背包已滿，{name}已寄到郵件。");
        return room;
    }
}
