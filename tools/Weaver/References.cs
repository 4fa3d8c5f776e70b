using Mono.Cecil;

namespace Qingshi.Weaver;

/// <summary>The assemblies that the compiler saw; each is read when it is first needed.</summary>
sealed class References(string[] files) : IAssemblyResolver
{
    readonly Dictionary<string, AssemblyDefinition> _read = [];

    public AssemblyDefinition Resolve(AssemblyNameReference name, ReaderParameters parameters) => Resolve(name);

    public AssemblyDefinition Resolve(AssemblyNameReference name)
    {
        if (_read.TryGetValue(name.Name, out var known)) return known;
        string file = Array.Find(files, file => Path.GetFileNameWithoutExtension(file) == name.Name)
            ?? throw new AssemblyResolutionException(name);
        return _read[name.Name] = AssemblyDefinition.ReadAssembly(file, new() { AssemblyResolver = this });
    }

    public void Dispose()
    {
        foreach (var assembly in _read.Values) assembly.Dispose();
    }
}
