using Google.Protobuf;
using Qingshi.Client.Core;
using Qingshi.Client.Login;
using Qingshi.Client.Players;
using Qingshi.Client.UI;
using Qingshi.Engine;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Login;

/// <summary>What single messages of the servers do.</summary>
public sealed class LoginModuleTests : IDisposable
{
    readonly GameWorld _game = new();

    static LoginModule Module => LoginModule.GetSiongleton();

    static void Receive(MsgId id, IMessage? body = null, int subId = 0, uint param1 = 0, uint param2 = 0)
    {
        ModuleBase module = id.Module() == (int)ModuleId.MODULE_MISC ? MiscModule.GetSiongleton() : Module;
        module.OnMsg(new(id, (uint)subId, param1, param2, body?.ToByteArray()));
    }

    static Msg.ServerList List(params (uint Serial, uint State, uint Count)[] servers) => new()
    {
        Items = { servers.Select(server => new Msg.ServerItem { Serial = server.Serial, State = server.State, Count = server.Count }) },
    };

    [Fact]
    public void Servers_are_rated_by_their_players_and_the_test_server_stays_apart()
    {
        var tables = JsonMgr.GetSingleton();
        var list = List((1000, 1, 0), (1, 1, 0), (2, 0, 0), (3, 1, 50), (4, 1, 300), (5, 1, 5000));
        Module.handleServerList(list);
        Assert.Equal([(1u, 4u), (2u, 0u), (3u, 1u), (4u, 2u), (5u, 3u)], list.Items.Select(server => (server.Serial, server.State)));

        tables.GetClientCfg().test = 1;
        list = List((1, 1, 0), (1000, 1, 0));
        Module.handleServerList(list);
        tables.GetClientCfg().test = 0;
        Assert.Equal(1000u, Assert.Single(list.Items).Serial);
    }

    [Theory]
    [InlineData(0, 50, 0, 0)]
    [InlineData(50, 50, 0, 49)]
    [InlineData(51, 50, 1, 50)]
    [InlineData(51, 100, 0, 0)]
    [InlineData(120, 100, 20, 69)]
    [InlineData(120, 150, 0, 19)]
    public void Blocks_of_servers_count_from_the_newest(int count, int begin, int first, int last)
    {
        var all = Enumerable.Range(0, count).Select(serial => new Msg.ServerItem { Serial = (uint)serial }).ToArray();
        var block = SelectGranuleView.Block(all, begin).Select(server => (int)server.Serial);
        Assert.Equal(count == 0 ? [] : Enumerable.Range(first, last - first + 1), block);
    }

    [Fact]
    public void Each_sign_in_builds_the_same_tree_of_red_dots()
    {
        var player = new Msg.RoleMsg { Uid = 7, Nickname = "餘墨", Level = 3, Camp = 1 };
        Receive(MsgId.SCMD_AUTH_SUCCEEDED, player);
        var dots = NotifyMgr.Instance;
        string[] names = [.. dots.AllNotifyNodes.Keys];
        Assert.Superset(
            new HashSet<string> { "Activity_MailBox", "RecruitList_Recruit_highgradetalent_btn_highgradebuyone_btn",
                "common_tog_queen_btn", "Sevendays_Hebdomad_tow_btn", "Hero_btn_HeroInfo11310" },
            names.ToHashSet());
        Assert.Equal([6, 1], dots.GetNotifyNode("Sevendays_Hebdomad_tow_btn")!.CheckParams);
        Receive(MsgId.SCMD_AUTH_SUCCEEDED, player);
        Assert.Equal(names, dots.AllNotifyNodes.Keys);
        Role.Instance.Clear();
        Assert.Empty(dots.AllNotifyNodes);
        Assert.Equal("", _game.Failures);
    }

    [Fact]
    public void The_trumpet_comes_with_the_level()
    {
        int least = (int)JsonMgr.GetSingleton().GetGlobalIntByID(2115)!.value;
        Role.Instance.Level = least - 1;
        Assert.False(Module.isRegister);
        Role.Instance.Level = least;
        Assert.True(Module.isRegister);
    }

    [Fact]
    public void A_refusal_ends_all_waiting_and_is_read_unless_nobody_knows_it()
    {
        _game.Expect("服务器发生未知错误");
        foreach (var (code, text) in new[] { (1, null), (2105, JsonMgr.GetSingleton().Text(2105)), (70000, "錯誤碼:70000,未找到對應描述") })
        {
            CanvasView.Instance.OpenWaiting(241);
            Receive(MsgId.SCMD_ERROR_RESP, subId: code);
            Assert.False(CanvasView.Instance.IsWaiting);
            Assert.Equal(text, Notices().LastOrDefault());
        }

        static IEnumerable<string> Notices() =>
            CanvasView.Instance.notice_pop.GetAll<Qingshi.Engine.UI.Label>().Where(label => label.Running).Select(label => label.Text);
    }

    [Fact]
    public void Analytics_writes_only_when_switched_on_and_names_nobody()
    {
        var analyze = AnalyzeMgr.Instance;
        analyze.OnBattleStart("1");
        Assert.False(File.Exists(AnalyzeMgr.File));
        Preferences.Set("Analytics", 1);
        analyze.OnLogin("桃園結義", "liubei", AnalyzeMgr.AccountType.Registered, "劉玄德", 9);
        analyze.OnChangeName("劉皇叔");
        analyze.OnLevelUp(10);
        analyze.OnBattleEnd("7", false);
        analyze.OnReset();
        analyze.OnLevelUp(11);
        string log = File.ReadAllText(AnalyzeMgr.File);
        Assert.Equal(["login", "name", "level", "lost"],
            log.Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(line => line.Split('\t')[1]));
        Assert.DoesNotMatch("liubei|劉", log);
    }

    public void Dispose() => _game.Dispose();
}
