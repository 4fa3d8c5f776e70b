using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Activities;

/// <summary>
/// The calendar: the n-th sign-in of a month earns its n-th gift, and missed days are made up for gold. It goes by the date, also by a
/// wrong one: each month has a page, and that of the last month is still there when the clock is right again.
/// </summary>
sealed class SignIn(JsonMgr tables) : Feature
{
    protected internal override void Register(Requests requests) => requests.On(MsgId.CCMD_ROLE_SINGNIN, Sign);

    protected internal override void Refresh(Player player)
    {
        var (role, book, date) = (player.Role, player.Part<Book>(), player.World.Date);
        if (book.Date == date) return;
        if (book.Date == default) book.Date = SignedOn(player); // older saved games
        if (!IsSameMonth(book.Date, date))
        {
            var (open, other) = ((book.Date, role.Signs, role.ReplSign, role.SignTm), book.Other);
            if (!IsSameMonth(other.Date, date)) other = default;
            (role.Signs, role.ReplSign, role.SignTm, book.Other) = (other.Signs, other.MadeUp, other.SignedAt, open);
        }
        book.Date = date;
        // On an earlier date than before only what he has missed is left.
        role.IsSign = SignedOn(player) is var last && (last == date || last > date && role.Signs + role.ReplSign >= date.Day);
        player.SendRecord();
    }

    static bool IsSameMonth(DateOnly one, DateOnly other) => (one.Year, one.Month) == (other.Year, other.Month);

    static DateOnly SignedOn(Player player) =>
        DateOnly.FromDateTime(DateTimeOffset.FromUnixTimeSeconds(player.Role.SignTm).ToOffset(player.World.Now.Offset).DateTime);

    void Sign(Call call)
    {
        var (player, role, today) = (call.Player, call.Player.Role, call.World.Date);
        if (call.SubId == 0) SignToday(player);
        else MakeUp(player, today);
        var gift = tables.SignInGift(today.Month, role.Signs + role.ReplSign) ?? throw new Refusal("本月的簽到獎勵已經領完。");
        player.Give(gift.ItemId, gift.SignInCount(player.VipLevel));
        player.SendRecord();
        call.Send(MsgId.SCMD_ROLE_SINGNIN);
    }

    static void SignToday(Player player)
    {
        var role = player.Role;
        Refusal.Unless(!role.IsSign, "今日已經簽到過了。");
        (role.IsSign, role.SignTm) = (true, player.World.Now.ToUnixTimeSeconds());
        role.Signs++;
        player.Did(DeedKind.SignedIn);
    }

    void MakeUp(Player player, DateOnly today)
    {
        var role = player.Role;
        Refusal.Unless(role.IsSign, "請先完成今日的簽到。");
        Refusal.Unless(role.Signs + role.ReplSign < today.Day, ErrorConst.沒有需要補簽的日子);
        player.TakeGoldAtOnce(tables.SignInGift(today.Month, ++role.ReplSign)!.spend);
    }

    [Kept("activities.sign-in")]
    sealed class Book
    {
        /// <summary>Of the open page, whose counts stand in the player record.</summary>
        public DateOnly Date { get; set; }

        /// <summary>The page before it.</summary>
        public (DateOnly Date, int Signs, int MadeUp, long SignedAt) Other { get; set; }
    }
}
