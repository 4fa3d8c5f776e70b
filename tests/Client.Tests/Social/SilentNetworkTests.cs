/*
 * Sets one client against a server whose network goes silent, and checks that chat lines, letters,
 * gifts and sign-ins come through without loss or repetition. Each test builds a PlayWorld,
 * usually lets a second player join as a Guest, and cuts the line with LoseNetwork or StopServer.
 * It then acts while the line is down, brings it back by waiting, restarting or pressing the
 * reconnect button, and compares what both sides hold. Say and Heard are the guest's voice and
 * ear, TalkTo opens the game's chat with him, and AssertNothingMore shows that no second copy is
 * still on its way.
 */
using Qingshi.Client.Core;
using Qingshi.Client.Legions;
using Qingshi.Client.Players;
using Qingshi.Client.Social;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Legions;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Social;

/// <summary>A network that is gone closes no line, and neither side notices for a while: what is said then arrives, and once.</summary>
public sealed class SilentNetworkTests
{
    const string Friend = "關雲長";

    static ChatSystemMgr Chat => ChatSystemMgr.Instance;

    /// <summary>
    /// The role id in param2 addresses a private line to the player of the game; it is read from
    /// Role.Instance at the moment of the call.
    /// </summary>
    static void Say(Guest guest, ChatType channel, string words) =>
        guest.Send(MsgId.CCMD_ROLE_CHAT, new chatText { Content = words }, (int)channel, param2: (int)Role.Instance.RoleId);

    /// <summary>
    /// Single also fails when one message carries two lines, so a repetition packed into the same
    /// message is noticed.
    /// </summary>
    static string Heard(Guest guest) => guest.Receive<chatItem>(MsgId.SCMD_ROLE_CHAT).Texts.Single().Content;

    /// <summary>The next that he hears is himself.</summary>
    static void AssertNothingMore(Guest guest)
    {
        // His own line comes back under the same message id as a line from anybody else, so a
        // leftover copy would be taken first and fail on its UserId.
        var own = guest.Ask(MsgId.CCMD_ROLE_CHAT, MsgId.SCMD_ROLE_CHAT, new chatText { Content = "收到" }, (int)ChatType.World);
        Assert.Equal(guest.Id, chatItem.Parser.ParseFrom(own.Body).UserId);
    }

    static IEnumerable<string> Conversation(Guest guest) => Chat.Partner(guest.Id)!.Texts.Select(line => line.Content);

    /// <summary>
    /// Enters the guest among the recent partners first, so that the chat opened by his id has
    /// somebody to show.
    /// </summary>
    static ChatSystemView TalkTo(PlayWorld game, Guest guest)
    {
        Chat.SetFriendDict(RoleState.Recently, new() { UserId = guest.Id, Nickname = Friend }, isAdd: true);
        ChatSystemCtrl.Open(guest.Id);
        return game.View<ChatSystemView>();
    }

    /// <summary>
    /// With isHeard only the answers are lost: the server has already acted, and sending again must
    /// not act twice. Without it the server hears nothing until the line is back, and sending again
    /// must deliver everything.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Words_letters_and_gifts_of_a_player_without_network_arrive_once(bool isHeard)
    {
        using var game = PlayWorld.InCity(level: 60, (ChatRules.Trumpet, 5), (ItemID.Gold, 10_000), (ItemID.Cash, 10_000_000));
        game.FoundLegion("桃園");
        var friend = game.Join(Friend, level: 60);
        // The friend has to be in the legion before the letter is written, because a letter to the
        // legion is how he gets his mail.
        game.OnWorld(world => world.Admit(world.Find(Role.Instance.RoleId)!.Legion()!, world.Find(friend.Id)!));
        var chat = TalkTo(game, friend);

        game.LoseNetwork(answersOnly: isHeard);
        game.Type(chat.InputField_input, "今夜攻許昌");
        game.Click("發送");
        ChatModule.Say(ChatType.Trumpet, "招賢納士");
        var legion = CorpsModule.GetSiongleton();
        legion.OnCorpsMail("點兵", "卯時到齊");
        legion.OnDonate(JsonMgr.GetSingleton().GetDonateArray()[0].attribute, Means.Copper, 3, price: long.MaxValue);
        game.AwaitNetwork();

        // The two calls run from left to right, so this checks the order of arrival as well as the
        // words.
        Assert.Equal(["今夜攻許昌", "招賢納士"], [Heard(friend), Heard(friend)]);
        AssertNothingMore(friend);
        game.OnServer(player =>
        {
            // Acting twice would show in each of these: 5 trumpets less 1 leave 4 and not 3, the
            // gift counts 3 and not 6, and the friend has a single letter. Titles are kept in
            // Base64 and are decoded for the comparison.
            Assert.Equal(4, player.Count(ChatRules.Trumpet));
            Assert.Equal(3, player.Legion()!.Donations.Values.Single());
            Assert.Single(player.World.Find(friend.Id)!.Mails(), mail => Util.DecodeBase64(mail.Title) == "點兵");
        });
        Assert.False(game.Sees("未送出"));
    }

