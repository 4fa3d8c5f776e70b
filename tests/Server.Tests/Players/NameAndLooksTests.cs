using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Server.Tests.Players;

public class NameAndLooksTests
{
    [Fact]
    public async Task A_name_can_be_seen_whole_and_is_mistaken_for_no_other()
    {
        await using var test = await TestServer.Start();
        using var first = await test.Enter("Lubu");
        using var player = await test.Enter("diaochan");
        string rival = await test.Look(world => world.Rivals[0].Name);
        foreach (var (name, words) in new[]
        {
            ("\u200B", "文字"), ("\u3164", "文字"), ("..", "文字"), ("Lu\u200Bbu", "文字"), ("\u202E布呂", "文字"), ("Lubu\uFE0F", "文字"),
            ("<color=red>", "文字"), ("{0}", "文字"), ("呂\u3000布", "空格"), ("LUBU", "有人用"), (rival, "有人用"),
        })
        {
            player.Send(MsgId.CCMD_ROLE_NAME, new Msg.EnterMsg { Name = name });
            Assert.Contains(words, await player.Told());
        }
    }

    /// <summary>As many characters as a name may have; the rare ones take two units of a string.</summary>
    const string Longest = "𠮷𠮷𠮷𠮷𠮷𠮷𠮷𠮷𠮷美周郎";

    [Fact]
    public async Task A_name_is_checked_before_it_is_paid_and_looks_have_to_be_owned()
    {
        await using var test = await TestServer.StartGame();
        using (var player = await test.Enter("zhouyu"))
        {
            player.Send(MsgId.CCMD_CHANGE_CAMP, subId: 3);
            await player.Receive(MsgId.SCMD_RESP_CHANGE_CAMP); // with a welcome of 150 gold
            foreach (var (name, reason) in new (string, ErrorConst?)[]
                { ("客服小喬", ErrorConst.包含遮罩字元), ("周 瑜", null), ("一二三四五六七八九十一二三", null) })
            {
                player.Send(MsgId.CCMD_ROLE_NAME, new Msg.EnterMsg { Name = name });
                Assert.Equal(reason, await player.Refused());
            }
            for (int click = 0; click < 2; click++) // the second costs nothing: 50 gold wouldn't pay for it
            {
                player.Send(MsgId.CCMD_ROLE_NAME, new Msg.EnterMsg { Name = Longest });
                await player.Receive(MsgId.SCMD_ROLE_NAME);
            }
            player.Send(MsgId.CCMD_ROLE_NAME, new Msg.EnterMsg { Name = "公瑾" });
            Assert.Equal(ErrorConst.金錠不足, await player.Refused());
            player.Gm((int)ItemID.Gold, 49);
            player.Gm((int)ItemID.LockedGold, 99); // one purse has to hold the price
            player.Send(MsgId.CCMD_ROLE_NAME, new Msg.EnterMsg { Name = "公瑾" });
            Assert.Equal(ErrorConst.金錠不足, await player.Refused());

            int hero = 11340;
            foreach (var (kind, id, allowed) in new[] { (1, hero, 1), (1, 11310, 0), (2, 20608, 1), (2, 20606, 0), (3, 20600, 0) })
            {
                player.Send(MsgId.CCMD_ROLE_CASE, subId: kind, param2: id);
                Assert.Equal((uint)allowed, (await player.Receive(MsgId.SCMD_ROLE_CASE)).Head.param2);
            }
        }
        using var back = await test.Enter("zhouyu");
        Assert.Equal((Longest, 11340, 20608), (back.Role.Nickname, back.Role.HeadID, back.Role.FrameId));
    }
}
