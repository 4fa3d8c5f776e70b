using System.Reflection;
using Qingshi.Patches;

namespace Qingshi.Client.Core;

/// <summary>Owns the scripts' world from the first change of scene on, and runs their entry script. See docs/patches.md.</summary>
public sealed class LuaMgr : Singleton<LuaMgr>, IUpdate
{
    /// <summary>Where the classes lie that scripts can name.</summary>
    static readonly Assembly[] s_game =
    [
        typeof(LuaMgr).Assembly, typeof(Qingshi.Battle.FightLogic).Assembly, typeof(Tables.JsonMgr).Assembly,
        typeof(Protocol.MsgId).Assembly, typeof(Node).Assembly, typeof(System.Numerics.Vector2).Assembly,
        typeof(Palette).Assembly, typeof(SkiaSharp.SKColor).Assembly,
    ];

    /// <summary>Known before the manager is, since the entry script runs while that is made.</summary>
    static LuaEnv? s_env;

    static LuaMgr() => NodeTree.Emptied += Close;

    public LuaEnv luaEnv { get; }

    public LuaMgr()
    {
        // A script that changes the scene asks for the manager again, and must not start over.
        bool isRunning = s_env != null;
        luaEnv = s_env ??= new(s_game, module => ResourceMgr.Instance.LoadLua(module + ".lua"), Log.Info);
        if (isRunning) return;
        ProcessCtrl.Instance.AddUpdate(this);
        ProcessCtrl.Instance.Quitting += Close;
        try { luaEnv.DoString("require 'main'"); }
        catch (LuaException failure)
        {
            luaEnv.Dispose(); // half of a repair may be worse than none
            Log.Error($"The game goes on without patches: {failure.Message}");
        }
    }

    public void Update() => luaEnv.Tick();

    public void CollectGarbage()
    {
        try { luaEnv.DoString("collectgarbage('collect')"); }
        catch (LuaException failure) { Log.Error(failure.Message); }
    }

    /// <inheritdoc cref="LuaEnv.Forbids"/>
    public static bool Forbids(MethodInfo method) => s_env?.Forbids(method) == true;

    /// <summary>Empties every slot; the next use begins anew.</summary>
    public static void Close()
    {
        s_env?.Dispose();
        s_env = null;
        Forget();
    }
}
