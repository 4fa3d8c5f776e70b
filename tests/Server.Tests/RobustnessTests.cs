using System.Net;
using Qingshi.Protocol;

namespace Qingshi.Server.Tests;

public class RobustnessTests
{
    [Fact]
    public async Task Nonsense_costs_one_line_in_the_log_and_its_own_connection_at_most()
    {
        await using var test = await TestServer.Start();
        using var bystander = await test.Enter("zhugeliang");
        test.Expect("closed");
        var random = new Random(4);
        foreach (uint length in new[] { Frame.MaxSize - MsgHead.Size + 1u, uint.MaxValue })
        {
            using var liar = await TestClient.Connect(test.Server.Game);
            var head = new byte[MsgHead.Size];
            new MsgHead(MsgId.CCMD_ROLE_AUTH, 0, 0, 0, length).Write(head);
            liar.SendBytes(head);
            Assert.Null(await liar.Next());
        }
        for (int i = 0; i < 20; i++)
        {
            using var noise = await TestClient.Connect(test.Server.Game);
            var bytes = new byte[200];
            random.NextBytes(bytes);
            noise.SendBytes(bytes);
            Assert.Null(await noise.Next());
        }
        Assert.Equal(22, test.Errors.Count(line => line.Contains("closed")));

        var largest = Frame.Build(MsgId.CCMD_ROLE_NAME, new Msg.EnterMsg { Name = new string('x', Frame.MaxSize - MsgHead.Size - 4) });
        Assert.Equal(Frame.MaxSize, largest.Length);
        bystander.SendBytes(largest);
        Assert.Contains("太多", await bystander.Told());

        bystander.Send(MsgId.CCMD_KEEP_ALIVE);
        Assert.Null((await bystander.Receive(MsgId.CCMD_KEEP_ALIVE)).Body);
    }

    [Fact]
    public async Task Update_files_are_offered_and_nothing_beside_them()
    {
        var folder = Directory.CreateTempSubdirectory("qingshi");
        File.WriteAllText(Path.Combine(folder.CreateSubdirectory("updates").FullName, "ver.uab"), "1.0.3");
        File.WriteAllText(Path.Combine(folder.FullName, "secret"), "x");
        await using (var test = await TestServer.Start(options => options with { UpdateFolder = Path.Combine(folder.FullName, "updates") }))
        {
            using var http = new HttpClient { BaseAddress = test.Server.Updates };
            Assert.Equal("1.0.3", await http.GetStringAsync("ver.uab"));
            Assert.Equal(HttpStatusCode.NotFound, (await http.GetAsync("%2e%2e/secret")).StatusCode);
        }
        folder.Delete(true);
    }

    /// <summary>
    /// Each sale moves cloth out of one record and copper into another: both or neither, and never less than was answered.
    /// </summary>
    [Fact]
    public async Task Killed_at_any_moment_the_server_keeps_every_answered_request_whole()
    {
        const int cloth = 1_000_000;
        string folder = Directory.CreateTempSubdirectory("qingshi").FullName;
        TestServer.WriteRules(folder);
        long price = TestServer.Options(folder).Tables.GetItemConfigByID(TestServer.Cloth)!.price;
        var random = new Random(7);
        int answered = 0;
        for (int round = 0; round <= 12; round++)
        {
            await using var server = await ServerProcess.Start(folder);
            using var player = await TestClient.Connect(server.Game);
            player.Register("huangzhong", "secret");
            player.SignIn("huangzhong", "secret");
            if (round == 0)
            {
                player.Send(MsgId.CCMD_ROLE_REG_CHARTER, new Msg.RoleMsg { Nickname = "漢升", HeadID = 10302 });
                player.Gm(TestServer.Cloth, cloth);
                await player.Receive(MsgId.SCMD_GM_UPDATE_ROLE_BASE);
            }
            else
            {
                var items = await player.Receive<ItemCollect>(MsgId.SCMD_ROLE_ITEMS);
                var role = await player.Receive<Msg.RoleMsg>(MsgId.SCMD_AUTH_SUCCEEDED);
                int sold = cloth - items.Items.Single(item => item.ItemID == TestServer.Cloth).ItemNum;
                Assert.Equal((ulong)(sold * price), role.Coin);
                Assert.InRange(sold, answered, answered + Sales);
                answered = sold;
            }

            for (int i = 0; i < Sales; i++) player.Send(MsgId.CCMD_SALE_ITEM, subId: TestServer.Cloth, param2: 1);
            for (int i = random.Next(Sales); i > 0; i--, answered++) await player.Receive(MsgId.SCMD_SALE_ITEM);
            server.Kill();
        }
        Directory.Delete(folder, true);
    }

    const int Sales = 100;
}
