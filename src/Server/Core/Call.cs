using Google.Protobuf;
using Qingshi.Protocol;

namespace Qingshi.Server.Core;

/// <summary>One request of a signed-in player. Ids of players in its numbers or body say nothing about who asks.</summary>
public sealed record Call(Player Player, MsgHead Head)
{
    public World World => Player.World;
    public int SubId => (int)Head.sub_id;
    public uint Param1 => Head.param1;
    public int Param2 => (int)Head.param2;

    public void Send(MsgId id, IMessage? body = null, int subId = 0, uint param1 = 0, int param2 = 0) =>
        Player.Send(id, body, subId, param1, param2);
}
