using Google.Protobuf;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>All that the server said between a request and the next one.</summary>
sealed class Answer(List<Frame> frames)
{
    public IEnumerable<Frame> this[MsgId id] => frames.Where(frame => frame.Head.cmd_id == id);

    /// <summary>Null when the request was granted. Words without a request are news.</summary>
    public string? Refusal =>
        this[MsgId.ECMD_GM_OPERATION].Where(frame => frame.Head.sub_id != 0).Select(frame => frame.Read<tipsString>().Tips)
            .Concat(this[MsgId.SCMD_ERROR_RESP].Select(frame => $"{(ErrorConst)frame.Head.sub_id}")).FirstOrDefault();

    public MsgHead Head(MsgId id) => this[id].Last().Head;

    public T Body<T>(MsgId id) where T : IMessage<T>, new() => this[id].Last().Read<T>();
}

/// <summary>The server turned down what the player had every reason to expect.</summary>
sealed class RefusedException(string message) : Exception(message);

static class Frames
{
    public static T Read<T>(this Frame frame) where T : IMessage<T>, new()
    {
        var message = new T();
        message.MergeFrom(frame.Body ?? []);
        return message;
    }
}
