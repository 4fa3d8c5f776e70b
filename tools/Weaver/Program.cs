using System.Runtime;
using Mono.Cecil;
using Mono.Cecil.Cil;
using Qingshi.Patches;
using Qingshi.Weaver;

if (args is not [var assembly, var referenceList])
{
    Console.Error.WriteLine("weaver ASSEMBLY FILE   weaves patch slots into the assembly; the file lists its references, one a line");
    return 2;
}

string folder = Path.GetDirectoryName(Path.GetFullPath(assembly))!, symbols = Path.ChangeExtension(assembly, "pdb");

// What the last run needed is compiled on another core meanwhile.
ProfileOptimization.SetProfileRoot(folder);
ProfileOptimization.StartProfile("luaweave.profile");

string unwoven = Directory.CreateDirectory(Path.Combine(folder, "unwoven")).FullName;
var references = new References(File.ReadAllLines(referenceList));

// The compiler's own output is kept: a changed weaver starts from it again, and the bench compares with it.
if (!IsWoven())
    foreach (string file in new[] { assembly, symbols }) File.Copy(file, Kept(file), overwrite: true);

using var module = ModuleDefinition.ReadModule(Kept(assembly),
    new() { InMemory = true, AssemblyResolver = references, SymbolReaderProvider = new PortablePdbReaderProvider() });
File.WriteAllLines(Path.Combine(folder, "without-slots.txt"), new Slots(module).Weave());

MemoryStream code = new(), lines = new();
module.Write(code, new() { SymbolWriterProvider = new PortablePdbWriterProvider(), SymbolStream = lines, DeterministicMvid = true });
Replace(symbols, lines);
Replace(assembly, code);
return 0;

string Kept(string file) => Path.Combine(unwoven, Path.GetFileName(file));

bool IsWoven() => File.ReadAllBytes(assembly).AsSpan().IndexOf(System.Text.Encoding.UTF8.GetBytes($"\0{HotFixConfig.SlotClass}\0")) >= 0;

static void Replace(string file, MemoryStream content)
{
    File.WriteAllBytes(file + ".new", content.ToArray());
    File.Move(file + ".new", file, overwrite: true);
}
