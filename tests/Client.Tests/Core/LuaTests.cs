using System.Reflection;
using System.Runtime.CompilerServices;
using Qingshi.Art;
using Qingshi.Battle;
using Qingshi.Client.Core;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Engine;
using Qingshi.Engine.Nodes;
using Qingshi.Patches;
using Qingshi.Sheets;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Core;

public sealed class LuaTests
{
    const BindingFlags Own =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    static void Run(string script) => LuaMgr.Instance.luaEnv.DoString(script);

    /// <summary>As if the bundle had brought this entry script, or none.</summary>
    static void StartWith(string? main)
    {
        LuaMgr.Close();
        var scripts = (Dictionary<string, string>)typeof(ResourceMgr).GetField("_allLua", Own)!.GetValue(ResourceMgr.Instance)!;
        string packed = scripts["main.lua"];
        scripts["main.lua"] = main!;
        try { _ = LuaMgr.Instance; }
        finally { scripts["main.lua"] = packed; }
    }

    /// <summary>Scripts would reach a closed class by its new name.</summary>
    [Fact]
    public void What_the_rules_for_scripts_name_is_there()
    {
        Assembly[] game = [typeof(Game).Assembly, typeof(Node).Assembly, typeof(Palette).Assembly, typeof(FightLogic).Assembly];
        Faults.None(HotFixConfig.Names.Where(name => name.StartsWith(AppFolders.Product, StringComparison.Ordinal))
            .Where(name => !Array.Exists(game, assembly => assembly.GetType(name) != null)).Select(name => $"there is no {name}"),
            "Whoever renames a class renames it in HotFixConfig, too.");
    }

    [Fact]
    public void The_example_of_the_manual_changes_the_city_and_a_fight_until_the_next_start()
    {
        string manual = File.ReadAllText(Path.Combine(ContentFolder.Path, "..", "docs", "patches.md"));
        using var game = PlayWorld.InCity();
        var plain = HealthAfterFight();
        StartWith(manual.Split("```")[1]["lua".Length..]);
        Assert.NotEqual(plain, HealthAfterFight());
        Assert.Equal("今日城中有喜事。", QuietText());
        game.Restart();
        Assert.NotEqual("今日城中有喜事。", QuietText());
        Assert.Equal(plain, HealthAfterFight());

        static long[] HealthAfterFight()
        {
            var tables = JsonMgr.GetSingleton();
            var waves = UnitStart.Waves(tables, tables.GetCopyLevelByID(10102)!.monster);
            var fight = new FightLogic(new FightTables(tables), new Random(1)) { PVEAutoFight = true };
            fight.SetFightUnit(LineUps.Own(StubType.PVE), waves, EFightType.Pve);
            FightRunner.Run(fight);
            return [.. fight.Fighters.Concat(fight.EnemyFighters.SelectMany(wave => wave)).Select(unit => unit.CurHP)];
        }

        string QuietText()
        {
            game.View<MainView>().Init();
            return game.View<MainView>().quiet_txt.Text;
        }
    }

    [Theory]
    [InlineData(null, "main.lua is missing")]
    [InlineData("\nif then", "main.lua:2")]
    [InlineData("patch(CS.Util, 'Judge', function() return 9 end)\nerror('no luck')", "main.lua:2: no luck")]
    public void A_bad_entry_script_costs_one_line_and_leaves_no_patch(string? main, string complaint)
    {
        using var game = new GameWorld();
        game.Expect("without patches");
        StartWith(main);
        Assert.Contains(complaint, Assert.Single(game.Errors.All));
        Assert.Equal(1, Util.Judge(5));
    }

