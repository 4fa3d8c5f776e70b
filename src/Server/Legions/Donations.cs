using JsonData;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Server.Legions;

/// <summary>What one member gives strengthens the heroes of all.</summary>
sealed class Donations(JsonMgr tables) : Feature, IStrengthens
{
    protected internal override void Register(Requests requests) => requests.On(MsgId.CCMD_CORPS_DONATE, Donate);

    IEnumerable<KeyValuePair<int, float>> IStrengthens.Donations(Player player) =>
        player.Legion() is { } legion ? Bonuses(tables, legion) : [];

    public static Msg.PropertyList Describe(World world, Legion legion) => new()
    {
        List = { Bonuses(world.Tables, legion).Select(bonus => new Msg.DonateProperty { Attr = (uint)bonus.Key, Num = bonus.Value }) },
    };

    /// <summary>Adds points that are paid for, and gives the donor's merit.</summary>
    public static int Add(World world, Legion legion, Member donor, Donate kind, Means paid, int points)
    {
        int reached = legion.Donations.GetValueOrDefault(kind.ID), merit = world.Tables.DonationMerit(reached, points);
        legion.Donations[kind.ID] = reached + points;
        var (line, means) = paid switch
        {
            Means.Copper => (LegionLogKind.CopperGiven, "銅錢"),
            Means.Gold => (LegionLogKind.GoldGiven, "金錠"),
            _ => (LegionLogKind.ContributionGiven, "貢獻"),
        };
        world.Log(legion, line, $"{world.NameOf(donor)}捐出{means}，{kind.name}的進度增加{points}%。");
        world.Credit(legion, donor, merit);
        world.Tell(legion, MsgId.SCMD_CORPS_DONATE, Describe(world, legion));
        foreach (var player in world.PlayersOf(legion)) Strength.Refresh(player, byOthers: player.Id != donor.Id);
        return merit;
    }

    static IEnumerable<KeyValuePair<int, float>> Bonuses(JsonMgr tables, Legion legion) =>
        from kind in tables.GetDonateArray()
        where legion.Donations.ContainsKey(kind.ID)
        select KeyValuePair.Create(kind.attribute, kind.max * (legion.Donations[kind.ID] / (float)LegionRules.FullDonation));

    void Donate(Call call)
    {
        var ((legion, me), pay, points) = (call.AsMember(), (Means)call.Param1, call.Param2);
        var kind = tables.GetDonateByAttr(call.SubId) ?? throw new Refusal("沒有這項捐獻。");
        int reached = legion.Donations.GetValueOrDefault(kind.ID), left = LegionRules.FullDonation - reached;
        Refusal.Unless(legion.Level >= kind.limit, kind.LegionTooLow());
        Refusal.Unless(Enum.IsDefined(pay), "只能捐銅錢、貢獻或金錠。");
        Refusal.Unless(left > 0, "捐獻已滿");
        Refusal.Unless(points > 0 && points <= left, $"這一項還能捐1到{left}點。");
        int price = tables.DonationPrice(pay, reached, points);
        call.Player.Take((int)pay, price);
        if (pay == Means.Gold) legion.Gold += price;

        int merit = Add(call.World, legion, me, kind, pay, points);
        call.Player.Give(ItemID.Contribution, merit);
        call.Send(MsgId.SCMD_CORPS_MEMBER_INFO, call.World.Describe(me), subId: (int)MsgId.CCMD_CORPS_DONATE, param2: merit);
        call.Player.Did(DeedKind.Donated);
    }
}