    [Theory]
    [InlineData("a new line")]
    [InlineData("a killed game")]
    [InlineData("another machine")]
    public void What_others_write_to_him_waits_until_his_game_has_it(string next)
    {
        using var game = PlayWorld.InCity(level: 30);
        var friend = game.Join(Friend, level: 30);
        Say(friend, ChatType.Chat, "在嗎");
        // Gives the first line time to reach the game, so that it counts as delivered before the
        // network is lost.
        game.Wait(.1);
        game.LoseNetwork();
        foreach (string line in new[] { "救命", "許昌危急" }) Say(friend, ChatType.Chat, line);
        if (next == "a new line") game.AwaitNetwork();
        else game.Restart(otherMachine: next == "another machine");
        // The line delivered before the loss lives on only in the machine that received it, so
        // another machine gets just the two that were still waiting.
        string[] all = next == "another machine" ? ["救命", "許昌危急"] : ["在嗎", "救命", "許昌危急"];
        Assert.Equal(all, Conversation(friend));
        Assert.Equal(all.Length, Chat.ChatUnread());

        // Incoming lines alone create a partner, as the conversation above shows. If the server
        // delivered them once more after the restart, the deleted partner would be back.
        game.Wait(.1);
        Chat.SetFriendDict(RoleState.Recently, Chat.Partner(friend.Id)!, isAdd: false);
        game.Wait(.1);
        game.Restart();
        Assert.Null(Chat.Partner(friend.Id));
    }

    /// <summary>The next line gets a number that his game has heard before.</summary>
    [Fact]
    public void What_others_write_to_him_arrives_also_when_the_server_went_back_to_an_older_copy()
    {
        using var game = PlayWorld.InCity(level: 30);
        var friend = game.Join(Friend, level: 30);
        // The copy is taken before the two lines are said, so the game will know lines that the
        // restored server has never seen.
        string save = Path.Combine(game.OnWorld(world => world.Options.DataFolder), "server.db"), older = save + ".older";
        game.OnWorld(world => world.Database.Gather());
        File.Copy(save, older);
        foreach (string line in new[] { "在嗎", "救命" }) Say(friend, ChatType.Chat, line);
        game.Wait(.1);

        game.StopServer();
        game.Read("重新連線");
        // Every database file must go before the older one takes its place. The copy survives the
        // deletion because its name ends in .older and not in .db.
        Array.ForEach(Directory.GetFiles(Path.GetDirectoryName(save)!, "*.db"), File.Delete);
        File.Move(older, save);
        game.StartServer();
        game.Click("重新連線");
        game.Until(() => Client.GetSiongleton().IsLogin);
        // The guest's line ended with the server, so he joins anew before he can speak.
        friend = game.Join(Friend, level: 30);
        Say(friend, ChatType.Chat, "許昌危急");
        game.Wait(.1);
        Assert.Equal(["在嗎", "救命", "許昌危急"], Conversation(friend));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_line_that_the_game_ended_with_is_marked_and_can_be_sent_again(bool isHeard)
    {
        using var game = PlayWorld.InCity(level: 30);
        var friend = game.Join(Friend, level: 30);
        var chat = TalkTo(game, friend);
        game.LoseNetwork(answersOnly: isHeard);
        game.Type(chat.InputField_input, "別來");
        game.Click("發送");
        game.Wait(.1);
        // Heard once here already; the repeated sending below must then stay silent for him, which
        // the last assertion checks.
        if (isHeard) Assert.Equal("別來", Heard(friend));
        game.Restart();
        friend = game.Join(Friend, level: 30);
        TalkTo(game, friend);
        game.Click("未送出，點這裡再送一次");
        game.Until(() => !game.Sees("未送出"));
        if (!isHeard) Assert.Equal("別來", Heard(friend));
        AssertNothingMore(friend);
    }

    /// <summary>
    /// A game that merely regains its network gives way and shows a notice. It takes the place back
    /// only when the player signs in again, and then the other machine is logged out.
    /// </summary>
    [Fact]
    public void Who_plays_on_at_another_machine_is_not_called_away_by_the_first_when_that_has_its_network_again()
    {
        using var game = PlayWorld.InCity();
        game.LoseNetwork();
        var elsewhere = game.Join(PlayWorld.Name);
        game.Read("這個帳號剛才在別處登入");
        elsewhere.Send(MsgId.CCMD_KEEP_ALIVE);
        game.SignInAgain();
        elsewhere.Receive(MsgId.ECMD_LOGOUT_MSG);
    }

    /// <summary>
    /// Pressing the reconnect button is the player's own wish, so it wins over the sign-in made
    /// elsewhere in the meantime, and the game stays in the main scene.
    /// </summary>
    [Fact]
    public void Who_asks_for_the_lost_line_himself_plays_on_here_wherever_he_has_signed_in_meanwhile()
    {
        using var game = PlayWorld.InCity();
        game.Wait(5);
        game.StopServer();
        game.Read("重新連線");
        game.StartServer();
        var elsewhere = game.Join(PlayWorld.Name);
        game.Click("重新連線");
        game.Until(() => Client.GetSiongleton().IsLogin);
        elsewhere.Receive(MsgId.ECMD_LOGOUT_MSG);
        Assert.Equal(Scene.Main, SceneMgr.Instance.SceneName);
    }
}
