using Google.Protobuf;
using Qingshi.Protocol;

namespace Qingshi.Client.Core;

/// <summary>
/// What the player says, writes and gives: if it were lost with the line, he wouldn't notice. Each request is kept until the server has
/// dealt with it and goes again on a new line; by its number the server knows it, and does it once.
/// </summary>
public sealed class NumberedRequests : ModuleBase<NumberedRequests>
{
    readonly List<(uint Number, numberedMsg Request)> _underWay = [];

    /// <summary>The server has said so on the present line, and has been told all that is under way.</summary>
    bool _isReady;

    /// <summary>This server knows numbers. Another one gets each request plainly, and never twice.</summary>
    public bool AreKnown { get; private set; }

    /// <summary>The server has done or refused the request of this number.</summary>
    public event Action<uint>? DealtWith;

    /// <param name="again">The number that it had before, if it may have arrived already.</param>
    /// <returns>Its number; 0 when nobody will tell what became of it.</returns>
    public uint Ask(MsgId id, IMessage? body = null, int subId = 0, uint param1 = 0, int param2 = 0, uint again = 0)
    {
        if (!AreKnown)
        {
            if (body == null) Send(id, subId, param1, param2);
            else Send(id, body, subId, param1, param2);
            return 0;
        }
        uint number = again != 0 ? again : (uint)Random.Shared.NextInt64(1, uint.MaxValue);
        var request = new numberedMsg
        {
            CmdId = (uint)id, SubId = (uint)subId, Param1 = param1, Param2 = (uint)param2, Body = body?.ToByteString() ?? ByteString.Empty,
        };
        _underWay.Add((number, request));
        // Before a new line is ready they wait for it together, and keep their order.
        if (_isReady && Client.GetSiongleton().IsLogin) Send(MsgId.CCMD_NUMBERED, request, param1: number);
        return number;
    }

    public bool IsUnderWay(uint number) => _underWay.Exists(asked => asked.Number == number);

    protected override void Register() => RegistEvent(MsgId.SCMD_NUMBERED, OnNumbered);

    protected override void SignedIn() => _isReady = false;

    protected override void SignedOut()
    {
        _underWay.Clear();
        _isReady = AreKnown = false;
    }

    void OnNumbered(ServerMsgObj msg)
    {
        if (msg.param1 == 0)
        {
            _isReady = AreKnown = true;
            foreach (var (number, request) in _underWay) Send(MsgId.CCMD_NUMBERED, request, param1: number);
            return;
        }
        _underWay.RemoveAll(asked => asked.Number == msg.param1);
        DealtWith?.Invoke(msg.param1);
    }
}
