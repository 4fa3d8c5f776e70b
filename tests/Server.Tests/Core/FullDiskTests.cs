using Qingshi.Protocol;

namespace Qingshi.Server.Tests.Core;

/// <summary>What can't be saved was never done, and whoever asked for it reads why.</summary>
public class FullDiskTests
{
    /// <summary>Nothing can be written any more, as on a full disk.</summary>
    static Task Fill(TestServer test, bool isFull = true) =>
        test.Look(world => { world.Database.Run($"PRAGMA query_only = {(isFull ? 1 : 0)}"); });

    [Fact]
    public async Task Over_midnight_a_request_and_a_sign_in_are_refused_with_the_reason_and_work_once_there_is_room()
    {
        await using var test = await TestServer.Start();
        test.Expect("SqliteException");
        test.Expect("couldn't be copied");
        using var online = await test.Enter("huangzhong", level: 30);
        await test.Look(online, player => player.Give(ItemID.Gold, 10_000));
        await Fill(test);
        test.Pass(TimeSpan.FromDays(1));

        online.Send(MsgId.CCMD_BUY_TRUMPET, param1: 1);
        Assert.Contains("磁碟滿了", await online.Told());
        foreach (int server in new[] { 0, 1 })
        {
            using var comer = await TestClient.Connect(test.Server.Game);
            comer.SignIn("huangzhong", "secret", server);
            Assert.Contains("磁碟滿了", await comer.Told());
        }

        await Fill(test, isFull: false);
        using var later = await test.Enter("huangzhong");
        Assert.Equal("huangzhong", later.Role.Nickname);
    }
}
