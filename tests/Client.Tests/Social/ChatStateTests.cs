using Google.Protobuf;
using Qingshi.Client.Core;
using Qingshi.Client.Players;
using Qingshi.Client.Social;
using Qingshi.Client.UI;
using Qingshi.Client.War;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Social;

public sealed class ChatStateTests : IDisposable
{
    readonly GameWorld _game = new();

    static ChatSystemMgr Chat => ChatSystemMgr.Instance;

    public void Dispose() => _game.Dispose();

    static ChatData Card(uint id) => new() { UserId = id, Nickname = $"{id}" };

    [Fact]
    public void Conversations_and_channels_keep_their_newest_lines_and_none_twice()
    {
        foreach (int i in Enumerable.Range(0, 30).Append(29))
        {
            var line = new ChatText { RoleId = 7, Test = 100, Content = $"{i}" };
            Chat.SetFriendChat(Card(7), line);
            Chat.isAddChat(ChatType.World, Card(7).With(line));
        }
        Assert.Equal(Enumerable.Range(9, 21).Select(i => $"{i}"), Chat.Partner(7)!.Texts.Select(line => line.Content));
        Assert.Equal(20, Chat.GetChat(ChatType.World).Count);
        Chat.SetFriendDict(RoleState.Friend, Card(7), isAdd: true);
        Assert.Equal((21, 0), (Chat.ChatUnread(RoleState.Friend), Chat.ChatUnread(RoleState.Recently)));
    }

    [Fact]
    public void An_answer_removes_the_player_it_names_or_the_one_asked_for_first()
    {
        Chat.Sync([Card(1), Card(2), Card(3)], [Card(2)]);
        Chat.AskRemoval(RoleState.Blacklist, 2);
        foreach (uint id in new uint[] { 1, 3, 2 }) Chat.AskRemoval(RoleState.Friend, id);
        GameWorld.Receive(MsgId.SCMD_DELETE_FRIEND, subId: 3);
        GameWorld.Receive(MsgId.SCMD_DELETE_FRIEND);
        Assert.Equal(2u, Assert.Single(Chat.GetChatData(RoleState.Friend)).UserId);
        Assert.True(Chat.isBlacklist(2));
    }

    [Fact]
    public void A_refused_line_comes_back_only_where_it_was_written()
    {
        const string secret = "別告訴別人";
        Sample.Open("chat-private");
        var chat = _game.View<ChatSystemView>();
        uint friend = Chat.NowRoleID;
        chat.Count(secret);
        chat.Init(ChatType.World);
        var refused = new chatItem { UserId = Role.Instance.RoleId, Texts = { new chatText { Content = secret } } };
        GameWorld.Receive(MsgId.SCMD_ROLE_CHAT, refused, (int)ChatType.Chat);
        Assert.Equal("", chat.InputField_input.Text);
        Input.Post(new TextComposed("諸位"));
        _game.Driver.Frames();
        chat.Init(ChatType.Chat, friend);
        Assert.Equal("諸位", chat.InputField_input.Text);
        chat.Count(chat.InputField_input.Text);
        Assert.Equal(secret, chat.InputField_input.Text);
    }

    [Theory]
    [InlineData("{\"FriendchatDatas\":[{\"UserId\":")]
    [InlineData("{\"FriendchatDatas\":null}")]
    [InlineData("{\"WorldChatSystemDic\":[{\"Texts\":[null]}]}")]
    [InlineData("{\"WorldChatSystemDic\":[{\"Texts\":[{\"ShareData\":\"?\"}]}]}")]
    public void A_damaged_history_is_set_aside_within_the_data_folder(string damaged)
    {
        var file = new HistoryFile("../一區", 7);
        Assert.Equal(".._一區7.json", file.Name);
        File.WriteAllText(PathUtil.InData(file.Name), damaged);
        Assert.Null(file.LoadFromFile());
        Assert.Equal(damaged, File.ReadAllText(PathUtil.InData(file.Name + ".damaged")));

        Assert.True(file.Write(new() { WorldChatSystemDic = [new() { Texts = [new() { ShareData = [1, 2, 3] }] }] }));
        Assert.Equal([1, 2, 3], file.LoadFromFile()!.WorldChatSystemDic[0].Texts[0].ShareData);
    }

