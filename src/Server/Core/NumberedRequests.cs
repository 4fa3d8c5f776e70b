using Qingshi.Protocol;

namespace Qingshi.Server.Core;

/// <summary>
/// Requests that a client sends again on a new line, for it can't know whether they arrived on the old one. Each is done once, and its
/// number comes back when it needn't be sent any more, with a sub id if it was refused. One that names its price is done for no more.
/// </summary>
sealed class NumberedRequests : Feature
{
    /// <summary>More than a player asks before his client hears of the first.</summary>
    const int Remembered = 100;

    const int Refused = 1;

    [Kept("numbered")]
    sealed class State
    {
        /// <summary>Of those that were done last, the oldest first.</summary>
        public List<uint> Done { get; } = [];
    }

    /// <summary>The request that is being done, and who pays for it.</summary>
    (Player Payer, numberedMsg Request)? _inHand;

    /// <summary>Each request inside passes the gate of its own size.</summary>
    protected internal override void Register(Requests requests) => requests.Large.On<numberedMsg>(MsgId.CCMD_NUMBERED, Do);

    /// <summary>Without a number: the client may send again what it is unsure of.</summary>
    protected internal override void AfterRecord(Player player) => player.Send(MsgId.SCMD_NUMBERED);

    /// <summary>Whether the request that is being done for him came with a number. Another game than this one sends none.</summary>
    public bool IsNumbered(Player player) => _inHand?.Payer == player;

    /// <summary>Refuses when somebody else has moved the price while the player was reading it.</summary>
    public void Confirm(Player player, int item, long price)
    {
        if (_inHand is not var (payer, request) || payer != player) return;
        if (request.PriceItem != item || request.Price >= (ulong)price) return;
        string money = player.World.Tables.GetItemConfigByID(item)!.name;
        throw new Refusal($"有人搶先一步，價錢剛變了，現在要 {price:N0} {money}。請再確認一次。");
    }

    void Do(Call call, numberedMsg request)
    {
        var (player, number, done) = (call.Player, call.Param1, call.Player.Part<State>().Done);
        var head = new MsgHead((MsgId)request.CmdId, request.SubId, request.Param1, request.Param2, (uint)request.Body.Length);
        Refusal.Unless(head.cmd_id != MsgId.CCMD_NUMBERED, Frame.TooMuch);
        if (!done.Contains(number))
        {
            done.Add(number);
            done.RemoveRange(0, Math.Max(0, done.Count - Remembered));
            // It is kept together with its number. Refused, it takes that back as well.
            _inHand = (player, request);
            call.World.Answer(player, new(head, request.Body.IsEmpty ? null : request.Body.ToByteArray()));
            _inHand = null;
        }
        player.Send(MsgId.SCMD_NUMBERED, subId: player.Part<State>().Done.Contains(number) ? 0 : Refused, param1: number);
    }
}
