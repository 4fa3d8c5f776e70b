using Qingshi.Client.Players;
using Qingshi.Protocol;

namespace Qingshi.Client.Social;

/// <summary>The ways to another player.</summary>
public static class PlayerCards
{
    /// <summary>Opens the popup with all that can be done with him.</summary>
    public static void Offer(ChatData card) =>
        CheckPlayerInfoCtrl.Open(card.UserId, CheckPlayerInfoType.Friend, card);

    /// <summary>Asks for his power and line-up; the answer opens the card.</summary>
    public static void Ask(uint roleId) => Client.GetSiongleton().Send(MsgId.CCMD_INFO_DETAIL, param1: roleId, openWait: true);

    public static void Befriend(uint roleId) => Client.GetSiongleton().Send(MsgId.CCMD_ROLE_FRIEND, subId: (int)roleId);

    public static string Presence(ChatData card) => card.isOnLine ? "線上" : "離線";

    public static string Legion(string name) => name == "" ? "未加入軍團" : name;
}
