using Google.Protobuf;
using Qingshi.Client.Battle;
using Qingshi.Client.Core;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Client.Social;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Client.War;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Equipment;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Social;

public sealed class ChatTests
{
    const string Other = "關雲長";
    const int Cap = 31111;

    static ChatSystemMgr Chat => ChatSystemMgr.Instance;

    static void Say(Guest guest, ChatType channel, string words) =>
        guest.Send(MsgId.CCMD_ROLE_CHAT, new chatText { Content = words }, (int)channel, param2: (int)Role.Instance.RoleId);

    [Fact]
    public void Two_players_meet_talk_and_find_their_conversation_after_a_restart()
    {
        using var game = PlayWorld.InCity(level: 28);
        var guest = game.Join(Other);
        guest.Send(MsgId.CCMD_ROLE_FRIEND, subId: (int)Role.Instance.RoleId);
        game.Read($"{Other}加你為好友。");
        var chat = game.OpenChat();
        game.Type(chat.InputField_input, "有人嗎");
        game.Click(chat.Expression_btn);
        game.Click(chat.faces.Cells.First());
        game.Click("發送");
        Assert.Equal("有人嗎<quad name=25501 />", guest.Receive<chatItem>(MsgId.SCMD_ROLE_CHAT).Texts[0].Content);
        Assert.False(chat.Send_btn.Usable);

        Say(guest, ChatType.Chat, "<color=red>在</color>");
        Say(guest, ChatType.Chat, "何事");
        Assert.Equal(2, Chat.ChatUnread());
        Assert.Equal("1 級", chat.Partners.Single().state_txt.Text); // nobody would tell when he leaves
        game.Click(chat.Partners.Single().Portrait);
        game.Click("加好友");
        game.Read("刪好友");
        game.Click(game.View<CheckPlayerInfoView>().chat_obj);
        game.Read("何事");
        game.Click(chat.PackUp_btn);
        Say(guest, ChatType.Chat, "說話");
        Assert.True(game.View<MainView>().NumBg_obj.Active);
        game.Visit(UIID.War);
        Assert.True(game.View<WarView>().NumBg_obj.Active);
        UIFace.GetSingleton().GoHome();
        game.OpenChat();
        game.Click(chat.Partners.Single());
        game.Click(chat.PackUp_btn);
        Assert.Equal((0, false), (Chat.ChatUnread(), game.View<MainView>().NumBg_obj.Active));
        game.OpenChat();
        game.Click(chat.Partners.Single());
        game.Type(chat.InputField_input, "結盟吧");
        game.Click("發送");
        Assert.Equal("結盟吧", guest.Receive<chatItem>(MsgId.SCMD_ROLE_CHAT).Texts[0].Content);

        game.Wait(.1);
        game.Restart();
        var friend = Assert.Single(Chat.GetChatData(RoleState.Friend));
        Assert.Equal((Other, 0), (friend.Nickname, friend.Unread));
        Assert.Equal(["<color=red>在</color>", "何事", "說話", "結盟吧"], friend.Texts.Select(line => line.Content));
        game.OpenChat();
        game.Read("有人嗎");
        game.Click("最近", afterwards: "最近聯絡 1 位");
        game.Read(Other);
        game.SwitchTo("張翼德");
        Assert.Empty(Chat.GetChatData(RoleState.Friend).Concat(Chat.GetChat(ChatType.World)));
        game.Read("城裡還很安靜");
    }

    [Fact]
    public void Shared_gear_opens_and_after_a_block_nothing_arrives_until_it_is_lifted()
    {
        using var game = PlayWorld.InCity();
        var guest = game.Join(Other, 1, (Cap, 1));
        var chat = game.OpenChat();
        var piece = game.OnWorld(world => world.Find(guest.Id)!.Gear().Pieces.Values.First(piece => piece.EquipID == Cap).ToByteString());
        guest.Send(MsgId.CCMD_ROLE_CHAT, new chatText { ShareType = (int)ShareKind.Gear, ShareData = piece }, (int)ChatType.World);
        game.Click(chat.Lines.Single().share_btn);
        Assert.True(game.IsOpen(UIID.EquipTip));
        UIFace.GetSingleton().Close(UIID.EquipTip);

        game.Click(chat.Lines.Single().portrait);
        game.Click("屏蔽");
        game.Click(game.View<CheckPlayerInfoView>().close_btn);
        Say(guest, ChatType.World, "聽不見");
        Say(guest, ChatType.Chat, "也聽不見");
        Assert.Empty(chat.Lines);
        Assert.Equal(0, Chat.ChatUnread());

        game.Click("黑名單");
        game.Click("解除", afterwards: "黑名單裡沒有人");
        Say(guest, ChatType.World, "又聽見了");
        Assert.Single(chat.Lines);
    }

