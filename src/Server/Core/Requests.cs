using Google.Protobuf;
using Qingshi.Protocol;

namespace Qingshi.Server.Core;

/// <summary>Which feature answers which request.</summary>
public sealed class Requests
{
    readonly Dictionary<MsgId, Action<Call, byte[]?>> _handlers = [];

    /// <summary>A request that is a header only.</summary>
    public void On(MsgId id, Action<Call> handler) => _handlers.Add(id, (call, _) => handler(call));

    /// <summary>A request with a body. A body of defaults only has no bytes, so it arrives as an empty message.</summary>
    public void On<T>(MsgId id, Action<Call, T> handler) where T : IMessage<T>, new()
    {
        var parser = new MessageParser<T>(() => new T());
        _handlers.Add(id, (call, body) => handler(call, parser.ParseFrom(body ?? [])));
    }

    internal IEnumerable<MsgId> Ids => _handlers.Keys;

    internal bool Answer(Call call, byte[]? body)
    {
        if (!_handlers.TryGetValue(call.Head.cmd_id, out var handler)) return false;
        handler(call, body);
        return true;
    }
}
