using JsonData;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Payments;

/// <summary>Gold and cards. This server takes no money: it credits test payments, when it was told to, from its own machine.</summary>
sealed class Recharge(ServerOptions options) : Feature
{
    const int ForEver = -1;
    const string NoPayments = "這個伺服器不接受付款。";

    [Kept("recharge")]
    sealed class State
    {
        public HashSet<string> Orders { get; set; } = [];
        public Dictionary<ChargeType, Card> Cards { get; set; } = [];
    }

    /// <summary>Its last day and that of its last award, by their numbers.</summary>
    sealed record Card(int LastDay, int ClaimedOn = 0);

    protected internal override void Register(Requests requests)
    {
        requests.On<Msg.iosReceipt>(MsgId.CCMD_IOS_VERIFY_RECEIPT, Pay);
        requests.On(MsgId.CCMD_PAY_ORDER, SignOrder);
        requests.On(MsgId.CCMD_RECHARGE_GETAWARD, ClaimAward);
    }

    /// <summary>Each day of a card is paid for, also one on which its owner stays away.</summary>
    protected internal override void NewDay(Player player, DateOnly last, DateOnly day)
    {
        foreach (var (kind, card) in player.Part<State>().Cards)
        {
            int unclaimed = Math.Min(card.LastDay, day.DayNumber - 1) - Math.Max(card.ClaimedOn, last.DayNumber - 1);
            var product = options.Tables.GetChargeByID((int)kind)!;
            if (unclaimed > 0)
                player.MailUnfetched(product.name, "新的一天開始了", product.award.Select(gift => (gift.item, gift.num * unclaimed)));
        }
    }

    protected internal override void Complete(Player player, Msg.RoleMsg record)
    {
        (record.VipMonthNum, record.VipMonthTm) = (DaysLeft(player, ChargeType.monthcard), Mark(ChargeType.monthcard));
        (record.VipYearNum, record.VipYearTm) = (DaysLeft(player, ChargeType.yearcard), Mark(ChargeType.yearcard));
        (record.VipUnlimitNum, record.VipUnlimitTm) = (DaysLeft(player, ChargeType.lifelongcard), Mark(ChargeType.lifelongcard));

        int Mark(ChargeType card) => IsClaimed(player, card) ? 1 : 0;
    }

    /// <summary>There is no payment service for which it could be signed.</summary>
    static void SignOrder(Call call) => throw new Refusal(NoPayments);

    void Pay(Call call, Msg.iosReceipt handed)
    {
        var player = call.Player;
        Refusal.Unless(options.TestPayments && player.Connection is { IsLocal: true }, NoPayments);
        var receipt = TestReceipt.Read(handed.ReceiptData);
        var product = Array.Find(options.Tables.GetChargeArray(), row => row.shopid == receipt?.Product);
        Refusal.Unless(product != null && receipt!.Player == player.Id, "這張收據對不上，沒有入帳。");
        Refusal.Unless(player.Part<State>().Orders.Add($"{receipt!.Order}"), "這筆付款已經入帳了。");

        if (product!.days != 0) Extend(player, product);
        player.Give(ItemID.VIPExp, product.exp);
        List<(int, int)> gifts = [((int)ItemID.Gold, product.golds)];
        if (!player.Role.Recharge)
        {
            player.Role.Recharge = true;
            gifts.AddRange(options.Tables.GetFirst(ShopRules.FirstOffer)!.award.Select(gift => (gift.item, gift.num)));
            call.Send(MsgId.SCMD_FIRST_RECHARGE);
        }
        player.Did(DeedKind.Recharged, product.id, product.golds);
        player.SendRecord(MsgId.SCMD_GM_UPDATE_ROLE_BASE);
        player.Reward(gifts);
    }

    static void Extend(Player player, Charge product)
    {
        var (kind, cards) = ((ChargeType)product.id, player.Part<State>().Cards);
        int left = DaysLeft(player, kind);
        Refusal.Unless(left != ForEver, "終身卡有一張就夠了。");
        int lastDay = product.days == ForEver ? int.MaxValue : player.World.Day.DayNumber + left + product.days - 1;
        cards[kind] = new(lastDay, cards.GetValueOrDefault(kind)?.ClaimedOn ?? 0);
    }

    static void ClaimAward(Call call)
    {
        var (player, kind, cards) = (call.Player, (ChargeType)call.SubId, call.Player.Part<State>().Cards);
        Refusal.Unless(DaysLeft(player, kind) != 0, "還沒有這張卡。");
        Refusal.Unless(!IsClaimed(player, kind), "今日的獎勵已經領過了。");
        cards[kind] = cards[kind] with { ClaimedOn = call.World.Day.DayNumber };
        player.SendRecord(MsgId.SCMD_GM_UPDATE_ROLE_BASE);
        player.Reward(call.World.Tables.GetChargeByID(call.SubId)!.award);
    }

    /// <summary>With today.</summary>
    static int DaysLeft(Player player, ChargeType kind) => player.Part<State>().Cards.GetValueOrDefault(kind)?.LastDay switch
    {
        null => 0,
        int.MaxValue => ForEver,
        { } last => Math.Max(last - player.World.Day.DayNumber + 1, 0),
    };

    static bool IsClaimed(Player player, ChargeType kind) =>
        player.Part<State>().Cards.GetValueOrDefault(kind)?.ClaimedOn == player.World.Day.DayNumber;
}
