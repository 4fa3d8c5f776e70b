using Google.Protobuf;
using Qingshi.Protocol;

namespace Qingshi.Client.Core;

/// <summary>
/// What the player says, writes and gives, and how his fights end: if it were lost with the line, he wouldn't notice, or couldn't do it
/// again. Each request is kept until the server has dealt with it and goes again on a new line; by its number the server knows it, and
/// does it once.
/// </summary>
public sealed class NumberedRequests : ModuleBase<NumberedRequests>
{
    readonly List<(uint Number, numberedMsg Request)> _underWay = [];

    /// <summary>This server knows numbers. Another one gets each request plainly, and never twice.</summary>
    public bool AreKnown { get; private set; }

    /// <summary>The server has done the request of this number, or has refused it.</summary>
    public event Action<uint, bool>? DealtWith;

    /// <param name="again">The number that it had before, if it may have arrived already.</param>
    /// <param name="price">What the player has read that it costs, where others can move the price: it is refused for more.</param>
    /// <returns>Its number; 0 when nobody will tell what became of it.</returns>
    public uint Ask(MsgId id, IMessage? body = null, int subId = 0, uint param1 = 0, int param2 = 0, uint again = 0,
        bool openWait = false, (int Item, long Amount) price = default)
    {
        if (!AreKnown)
        {
            if (body == null) Send(id, subId, param1, param2, openWait);
            else Send(id, body, subId, param1, param2, openWait);
            return 0;
        }
        uint number = again != 0 ? again : (uint)Random.Shared.NextInt64(1, uint.MaxValue);
        var request = new numberedMsg
        {
            CmdId = (uint)id, SubId = (uint)subId, Param1 = param1, Param2 = (uint)param2, Body = body?.ToByteString() ?? ByteString.Empty,
            PriceItem = (uint)price.Item, Price = (ulong)price.Amount,
        };
        _underWay.Add((number, request));
        // Without a line they wait together for the next, and keep their order.
        if (Client.GetSiongleton().IsLogin) Send(MsgId.CCMD_NUMBERED, request, param1: number, openWait: openWait);
        return number;
    }

    public bool IsUnderWay(uint number) => _underWay.Exists(asked => asked.Number == number);

    protected override void Register() => RegistEvent(MsgId.SCMD_NUMBERED, OnNumbered);

    /// <summary>Before all that has waited for the line: who asks for opponents, say, has left the fight that he hasn't reported.</summary>
    protected override void SignedIn()
    {
        foreach (var (number, request) in _underWay)
            Client.GetSiongleton().Send(MsgId.CCMD_NUMBERED, request, param1: number, useCache: false);
    }

    protected override void SignedOut()
    {
        _underWay.Clear();
        AreKnown = false;
    }

    void OnNumbered(ServerMsgObj msg)
    {
        if (msg.param1 == 0)
        {
            AreKnown = true;
            return;
        }
        _underWay.RemoveAll(asked => asked.Number == msg.param1);
        DealtWith?.Invoke(msg.param1, msg.SubId == 0);
    }
}
