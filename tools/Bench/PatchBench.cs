using System.Reflection;
using System.Runtime.Loader;
using Qingshi.Battle;

namespace Qingshi.Bench;

/// <summary>What empty patch slots cost: the same fights, by the game's assemblies and by those that the weaver started from.</summary>
static class PatchBench
{
    const int Count = 40;
    const double Goal = 1.25;

    public static void Run()
    {
        var plain = new Unwoven().LoadFromAssemblyName(typeof(PatchBench).Assembly.GetName());
        var without = (Action)plain.GetType(typeof(PatchBench).FullName!)!.GetMethod(nameof(Fights))!.Invoke(null, null)!;
        var with = Fights();
        Report.Shortest(with, without); // so much code needs longer until the compiler is done with it
        double[] times = Report.Shortest(with, without);
        double ratio = times[0] / times[1];
        Report.Line("a seeded fight with empty patch slots", $"{times[0] / Count:0.00} ms",
            $"{ratio:0.00} × the same without slots, goal {Goal}", ratio <= Goal);
    }

    public static Action Fights()
    {
        var fights = new CampaignFights();
        return () =>
        {
            for (int seed = 0; seed < Count; seed++) FightRunner.Run(fights.SetUp(seed * fights.Stages / Count, seed));
        };
    }

    /// <summary>The game's assemblies once more, as the compiler has left them.</summary>
    sealed class Unwoven : AssemblyLoadContext
    {
        protected override Assembly? Load(AssemblyName name)
        {
            if (name.Name!.Split('.') is not ["Qingshi", var project]) return null;
            var bin = new DirectoryInfo(AppContext.BaseDirectory);
            string kept = Path.GetFullPath($"../../../obj/{project}/{bin.Name}/unwoven/{name.Name}.dll", bin.FullName);
            return LoadFromAssemblyPath(File.Exists(kept) ? kept : Path.Combine(bin.FullName, $"{name.Name}.dll"));
        }
    }
}
