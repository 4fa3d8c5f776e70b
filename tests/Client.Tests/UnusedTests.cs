using Mono.Cecil;
using Qingshi.Patches;
using Qingshi.Sheets;

namespace Qingshi.Client.Tests;

/// <summary>
/// Whoever finds a member that nobody uses looks for its other half. Needs all projects in their present state, as `./test` builds them.
/// </summary>
public sealed class UnusedTests
{
    /// <summary>By whom the others are called.</summary>
    static readonly Dictionary<string, string> s_known = new()
    {
        ["StartupHook.Initialize"] = "the runtime",
        ["Qingshi.Playing.Heard/Ear.Hear"] = "a delegate for any event, made by its name",
        ["Qingshi.Patches.LuaListener.Call"] = "scripts",
    };

    [Fact]
    public void Somebody_uses_each_member()
    {
        string built = Path.Combine(ContentFolder.Path, "..", "artifacts", "bin");
        var modules = Directory.GetDirectories(built).Select(Path.GetFileName)
            .Select(project => Path.Combine(built, project!, "release", $"Qingshi.{project}.dll")).Where(File.Exists)
            .Select(file => ModuleDefinition.ReadModule(file)).ToArray();
        try
        {
            var used = modules.SelectMany(module => module.GetTypes()).SelectMany(type => type.Methods).Where(method => method.HasBody)
                .SelectMany(method => method.Body.Instructions.Select(step => step.Operand).OfType<MethodReference>()
                    .Select(Name).Where(name => name != Name(method))).ToHashSet();
            string[] unused =
            [
                .. from module in modules
                   where !IsOpenToScripts(module) && !module.Name.Contains("Tests") && !module.Name.Contains("Samples")
                   from type in module.GetTypes()
                   where !type.FullName.Contains('<') && !HotFixConfig.Callable.Contains(type.FullName)
                   from member in MembersOf(type)
                   where !member.Methods.Any(method => used.Contains(Name(method)))
                   select $"{type.FullName}.{member.Name}",
            ];
            Faults.None(unused.Except(s_known.Keys), "Nobody uses them, not even a test: delete them.");
            Faults.None(s_known.Keys.Except(unused), "No longer so: take the line out of the list.");
        }
        finally
        {
            foreach (var module in modules) module.Dispose();
        }
    }

    /// <summary>Scripts may use whatever the slots are woven into.</summary>
    static bool IsOpenToScripts(ModuleDefinition module) => module.GetType(HotFixConfig.SlotClass) != null;

    /// <summary>All but what is called by another name, or by none: what fulfils an interface, operators, entry points.</summary>
    static IEnumerable<(string Name, MethodDefinition[] Methods)> MembersOf(TypeDefinition type)
    {
        (string Name, MethodDefinition?[] Methods)[] members =
        [
            .. type.Properties.Select(property => (property.Name, new[] { property.GetMethod, property.SetMethod })),
            .. type.Events.Select(happening => (happening.Name, new[] { happening.AddMethod })),
            .. type.Methods.Where(method => !method.IsSpecialName && !method.Name.Contains('<') && method != type.Module.EntryPoint
                && method.Name is not ("Deconstruct" or "PrintMembers")).Select(method => (method.Name, new[] { method })),
        ];
        return members.Select(member => (member.Name, member.Methods.OfType<MethodDefinition>().ToArray()))
            .Where(member => !member.Item2.Any(method => method.IsVirtual));
    }

    static string Name(MethodReference method) =>
        $"{method.DeclaringType.GetElementType().FullName}.{method.Name}/{method.Parameters.Count}";
}
