using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Legions;

/// <summary>Once a day a member honours the leader, and the leader collects what that brought him.</summary>
sealed class Worship(JsonMgr tables) : Feature
{
    const int LeadersShare = 9253;
    const string Bowing = "legion.worship", Collecting = "legion.tribute";

    protected internal override void Register(Requests requests)
    {
        requests.On(MsgId.CCMD_CORPS_WORSHIPSTATE, SendState);
        requests.On(MsgId.CCMD_CORPS_WORSHIP, Perform);
    }

    protected internal override void NewDay(Player player, DateOnly last, DateOnly day)
    {
        if (player.IsOnline && player.Legion() is { } legion) Show(player, legion);
    }

    public static void Honour(World world, Legion legion, Member member, WorshipKind kind)
    {
        int merit = world.Tables.WorshipReward(kind);
        legion.Worships++;
        legion.Tribute += (int)MathF.Round(merit * world.Tables.Number(LeadersShare));
        string how = kind switch { WorshipKind.Copper => "焚香", WorshipKind.Gold => "設宴", _ => "躬身" };
        world.Log(legion, LegionLogKind.Worship, $"{world.NameOf(member)}{how}膜拜了軍團長。");
        world.Credit(legion, member, merit);
        if (world.Find(legion.Leader.Id) is { } leader) Show(leader, legion);
    }

    /// <summary>The leader goes. What the members have brought him until then is his.</summary>
    public static void Conclude(World world, Legion legion)
    {
        if (legion.Tribute > 0)
            world.Find(legion.Leader.Id)?.MailUnfetched("膜拜贈禮", "你卸下了軍團長之職", [((int)ItemID.Contribution, legion.Tribute)]);
        (legion.Worships, legion.Tribute) = (0, 0);
    }

    static void SendState(Call call) => Show(call.Player, call.AsMember().Legion, MsgId.SCMD_CORPS_WORSHIPSTATE);

    /// <summary>Unasked it comes as news: a client may open its page for an answer.</summary>
    public static void Show(Player player, Legion legion, MsgId id = MsgId.SCMD_CORPS_WORSHIP_NEWS)
    {
        var me = legion.Find(player.Id)!;
        var state = new Msg.WorshipState { Uid = me.Id, Job = (uint)me.Office, Worship = player.HasDoneToday(Bowing) ? 1u : 0 };
        if (me == legion.Leader)
        {
            (state.Worship, state.Amount) = ((uint)legion.Worships, (uint)legion.Tribute);
            if (player.HasDoneToday(Collecting)) state.WorshipTime = player.World.Midnight(player.World.Day.AddDays(1));
        }
        player.Send(id, state);
    }

    void Perform(Call call)
    {
        var kind = (WorshipKind)call.SubId;
        Refusal.Unless(Enum.IsDefined(kind), "沒有這種膜拜。");
        if (kind == WorshipKind.Collect) Collect(call);
        else Bow(call, kind);
        // A leader can't worship; receiving it is his part in the rite.
        call.Player.Did(DeedKind.Worshipped);
    }

    void Bow(Call call, WorshipKind kind)
    {
        var (player, (legion, me)) = (call.Player, call.AsMember());
        Refusal.Unless(me != legion.Leader, "軍團長不必膜拜自己。");
        Refusal.Unless(player.FirstToday(Bowing), "今天已經膜拜過了。");
        var (pay, price) = tables.WorshipPrice(kind);
        player.Take((int)pay, price);
        Honour(call.World, legion, me, kind);
        call.Send(MsgId.SCMD_CORPS_MEMBER_INFO, call.World.Describe(me), subId: (int)MsgId.CCMD_CORPS_WORSHIP);
        player.Reward([((int)ItemID.Contribution, tables.WorshipReward(kind))]);
        Show(player, legion);
    }

    static void Collect(Call call)
    {
        var legion = call.AsLeader();
        Refusal.Unless(call.Player.FirstToday(Collecting), LegionRules.CollectedToday);
        Refusal.Unless(legion.Tribute > 0, LegionRules.NobodyWorshipped);
        call.Player.Reward([((int)ItemID.Contribution, legion.Tribute)]);
        (legion.Worships, legion.Tribute) = (0, 0);
        Show(call.Player, legion);
    }
}
