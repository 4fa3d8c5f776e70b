using Qingshi.Protocol;
using Qingshi.Server.Core;

namespace Qingshi.Server.Social;

/// <summary>Whoever buys gold treats everybody: for a while, each player may open his red envelope once.</summary>
sealed class Envelopes : Feature
{
    const int Seconds = 9231, LeastGold = 9232, MostGold = 9233;

    sealed record Envelope(RedEnvolope Face, HashSet<uint> OpenedBy);

    [Kept("envelopes")]
    sealed class State
    {
        public List<Envelope> Offered { get; } = [];
    }

    protected internal override void Register(Requests requests) => requests.On<RedEnvolope>(MsgId.CCMD_RED_ENVELOPE_OPEN, Open);

    protected internal override void AfterRecord(Player player)
    {
        foreach (var envelope in Live(player.World).Where(envelope => !envelope.OpenedBy.Contains(player.Id)))
            player.Send(MsgId.SCMD_RED_ENVELOPE_SEND, envelope.Face);
    }

    protected internal override void OnDeed(Player player, Deed deed)
    {
        if (deed.Kind != DeedKind.Recharged) return;
        var world = player.World;
        var face = new RedEnvolope
        {
            Uid = world.NextId(), Payid = (int)deed.Subject, Name = player.Name, Time = world.Time + (long)world.Tables.Number(Seconds),
        };
        Live(world).Add(new(face, []));
        world.Broadcast(MsgId.SCMD_RED_ENVELOPE_SEND, face);
    }

    static void Open(Call call, RedEnvolope wish)
    {
        var (player, world) = (call.Player, call.World);
        var envelope = Live(world).Find(offered => offered.Face.Uid == wish.Uid) ?? throw new Refusal("來晚了，這個紅包已經過期。");
        Refusal.Unless(envelope.OpenedBy.Add(player.Id), "這個紅包已經領過了。");
        int gold = world.Random.Next((int)world.Tables.Number(LeastGold), (int)world.Tables.Number(MostGold) + 1);
        player.Give(ItemID.LockedGold, gold);
        call.Send(MsgId.SCMD_RED_ENVOLOPE_GOT, envelope.Face, gold);
    }

    static List<Envelope> Live(World world)
    {
        var offered = world.Part<State>().Offered;
        offered.RemoveAll(envelope => envelope.Face.Time <= world.Time);
        return offered;
    }
}
