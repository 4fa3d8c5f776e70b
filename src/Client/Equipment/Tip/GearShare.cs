using Google.Protobuf;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

/// <summary>Showing a piece of gear to everybody in the chat.</summary>
public static class GearShare
{
    const int LeastCopper = 2124, TooPoor = 2357, Question = 49, Shared = 2350;
    const int AsGear = 3, WorldChannel = 4;

    /// <summary>Who has neither a VIP level nor some copper may not share.</summary>
    public static void Ask(EquipData? piece)
    {
        if (piece == null) return;
        var role = Role.Instance;
        if (role.Vip == 0 && role.Cash < (ulong)JsonMgr.GetSingleton().Number(LeastCopper)) CanvasView.Instance.AddNotice(TooPoor);
        else TipCtrl.Ask(Question, () => Share(piece));
    }

    static void Share(EquipData piece)
    {
        var text = new chatText { ShareType = AsGear, ShareData = piece.ToMsg().ToByteString() };
        Client.GetSiongleton().Send(MsgId.CCMD_ROLE_CHAT, text, subId: WorldChannel, param2: (int)Role.Instance.RoleId);
        CanvasView.Instance.AddNotice(Shared);
    }
}
