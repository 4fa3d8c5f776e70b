using Google.Protobuf;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Equipment;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Social;

public sealed class SocialTests
{
    const int Cap = 31111;

    static void Say(TestClient client, ChatType channel, string words, uint partner = 0) =>
        client.Send(MsgId.CCMD_ROLE_CHAT, new chatText { Content = words }, (int)channel, param2: (int)partner);

    static void Share(TestClient client, int kind, ByteString thing) =>
        client.Send(MsgId.CCMD_ROLE_CHAT, new chatText { ShareType = kind, ShareData = thing }, (int)ChatType.World);

    static async Task<chatText> Heard(TestClient client) => (await client.Receive<chatItem>(MsgId.SCMD_ROLE_CHAT)).Texts.Single();

    [Fact]
    public async Task A_refused_line_gets_a_notice_and_reaches_nobody()
    {
        await using var test = await TestServer.Start();
        using TestClient rogue = await test.Enter("甲"), other = await test.Enter("乙");
        uint rival = await test.Look(world => world.Rivals[0].Id);
        (Action Send, string Notice)[] cases =
        [
            (() => Say(rogue, ChatType.World, new('長', 100_000 / 3)), "太多"),
            (() => Say(rogue, ChatType.World, new('長', 2001)), "太長"),
            (() => Say(rogue, ChatType.Army, "在嗎"), "軍團"),
            (() => Say(rogue, ChatType.Notice, "全服維護"), "頻道"),
            (() => Say(rogue, ChatType.Trumpet, "在嗎"), "號角"),
            (() => Say(rogue, ChatType.Chat, "在嗎", rival), "不會回話"),
            (() => Share(rogue, (int)ShareKind.Hero, ByteString.CopyFrom(255, 255, 255)), "分享"),
            (() => Share(rogue, 9, ByteString.Empty), "分享"),
            (() => Share(rogue, (int)ShareKind.Gear, new Msg.EquipMsg { Ul = 77, EquipID = Cap }.ToByteString()), "沒有這件"),
        ];
        foreach (var (send, notice) in cases)
        {
            send();
            Assert.Contains(notice, await rogue.Told());
        }
        Say(rogue, ChatType.Chat, "在嗎", 987_654_321);
        Assert.Equal(ErrorConst.找不到玩家, await rogue.Refused());
        Say(rogue, ChatType.World, "fuck\n<quad name=25501 />");
        Assert.Equal("**** <quad name=25501 />", (await Heard(other)).Content);
    }

    [Fact]
    public async Task Five_lines_pass_in_ten_seconds()
    {
        await using var test = await TestServer.Start();
        using TestClient rogue = await test.Enter("甲"), other = await test.Enter("乙");
        for (int i = 0; i < 100; i++) Say(rogue, ChatType.World, $"{i}");
        for (int i = 5; i < 100; i++) Assert.Contains("太快", await rogue.Told());
        test.Pass(TimeSpan.FromSeconds(10));
        Say(rogue, ChatType.World, "再來");
        foreach (string line in new[] { "0", "1", "2", "3", "4", "再來" }) Assert.Equal(line, (await Heard(other)).Content);
    }

    [Fact]
    public async Task A_kingdoms_line_stays_in_it_and_shared_gear_is_shown_as_it_is()
    {
        await using var test = await TestServer.Start();
        using TestClient wei = await test.Enter("甲"), shu = await test.Enter("乙");
        await test.Look(shu, player => { player.Role.Camp = 2; });
        var piece = await test.Look(wei, player =>
        {
            player.Role.Camp = 1;
            player.Give(Cap, 1);
            return player.Gear().Pieces.Values.First(piece => piece.EquipID == Cap).Clone();
        });
        Say(wei, ChatType.State, "密令");
        Assert.Equal("密令", (await Heard(wei)).Content);
        Share(wei, (int)ShareKind.Gear, new Msg.EquipMsg(piece) { StrengthenLv = 999 }.ToByteString());
        Assert.Equal(piece, Msg.EquipMsg.Parser.ParseFrom((await Heard(shu)).ShareData));
    }

    [Fact]
    public async Task An_envelope_pays_once_and_only_until_the_time_that_the_server_knows()
    {
        await using var test = await TestServer.Start();
        using TestClient giver = await test.Enter("甲"), taker = await test.Enter("乙");
        await test.Look(giver, player => player.Did(DeedKind.Recharged, 1, 60));
        var envelope = await taker.Receive<RedEnvolope>(MsgId.SCMD_RED_ENVELOPE_SEND);
        long before = await test.Look(taker, player => player.Count(ItemID.LockedGold));
        taker.Send(MsgId.CCMD_RED_ENVELOPE_OPEN, envelope);
        uint won = (await taker.Receive(MsgId.SCMD_RED_ENVOLOPE_GOT)).Head.sub_id;
        taker.Send(MsgId.CCMD_RED_ENVELOPE_OPEN, envelope);
        Assert.Contains("領過", await taker.Told());
        Assert.Equal(before + won, await test.Look(taker, player => player.Count(ItemID.LockedGold)));

        test.Pass(TimeSpan.FromMinutes(11));
        giver.Send(MsgId.CCMD_RED_ENVELOPE_OPEN, new RedEnvolope(envelope) { Time = long.MaxValue });
        Assert.Contains("過期", await giver.Told());
    }

    [Fact]
    public async Task A_private_line_waits_through_a_restart_and_comes_once()
    {
        await using var test = await TestServer.Start();
        uint away;
        using (var partner = await test.Enter("乙")) away = partner.Role.Uid;
        await test.Restart();
        using (var sender = await test.Enter("甲"))
        {
            Say(sender, ChatType.Chat, "回來找我", away);
            Say(sender, ChatType.World, "好了");
            await Heard(sender);
        }
        await test.Restart();
        foreach (string first in new[] { "回來找我", "我來了" })
        {
            using var back = await TestClient.Enter(test.Server.Game, "乙");
            Say(back, ChatType.World, "我來了");
            Assert.Equal(first, (await Heard(back)).Content);
        }
    }
}
