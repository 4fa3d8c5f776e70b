using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Players;

namespace Qingshi.Server.Social;

/// <summary>Friends and the blacklist are each player's own lists: nobody is asked. Also search, cards and sparring.</summary>
sealed class Contacts : Feature
{
    const int LongestList = 100, MostFound = 20;

    [Kept("contacts")]
    internal sealed class Book
    {
        public List<uint> Friends { get; } = [];
        public List<uint> Blocked { get; } = [];
    }

    protected internal override void Register(Requests requests)
    {
        requests.On(MsgId.CCMD_ROLE_FRIEND, Befriend);
        requests.On(MsgId.CCMD_DELETE_FRIEND, Unfriend);
        requests.On(MsgId.CCMD_ROLE_BLACKLIST, Block);
        requests.On(MsgId.CCMD_DELETE_BLACKLIST, Unblock);
        requests.On<friendsList>(MsgId.CCMD_FRIEND_MESSAGE, ChatOpened);
        requests.On<chatText>(MsgId.CCMD_SEEK_FRIEND, Seek);
        requests.On(MsgId.CCMD_INFO_DETAIL, ShowCard);
        requests.On(MsgId.CCMD_EXERCISE_START, Spar);
    }

    protected internal override void AfterRecord(Player player)
    {
        Sync(player);
        ShowToFriends(player);
    }

    protected internal override void SignedOut(Player player) => ShowToFriends(player);

    protected internal override void OnDeed(Player player, Deed deed)
    {
        if (deed.Kind is DeedKind.LevelReached or DeedKind.LookChanged && player.IsOnline) ShowToFriends(player);
    }

    static Book BookOf(Call call) => call.Player.Part<Book>();

    static void Befriend(Call call)
    {
        var (player, book, id) = (call.Player, BookOf(call), (uint)call.SubId);
        bool isNew = !book.Friends.Contains(id);
        Enter(call, book.Friends, MsgId.SCMD_ROLE_FRIEND, "好友已經滿了，請先刪去幾位。");
        if (!isNew || call.World.Find(id) is not { } other) return;
        if (other.Blocks(player.Id) || other.Part<Book>().Friends.Contains(player.Id)) return;
        string news = $"{player.Name}加你為好友";
        other.Tell($"{news}。");
        other.Report(news, $"在聊天的「好友」裡點「尋找好友」，輸入「{player.Name}」，就能回加。", player.Name);
    }

    static void Block(Call call) => Enter(call, BookOf(call).Blocked, MsgId.SCMD_ROLE_BLACKLIST, "黑名單已經滿了，請先解除幾位。");

    static void Unfriend(Call call) => Strike(call, BookOf(call).Friends, MsgId.SCMD_DELETE_FRIEND);

    static void Unblock(Call call) => Strike(call, BookOf(call).Blocked, MsgId.SCMD_DELETE_BLACKLIST);

    static void Enter(Call call, List<uint> list, MsgId answer, string whenFull)
    {
        var other = call.Player.Other((uint)call.SubId);
        if (!list.Contains(other.Id))
        {
            Refusal.Unless(list.Count < LongestList, whenFull);
            list.Add(other.Id);
        }
        call.Send(answer, other.AsContact());
    }

    static void Strike(Call call, List<uint> list, MsgId answer)
    {
        list.Remove((uint)call.SubId);
        call.Send(answer, subId: call.SubId);
    }

    /// <summary>The moment to tell who is there now; or how those look today whom the client names.</summary>
    static void ChatOpened(Call call, friendsList shown)
    {
        if (shown.FriendsList.Count == 0) Sync(call.Player);
        var cards = Cards(call.World, shown.FriendsList.Select(card => card.UserId).Take(LongestList));
        call.Send(MsgId.SCMD_FRIEND_MESSAGE, new friendsList { FriendsList = { cards } });
    }

    static void Sync(Player player)
    {
        var book = player.Part<Book>();
        if (book.Friends.Count + book.Blocked.Count == 0) return;
        var (friends, blocked) = (Cards(player.World, book.Friends), Cards(player.World, book.Blocked));
        player.Send(MsgId.SCMD_SYNC_FRIEND, new friendsList { FriendsList = { friends }, BlackList = { blocked } });
    }

    static IEnumerable<friends> Cards(World world, IEnumerable<uint> ids) =>
        ids.Select(world.Contender).OfType<IContender>().Select(who => who.AsContact());

    /// <summary>Those who have him among their friends see him come, go and change.</summary>
    static void ShowToFriends(Player player)
    {
        foreach (var other in player.World.Online.Where(other => other.Part<Book>().Friends.Contains(player.Id)).ToArray())
            other.Send(MsgId.SCMD_SYNC_FRIEND, new friendsList { FriendsList = { player.AsContact() } });
    }

    /// <summary>By a part of the name, or by the id.</summary>
    static void Seek(Call call, chatText wish)
    {
        string sought = wish.Content.Trim();
        var found = call.World.Contenders
            .Where(who => who != call.Player && sought != "")
            .Where(who => who.Name.Contains(sought, StringComparison.OrdinalIgnoreCase) || $"{who.Id}" == sought)
            .OrderByDescending(who => Names.Alike(who.Name, sought)).Take(MostFound);
        call.Send(MsgId.SCMD_SEEK_FRIEND, new searchList { SearchFriend = { found.Select(who => who.AsContact()) } });
    }

    static void ShowCard(Call call) =>
        call.Send(MsgId.SCMD_INFO_DETAIL, (call.Param1 == call.Player.Id ? call.Player : call.Player.Other(call.Param1)).Card());

    /// <summary>Nothing is won or lost by it, so there is neither ticket nor report.</summary>
    static void Spar(Call call)
    {
        var foe = call.Player.Other((uint)call.SubId);
        call.Send(MsgId.SCMD_EXERCISE_START, new Msg.ExerciseFightList
        {
            OwnFighters = { call.Player.Fighters(LineUpKind.Pve) },
            Fighters = { foe.Fighters(LineUpKind.Defence) }, EnemyStub = { foe.LineUp(LineUpKind.Defence) },
        });
    }
}
