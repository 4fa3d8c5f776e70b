using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Activities;

/// <summary>The calendar: the n-th sign-in of a month earns its n-th gift, and missed days are made up for gold.</summary>
sealed class SignIn(JsonMgr tables) : Feature
{
    protected internal override void Register(Requests requests) => requests.On(MsgId.CCMD_ROLE_SINGNIN, Sign);

    /// <summary>On a date that comes again he signs in only if the month has seen fewer sign-ins than days.</summary>
    protected internal override void Refresh(Player player)
    {
        var (role, book, date) = (player.Role, player.Part<Book>(), player.World.Date);
        if (book.Date == date) return;
        if (book.Date == default) book.Date = book.SignedOn = SignedOn(player); // older saved games
        if (Month(book.Date) != Month(date))
            (role.Signs, role.ReplSign, book.SignedOn) =
                book.Months.Turn(Month(book.Date), (role.Signs, role.ReplSign, book.SignedOn), Month(date));
        book.Date = date;
        role.IsSign = book.SignedOn == date || role.Signs + role.ReplSign >= date.Day;
        player.SendRecord();
    }

    static int Month(DateOnly date) => date.Year * 12 + date.Month;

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
        (role.IsSign, role.SignTm, player.Part<Book>().SignedOn) = (true, player.World.Time, player.World.Date);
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

    [Kept("activities.sign-in", Version = 2)]
    sealed class Book
    {
        /// <summary>Of the open month, whose counts stand in the player record.</summary>
        public DateOnly Date { get; set; }
        public DateOnly SignedOn { get; set; }
        public Pages<(int Signs, int MadeUp, DateOnly SignedOn)> Months { get; } = new();
    }
}