    [Fact]
    public void Scripts_hear_events_and_run_routines_but_reach_no_file()
    {
        using var game = new GameWorld();
        Run("""
            CS.ZEventSystem.Register('drum', function(beats)
                CS.ProcessCtrl.Instance:GoCoroutine('march', function()
                    coroutine.yield(CS.Wait(0.01))
                    CS.Role.Instance.CoprsName = '鼓' .. beats
                end)
            end, 'Call')
            """);
        ZEventSystem.Dispatch("drum", 3);
        Assert.Equal("", Role.Instance.CoprsName);
        game.Driver.Frames(5);
        Assert.Equal("鼓3", Role.Instance.CoprsName);

        string[] forbidden = ["return CS.HotUpdate", "return CS.PathUtil", "return CS.SafeFile", "patch(CS.AnalyzeMgr, 'get_File', print)"];
        Assert.All(forbidden, script => Assert.Throws<LuaException>(() => Run(script)));
        game.Expect("register failed");
        Run("CS.ZEventSystem.Register('drum', CS.Role.Instance, 'GetType')");
        Assert.Single(game.Errors.All);
    }

    [Fact]
    public void Scripts_see_which_screens_are_open()
    {
        using var game = PlayWorld.InCity(level: 20);
        UIFace.GetSingleton().Open(UIID.Bag);
        UIFace.GetSingleton().Open(UIID.Majesty);
        Run("""
            local face = CS.UIFace.GetSingleton()
            assert(face.backList[1] == CS.UIID.Bag and face.backList[2] == CS.UIID.Majesty)
            assert(face.openList[face.openList.Count - 1] == CS.UIID.Majesty and face:GetCtrl(CS.UIID.Bag).isOpen)
            face:Close(CS.UIID.Majesty)
            assert(face.backList.Count == 2 and not face:GetCtrl(CS.UIID.Majesty).isOpen)
            """);
    }

    [Fact]
    public void Scripts_reach_figures_their_cameras_and_the_colours()
    {
        using var game = new GameWorld();
        Sample.Open("hero-card");
        var stand = game.View<HeroDetailView>().figure.Node;
        Run("""
            CS.ZEventSystem.Register('pose', function(stand)
                stand:Get(CS.FigureStand).Figure.Actor:Play('Sit')
                local board = stand:Get(CS.UIBillboard)
                board.Cam.Ink, board.BackgroundColor = 3, CS.Palette.Gold
            end, 'Call')
            """);
        ZEventSystem.Dispatch("pose", stand);
        var board = stand.Get<UIBillboard>()!;
        Assert.Equal(("Sit", 3f, Palette.Gold), (stand.Get<FigureStand>()!.Figure!.Actor.Playing, board.Cam.Ink, board.BackgroundColor));
    }

    [Fact]
    public void The_cipher_service_needs_its_settings_and_takes_only_marked_data()
    {
        using var game = new GameWorld();
        byte[] end = [.. Enumerable.Repeat((byte)7, 16)], marked = [1, .. end];
        Assert.Null(CryptoService.CreateEncryptByte(marked));
        foreach (var (name, value) in new[] { ("CipherKey", new byte[32]), ("CipherIV", new byte[16]), ("CipherEnd", end) })
            Preferences.Set(name, Convert.ToHexString(value));
        Assert.Same(marked, CryptoService.CreateEncryptByte(marked));
        Assert.Null(CryptoService.CreateEncryptByte(end));
        Assert.Null(CryptoService.CreateEncryptByte([.. end, 1]));
        Assert.Null(CryptoService.CreateDescryptByte(marked));
    }

    /// <summary>The runtime refuses code that the weaver has spoilt when it compiles it.</summary>
    [Fact]
    public void Woven_methods_are_valid_code()
    {
        var methods = typeof(LuaMgr).Assembly.GetTypes().Where(type => !type.ContainsGenericParameters && !type.Name.StartsWith('<'))
            .SelectMany(type => type.GetMembers(Own).OfType<MethodBase>())
            .Where(method => !method.ContainsGenericParameters && method.GetMethodBody() != null)
            .DistinctBy(method => (method.IsConstructor, method.IsStatic, method.DeclaringType!.IsValueType,
                (method as MethodInfo)?.ReturnType,
                string.Join(',', method.GetParameters().Select(parameter => parameter.ParameterType))));
        Assert.All(methods, method => RuntimeHelpers.PrepareMethod(method.MethodHandle));
    }
}
