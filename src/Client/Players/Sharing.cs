using Google.Protobuf;
using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Players;

/// <summary>Shows something of the player's to everybody in the chat, after asking him.</summary>
public static class Sharing
{
    const int LeastCopper = 2124, Shared = 2350;

    /// <summary>Who has neither a VIP level nor some copper may not share.</summary>
    public static void Ask(int question, int shareType, ByteString data, string content = "")
    {
        bool isPoor = Holdings.Of(ItemID.Cash) < JsonMgr.GetSingleton().Number(LeastCopper);
        if (Role.Instance.Vip == 0 && isPoor) CanvasView.Instance.AddNotice(ErrorConst.銅錢不足以分享);
        else TipCtrl.Ask(question, () => Share(new() { ShareType = shareType, ShareData = data, Content = content }));
    }

    static void Share(chatText text)
    {
        NumberedRequests.GetSiongleton().Ask(MsgId.CCMD_ROLE_CHAT, text, (int)ChatType.World, param2: (int)Role.Instance.RoleId);
        CanvasView.Instance.AddNotice(Shared);
    }
}
