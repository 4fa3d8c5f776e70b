using JsonData;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Players;

/// <summary>The frames round a lord's portrait, and the deeds that earn them.</summary>
sealed class Frames(JsonMgr tables) : Feature
{
    readonly ILookup<DeedKind, RoleCase> _earnedBy =
        tables.GetRoleCaseArray().Where(frame => frame.deed != "").ToLookup(frame => Enum.Parse<DeedKind>(frame.deed));

    /// <summary>In the message, "lock" is true for a frame that the player has.</summary>
    public static bool Owns(Msg.RoleMsg role, int id) => role.Ffs.Any(frame => frame.Id == id && frame.Lock);

    public static void Give(Msg.RoleMsg role, int id) => role.Ffs.Add(new Msg.faceFrame { Id = (uint)id, Lock = true });

    protected internal override void Complete(Player player, Msg.RoleMsg record)
    {
        var others = tables.GetRoleCaseArray().Where(frame => !Owns(record, frame.ID)).ToArray();
        record.Ffs.AddRange(others.Select(frame => new Msg.faceFrame { Id = (uint)frame.ID }));
    }

    protected internal override void OnDeed(Player player, Deed deed)
    {
        var earned = _earnedBy[deed.Kind].Where(frame => Reaches(deed, frame.goal) && !Owns(player.Role, frame.ID)).ToArray();
        foreach (var frame in earned)
        {
            Give(player.Role, frame.ID);
            player.Mail(MailKind.Notice, "新的相框", $"{frame.source}，特贈「{frame.name}」。點左上角的頭像，便可換上。", sender: Senders.Ceremonies);
        }
        if (earned.Length > 0) player.SendRecord();
    }

    static bool Reaches(Deed deed, int goal) => deed.Kind == DeedKind.ArenaRankReached ? deed.Subject <= goal : deed.Subject >= goal;
}
