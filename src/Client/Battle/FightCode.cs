using System.Reflection;
using System.Runtime.CompilerServices;
using Qingshi.Battle;
using Qingshi.Engine.Rendering;

namespace Qingshi.Client.Battle;

/// <summary>
/// While the player looks at the city, another processor compiles what a fight runs: otherwise its first blows and skills would
/// hold up their frames. Nothing is compiled where nothing is drawn.
/// </summary>
static class FightCode
{
    const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance
        | BindingFlags.DeclaredOnly;

    static Task? s_compiling;

    public static void Prepare()
    {
        if (Studio.Opened != null) s_compiling ??= Task.Run(Compile);
    }

    static void Compile()
    {
        var screens = typeof(FightCode).Assembly.GetTypes().Where(type => type.Namespace == typeof(FightCode).Namespace);
        foreach (var type in typeof(FightLogic).Assembly.GetTypes().Concat(screens))
        {
            if (type.ContainsGenericParameters) continue;
            foreach (var method in type.GetMethods(Own).Cast<MethodBase>().Concat(type.GetConstructors(Own)))
                if (!method.IsAbstract && !method.ContainsGenericParameters) RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
    }
}
