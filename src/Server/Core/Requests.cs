using System.Collections;
using Google.Protobuf;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Server.Core;

/// <summary>
/// Which feature answers which request, and the gate before them all: a handler only sees players who have a role and the
/// function's level, and bodies of a sensible size without fields that the protocol doesn't know.
/// </summary>
public sealed class Requests
{
    /// <summary>In bytes: less than a frame holds, so that a record can be passed on with more around it.</summary>
    public const int LargestBody = 1000 << 10;

    const int UsualBody = 16 << 10, LongestList = 1000;

    readonly Dictionary<MsgId, Action<Call, byte[]?>> _handlers;
    readonly Gate _gate;

    internal Requests() : this([], new(NeedsRole: true, Function: null, UsualBody)) { }

    Requests(Dictionary<MsgId, Action<Call, byte[]?>> handlers, Gate gate) => (_handlers, _gate) = (handlers, gate);

    /// <summary>For requests that a client sends before its role exists.</summary>
    public Requests WithoutRole => new(_handlers, _gate with { NeedsRole = false });

    /// <summary>For requests that carry the record of a fight.</summary>
    public Requests Large => new(_handlers, _gate with { MostBytes = LargestBody });

    /// <summary>For requests that are refused below the function's level.</summary>
    public Requests From(GameFunction function) => new(_handlers, _gate with { Function = function });

    /// <summary>A request that is a header only.</summary>
    public void On(MsgId id, Action<Call> handler) => Add(id, (call, _) => handler(call));

    /// <summary>A request with a body. A body of defaults only has no bytes, so it arrives as an empty message.</summary>
    public void On<T>(MsgId id, Action<Call, T> handler) where T : IMessage<T>, new() =>
        Add(id, (call, body) => handler(call, Read<T>(body)));

    /// <summary>A request whose body depends on its sub id; <see cref="Read{T}"/> gives the message.</summary>
    public void OnBytes(MsgId id, Action<Call, byte[]?> handler) => Add(id, handler);

    public static T Read<T>(byte[]? body) where T : IMessage<T>, new()
    {
        var message = Parsers<T>.Strict.ParseFrom(body ?? []);
        RefuseLongLists(message);
        return message;
    }

    internal bool Answers(MsgId id) => _handlers.ContainsKey(id);

    internal void Answer(Call call, byte[]? body) => _handlers[call.Head.cmd_id](call, body);

    void Add(MsgId id, Action<Call, byte[]?> handler)
    {
        if (!_handlers.TryAdd(id, Guarded)) throw new InvalidOperationException($"Two features answer {id}.");

        void Guarded(Call call, byte[]? body)
        {
            Refusal.Unless(call.Player.HasRole || !_gate.NeedsRole, "請先建立角色。");
            if (_gate.Function is { } function) call.Player.Require(function);
            Refusal.Unless((body?.Length ?? 0) <= _gate.MostBytes, Frame.TooMuch);
            handler(call, body);
        }
    }

    static void RefuseLongLists(object? value)
    {
        if (value is IMessage message)
            foreach (var field in message.Descriptor.Fields.InDeclarationOrder()) RefuseLongLists(field.Accessor.GetValue(message));
        if (value is not ICollection list) return;
        Refusal.Unless(list.Count <= LongestList, Frame.TooMuch);
        foreach (object entry in list) RefuseLongLists(entry);
    }

    sealed record Gate(bool NeedsRole, GameFunction? Function, int MostBytes);

    static class Parsers<T> where T : IMessage<T>, new()
    {
        public static readonly MessageParser<T> Strict = new MessageParser<T>(() => new T()).WithDiscardUnknownFields(true);
    }
}
