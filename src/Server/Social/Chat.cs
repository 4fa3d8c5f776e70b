using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Social;

/// <summary>
/// Passes lines on. A channel's line goes to all its members, the sender too; a private one only to the partner, and waits until his
/// game says that it has it.
/// </summary>
sealed class Chat(ServerOptions options) : Feature
{
    const int LongestLine = 2000, LinesAtOnce = 5, SecondsPerLine = 2, MostTrumpetsBought = 999;

    /// <summary>From one sender: as many as a conversation shows.</summary>
    const int MostWaiting = 20;

    [Kept("chat.waiting")]
    sealed class Inbox
    {
        public List<chatItem> Lines { get; } = [];

        /// <summary>How many there were before these, for lines are numbered.</summary>
        public int Gone { get; set; }

        /// <summary>The reader's client tells what it has. For one that doesn't, what was sent has arrived.</summary>
        public bool IsConfirmed { get; set; }

        public void Clear(int upTo)
        {
            int count = Math.Clamp(upTo - Gone, 0, Lines.Count);
            Lines.RemoveRange(0, count);
            Gone += count;
        }
    }

    readonly Allowance<uint> _lines = new(LinesAtOnce, TimeSpan.FromSeconds(SecondsPerLine), options.Clock);

    /// <summary>Those that were written on a dead line come all at once.</summary>
    readonly Allowance<uint> _whispers = new(MostWaiting, TimeSpan.FromSeconds(SecondsPerLine), options.Clock);

    /// <summary>The client must know its friends before their lines.</summary>
    protected internal override Phase Phase => Phase.Late;

    protected internal override void Register(Requests requests)
    {
        requests.On<chatText>(MsgId.CCMD_ROLE_CHAT, Say);
        requests.On(MsgId.CCMD_CHAT_HEARD, Confirm);
        requests.On(MsgId.CCMD_BUY_TRUMPET, BuyTrumpets);
    }

    protected internal override void AfterRecord(Player player) => Deliver(player, player.Part<Inbox>().Lines.Count);

    /// <summary>Brings a line to those of the listeners who are there and have not blocked its author.</summary>
    public static void Spread(chatItem line, ChatType channel, IEnumerable<IContender> listeners)
    {
        foreach (var listener in listeners.OfType<Player>().Where(listener => listener.IsOnline && !listener.Blocks(line.UserId)))
            listener.Send(MsgId.SCMD_ROLE_CHAT, line, (int)channel);
    }

    /// <summary>
    /// A refused line goes back to its author, as a private one of his own, which he gets for no other reason: he sees it no longer
    /// as said, and may change it. A client without numbers would take it for somebody's.
    /// </summary>
    void Say(Call call, chatText wish)
    {
        try { Pass(call, wish); }
        catch (Refusal refused) when (call.World.Feature<NumberedRequests>().IsNumbered(call.Player))
        {
            refused.Correction = author => author.Send(MsgId.SCMD_ROLE_CHAT, author.Saying(wish), (int)ChatType.Chat, param2: call.Param2);
            throw;
        }
    }

    void Pass(Call call, chatText wish)
    {
        var (player, world, channel) = (call.Player, call.World, (ChatType)call.SubId);
        Refusal.Unless(wish.Content.Length <= LongestLine, "這句話太長了。");

        var text = wish.ShareType == (int)ShareKind.None ? Words(world.Tables, wish.Content) : Shares.Checked(player, wish);
        text.Test = world.Time;
        var line = player.Saying(text);
        if (channel == ChatType.Chat) Whisper(player, (uint)call.Param2, line);
        else Spread(line, channel, Listeners(player, channel));
        if (channel == ChatType.Trumpet) Blow(player, text);
        // Last, since a line that is refused for another reason doesn't count.
        Refusal.Unless((channel == ChatType.Chat ? _whispers : _lines).Take(player.Id), "說得太快了，這一句沒有送出，請稍候再說。");
    }

    static chatText Words(JsonMgr tables, string typed)
    {
        Refusal.Unless(typed.Length > 0, "請先寫下要說的話。");
        return new() { Content = tables.Filtered(string.Concat(typed.Select(letter => char.IsControl(letter) ? ' ' : letter))) };
    }

    static IEnumerable<IContender> Listeners(Player player, ChatType channel) => channel switch
    {
        ChatType.World or ChatType.Trumpet => player.World.Online,
        ChatType.State when player.Camp == 0 => throw new Refusal("選定國家之後，才能在國家頻道說話。"),
        ChatType.State => player.World.Online.Where(other => other.Camp == player.Camp),
        ChatType.Army => player.World.Features.OfType<ILegions>().SelectMany(legions => legions.Fellows(player)).ToArray()
            is { Length: > 0 } fellows ? fellows : throw new Refusal("加入軍團之後，才能在軍團頻道說話。"),
        _ => throw new Refusal("不能在這個頻道說話。"),
    };

    /// <summary>Who is blocked doesn't learn of it.</summary>
    static void Whisper(Player player, uint partnerId, chatItem line)
    {
        var partner = player.Other(partnerId) as Player ?? throw new Refusal("這位諸侯由電腦執掌，不會回話。");
        if (partner.Blocks(player.Id)) return;
        var waiting = partner.Part<Inbox>().Lines;
        Refusal.Unless(waiting.Count(kept => kept.UserId == player.Id) < MostWaiting, "對方還有許多留言沒看，這一句沒有送出。");
        waiting.Add(line);
        Deliver(partner, 1);
    }

    /// <summary>Sends the newest lines to a reader who is there. That his line stands doesn't say that they reach him.</summary>
    static void Deliver(Player reader, int newest)
    {
        if (!reader.IsOnline) return;
        var inbox = reader.Part<Inbox>();
        int last = inbox.Gone + inbox.Lines.Count;
        foreach (var (i, line) in inbox.Lines.TakeLast(newest).Index())
        {
            // Its author may have another name since.
            var said = reader.World.Contender(line.UserId)?.Saying(line.Texts[0]) ?? line;
            reader.Send(MsgId.SCMD_ROLE_CHAT, said, (int)ChatType.Chat, param2: last - newest + i + 1);
        }
        if (!inbox.IsConfirmed) inbox.Clear(last);
    }

    /// <summary>The reader's game has kept all lines up to this number.</summary>
    static void Confirm(Call call)
    {
        var inbox = call.Player.Part<Inbox>();
        inbox.IsConfirmed = true;
        inbox.Clear(call.Param2);
    }

    static void Blow(Player player, chatText text)
    {
        var tables = player.World.Tables;
        Refusal.Unless(player.Level >= tables.TrumpetLevel(), tables.TrumpetTooEarly());
        Refusal.Unless(text.ShareType == (int)ShareKind.None, "號角只能用來喊話。");
        player.Take(ChatRules.Trumpet, 1);
    }

    static void BuyTrumpets(Call call)
    {
        Refusal.Unless(call.Param1 is >= 1 and <= MostTrumpetsBought, "購買的數量不對。");
        call.Player.Take(ItemID.Gold, (long)call.Param1 * call.World.Tables.TrumpetPrice());
        call.Player.Give(ChatRules.Trumpet, call.Param1);
    }
}