    /// <summary>A field with a new name says by its JsonPropertyName what it is called in the players' files.</summary>
    [Fact]
    public void A_history_that_was_kept_before_loses_nothing()
    {
        const string kept = """
            {"FriendchatDatas":[{"UserId":7,"FaceId":10303,"FrameId":20600,"Level":30,"Nickname":"子敬","Corpname":"江東","Camp":3,
            "Texts":[{"RoleId":7,"isRead":true,"Test":100,"Content":"別來無恙","ShareData":"AQID","ShareType":1}]}],
            "RecentlychatDatas":[],"ArmyChatSystemDic":[],"StateChatSystemDic":[],"WorldChatSystemDic":[]}
            """;
        var file = new HistoryFile("一區", 7);
        File.WriteAllText(PathUtil.InData(file.Name), kept);
        Assert.True(file.Write(file.LoadFromFile()!));
        Assert.Equal(kept.ReplaceLineEndings(""), File.ReadAllText(PathUtil.InData(file.Name)));

        HistoryFile first = new("1 ", 7), second = new("2 ", 7);
        first.TakeOver(file);
        second.TakeOver(file);
        Assert.Equal((7u, null), (first.LoadFromFile()?.FriendchatDatas[0].UserId, second.LoadFromFile()));
    }

    [Fact]
    public void A_share_that_cannot_be_is_unreadable()
    {
        var hero = new PlayerShareData { ShareHeroData = new() { Id = 11310 } };
        Assert.NotNull(Read(ShareKind.Hero, hero));
        Assert.Null(Read(ShareKind.Hero, new PlayerShareData { ShareHeroData = new() { Id = 5 } }));
        Assert.Null(Read(ShareKind.Hero, new PlayerShareData(hero) { ShareTotemData = { new Msg.TotemMsg { ItemID = 5 } } }));
        Assert.Null(Read(ShareKind.Hero,
            new PlayerShareData(hero) { ShareEquipData = { Enumerable.Repeat(new Msg.EquipMsg { EquipID = 31111 }, 9) } }));
        Assert.Null(Read(ShareKind.Gear, new Msg.EquipMsg { EquipID = 31111, Diamond = { new uint[500] } }));

        static ChatShare? Read(ShareKind kind, IMessage thing) =>
            ChatShare.Read(new() { ShareType = (int)kind, ShareData = thing.ToByteArray() }, "甲");
    }

    [Fact]
    public void An_urgent_notice_comes_next_and_also_when_notices_are_off()
    {
        foreach (var (type, notice) in new[] { (1, "甲"), (1, "乙"), (-1, "急") }) Chat.OpenNotice(type, notice);
        _game.View<NoticeView>().Close_btn.Click();
        Chat.OpenNotice(1, "丙");
        Assert.Equal(["急", "乙"], Chat.NoticeList);
        Chat.OpenNotice(-1, "再急");
        Assert.Equal("急", _game.View<NoticeView>().Notice_txt.Text);
    }

    [Fact]
    public void The_marquee_makes_way_for_the_line_up_only_while_that_is_shown()
    {
        Sample.Open("marquee-formation");
        var band = _game.View<NoticeView>().bg.Parent!.Box;
        _game.Driver.Frames(2);
        Assert.NotEqual(0, band.Position.X);
        UIFace.GetSingleton().Open(UIID.Main);
        _game.Driver.Frames(2);
        Assert.Equal(0, band.Position.X);
    }

    [Fact]
    public void The_conversations_of_a_server_become_the_recent_contacts_and_keep_the_lines_known_here()
    {
        foreach (uint id in new uint[] { 1, 2 }) Chat.SetFriendChat(Card(id), new ChatText { RoleId = id, Content = "舊話" });
        GameWorld.Receive(MsgId.ECMD_ROLE_CHAT, new chatList { Items = { Saying(2), Saying(3) } });

        Assert.Equal([(2u, 2), (3u, 1)], Chat.GetChatData(RoleState.Recently).Select(card => (card.UserId, card.Unread)));
        Assert.Equal("新話<quad name=25511 />", Chat.Partner(3)!.Texts[0].Content);

        static chatItem Saying(uint id) => new() { UserId = id, Texts = { new chatText { Content = "新話u003cquad name=25511 /u003e" } } };
    }

    [Fact]
    public void A_line_without_words_can_end_the_war()
    {
        var war = WarMgr.Instance;
        (war.Open, war.WarAward) = (true, true);
        ChatModule.GetSiongleton().OnMsg(new(MsgId.SCMD_ROLE_CHAT, 0, 2, 0, null));
        Assert.False(war.Open || war.WarAward);
    }

    [Fact]
    public void The_popup_closes_without_a_card()
    {
        PlayerCards.Offer(Card(1));
        CheckPlayerInfoCtrl.Open(2, CheckPlayerInfoType.Corps);
        _game.Driver.Frames(2);
        Assert.DoesNotContain(UIID.CheckPlayerInfo, UIFace.GetSingleton().OpenList);
    }
}
