using Qingshi.Protocol;

namespace Qingshi.Client.Core;

/// <summary>A received message. A frame without body has none, not an empty one.</summary>
public readonly record struct ServerMsgObj(MsgId MsgId, uint SubId, uint param1, uint param2, byte[]? body)
{
    public ServerMsgObj(Frame frame) : this(frame.Head.cmd_id, frame.Head.sub_id, frame.Head.param1, frame.Head.param2, frame.Body) { }
}

/// <summary>A frame ready to send, and the module whose answer the player waits for; 0 for none.</summary>
public readonly record struct ClientMsgObj(byte[] Data, int ModuleId, MsgId MsgID);
