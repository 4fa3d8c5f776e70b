using System.Runtime.CompilerServices;
using Qingshi.Art;

// The world, its clock and the window are one for the whole process, as in the game.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Qingshi.Engine.Tests;

static class Setup
{
    [ModuleInitializer]
    internal static void UseStyles() => LacquerAndPaper.Use();
}
