using JsonData;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Activities;

static class Gifts
{
    /// <summary>Without those that are meant for another kingdom.</summary>
    public static IEnumerable<(int Item, int Count)> For(this IEnumerable<Reward> gifts, Player player) =>
        gifts.Where(gift => gift.camp == 0 || gift.camp == player.Camp).Select(gift => (gift.item, gift.num));

    public static void MailGifts(this Player player, string title, string text, IEnumerable<AwardData> gifts) =>
        player.Mail(MailKind.Award, title, text, gifts.Select(gift => (gift.item, (long)gift.num)), sender: Senders.Ceremonies);
}
