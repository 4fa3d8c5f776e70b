using System.Net;
using Google.Protobuf;
using Qingshi.Protocol;

namespace Qingshi.Playing;

/// <summary>
/// Another player on the server of a <see cref="PlayWorld"/>. What he does has reached the first one's screen when a call returns.
/// </summary>
public sealed class Guest
{
    public const string Password = "secret";

    readonly Action _done;
    TestClient _line = null!;

    public Guest(IPEndPoint server, string name, Action done)
    {
        PlayWorld.Finish(async () => _line = await TestClient.Enter(server, name));
        _done = done;
    }

    public uint Id => _line.Role.Uid;

    /// <summary>
    /// Sends a request and waits for its answer; a refusal fails the test. What others did before may bring the same message.
    /// </summary>
    public Frame Ask(MsgId request, MsgId answer, IMessage? body = null, int subId = 0, uint param1 = 0, int param2 = 0)
    {
        PlayWorld.Finish(_line.CatchUp);
        _line.Send(request, body, subId, param1, param2);
        var frame = Receive(answer);
        _done();
        return frame;
    }

    /// <summary>Sends a request that has no answer of its own.</summary>
    public void Send(MsgId request, IMessage? body = null, int subId = 0, uint param1 = 0, int param2 = 0)
    {
        _line.Send(request, body, subId, param1, param2);
        Ask(MsgId.CCMD_KEEP_ALIVE, MsgId.CCMD_KEEP_ALIVE);
    }

    /// <summary>The next message of this id that he was sent; those before it are passed over.</summary>
    public Frame Receive(MsgId id)
    {
        Frame? frame = null;
        do
        {
            PlayWorld.Finish(async () => frame = await _line.Next($"{id}"));
            if (frame == null) throw new PlayException($"The server closed the line before {id}.");
            // Words without a request are news.
            if (frame.Value.Head is { cmd_id: MsgId.SCMD_ERROR_RESP } or { cmd_id: MsgId.ECMD_GM_OPERATION, sub_id: not 0 }
                && frame.Value.Head is var head && head.cmd_id != id)
                throw new PlayException($"Refused before {id}: {head.sub_id} {tipsString.Parser.ParseFrom(frame.Value.Body ?? []).Tips}");
        } while (frame.Value.Head.cmd_id != id);
        return frame.Value;
    }

    public T Receive<T>(MsgId id) where T : IMessage<T>, new() => new MessageParser<T>(() => new()).ParseFrom(Receive(id).Body ?? []);

    public void Leave() => _line.Dispose();
}