    [Fact]
    public void A_rival_is_found_looked_at_and_sparred_with()
    {
        using var game = PlayWorld.InCity();
        string rival = game.OnWorld(world => world.Rivals[^1].Name);
        game.OpenChat();
        game.Click("尋找好友");
        game.Type("主公的名字或編號", "沒有這個人");
        game.Click("搜尋", afterwards: "找不到這位玩家");
        game.View<SearchView>().Search_input.Text = rival;
        game.Click("搜尋");
        game.Click("加好友", afterwards: "好友 1 位");
        game.Click("加好友", afterwards: "你們已經是好友了");
        game.Click("查看");
        game.Click(game.View<CheckPlayerInfoView>().viewinfo_obj);
        game.Click(game.View<PlayerInfoDetailView>().close_btn);
        game.Click(game.View<CheckPlayerInfoView>().chat_obj);
        var chat = game.View<ChatSystemView>();
        game.Type(chat.InputField_input, "在下久仰");
        game.Click("發送", afterwards: "不會回話");
        Assert.Empty(chat.Lines);
        Assert.DoesNotContain("在下久仰", game.View<MainView>().message_txt.Text);
        game.Click(chat.Partners.Single().Portrait);
        game.Click("切磋");
        game.WaitForScene(Scene.Game);
        game.Until(() => Fights.Instance.IsSettled, patience: 120);
        Assert.False(Fights.Instance.HasWin);
        game.LeaveFight();
        Assert.Equal([UIID.Main, UIID.Chat, UIID.CheckPlayerInfo], UIFace.GetSingleton().BackList);
    }

    [Fact]
    public void The_chat_stays_where_it_is_scrolled_and_a_line_counts_as_read_once_it_could_be_seen()
    {
        using var game = PlayWorld.InCity(level: 30);
        var friend = game.Join(Other, level: 30);
        var chat = game.OpenChat();
        for (int i = 0; i < 2 * ChatSystemMgr.LinesShown; i++) Hear(ChatType.World, $"第{i}句");
        game.Wait(.5);
        game.Driver.Wheel(chat.Show_sr.Node, 3);
        game.Wait(1);
        var read = chat.Lines.Last(line => line.Node.WorldPosition.Y > chat.Show_sr.Node.WorldPosition.Y);
        var (words, place) = (read.words_txt.Text, read.Node.WorldPosition.Y);
        Assert.NotEqual(chat.Lines.Last(), read);
        Hear(ChatType.World, "新的一句");
        game.Wait(.5);
        Assert.Equal((words, place), (read.words_txt.Text, read.Node.WorldPosition.Y));

        Say(friend, ChatType.Chat, "來比劃比劃");
        game.Click("最近");
        game.Click(chat.Partners.Single());
        game.Click(chat.Partners.Single().Portrait);
        game.Click("切磋");
        game.WaitForScene(Scene.Game);
        Say(friend, ChatType.Chat, "看招");
        Assert.Equal(1, Chat.ChatUnread());
        Hear(ChatType.Trumpet, "天下大吉");
        game.Click(TrumpetView.Instance.message_btn);
        Assert.True(game.View<ChatSystemView>().Trumpet_tog.On);
        game.Read("天下大吉");
        Assert.Equal(1, Chat.ChatUnread());

        void Hear(ChatType channel, string said) => GameWorld.Receive(MsgId.SCMD_ROLE_CHAT,
            new chatItem { UserId = friend.Id, Nickname = Other, Texts = { new chatText { Content = said } } }, (int)channel);
    }

    [Fact]
    public void A_trumpet_is_bought_and_blown_an_envelope_opened_and_news_passes_by()
    {
        using var game = PlayWorld.InCity(level: 15, (ItemID.Gold, 100));
        var trumpet = TrumpetView.Instance;
        game.Click(trumpet.Trumpet_obj);
        game.Type(trumpet.Name_input, " ");
        game.Driver.Press(Engine.UI.Key.Enter);
        Assert.False(game.IsOpen(UIID.SaleItem));
        game.Type(trumpet.Name_input, "招賢納士");
        game.Click(trumpet.send);
        game.Click(game.View<SaleItemView>().confirmbuy_btn);
        game.Read("購買成功");
        game.Read("持有 1 支");
        game.Click(trumpet.send);
        game.Until(() => trumpet.message_obj.Active);
        var chat = game.OpenChat();
        game.Click(trumpet.message_btn);
        Assert.True(chat.call_obj.Active && chat.Trumpet_tog.On);
        game.Click(chat.PackUp_btn);
        Assert.Equal(0, ItemMgr.Instance.GetItemNum(ChatRules.Trumpet));

        game.OnServer(player => player.Did(DeedKind.Recharged, 1, 60));
        game.Wait(.1);
        game.Click(CanvasView.Instance.envolope_btn);
        game.Read("這是你的一份");
        game.TakeReward();

        game.OnServer(player => player.Did(DeedKind.ArenaRankReached, 1));
        game.Pass(TimeSpan.FromSeconds(15));
        game.Until(() => game.IsOpen(UIID.Notice));
        Assert.Equal([UIID.Main], UIFace.GetSingleton().BackList);
        Assert.True(game.OnWorld(world => world.Contender(Chat.GetChat(ChatType.World).Single().UserId)!.IsRival));
        game.Click(game.View<NoticeView>().Close_btn);
        game.Read("在設定裡可以再打開");
        Assert.False(game.IsOpen(UIID.Notice));
    }
}
