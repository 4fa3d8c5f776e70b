using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Text;

namespace Qingshi.Layouts;

/// <summary>
/// Writes a class for each layout, with a field for each named child, and a list of all classes that layouts name. A field
/// whose child is gone from the layout is gone from the class, so the build finds what no longer fits.
/// </summary>
[Generator]
public sealed class BinderGenerator : IIncrementalGenerator
{
    const string Ending = "Base", Space = "Qingshi.Client.Views";

    static readonly DiagnosticDescriptor Faulty = new("LAYOUT", "Faulty layout", "{0}", "Layouts", DiagnosticSeverity.Error, true);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var files = context.AdditionalTextsProvider.Where(static file => file.Path.EndsWith(".xml"))
            .Select(static (file, stop) => new LayoutParser(file.Path).Parse(file.GetText(stop)?.ToString() ?? ""));

        var handWritten = context.SyntaxProvider.CreateSyntaxProvider(
            static (node, _) => node is ClassDeclarationSyntax { BaseList: { } bases, TypeParameterList: null,
                Parent: BaseNamespaceDeclarationSyntax } && BinderIn(bases) != null,
            static (found, _) =>
                Describe((ClassDeclarationSyntax)found.Node)).Collect()
            .Combine(context.CompilationProvider.Select(static (compilation, _) => new Many<HandWritten>(Referenced(compilation))))
            .Select(static (both, _) => new Many<HandWritten>([.. both.Left, .. both.Right.Items]));

        context.RegisterSourceOutput(files.Combine(handWritten), static (output, both) => WriteBinders(output, both.Left, both.Right));
        context.RegisterSourceOutput(files.Collect().Select(static (all, _) => new Many<LayoutFile>(all)).Combine(handWritten),
            static (output, both) => WriteList(output, both.Left, both.Right));
    }

    static string? BinderIn(BaseListSyntax bases) =>
        bases.Types[0].Type is IdentifierNameSyntax { Identifier.Text: var name } && name.EndsWith(Ending)
            ? name.Substring(0, name.Length - Ending.Length)
            : null;

    static HandWritten Describe(ClassDeclarationSyntax found) => new(
        found.Identifier.Text, ((BaseNamespaceDeclarationSyntax)found.Parent!).Name.ToString(),
        BinderIn(found.BaseList!)!, found.Modifiers.Any(SyntaxKind.PublicKeyword));

    /// <summary>Those that the binders of other projects have there.</summary>
    static IEnumerable<HandWritten> Referenced(Compilation compilation) =>
        from assembly in compilation.SourceModule.ReferencedAssemblySymbols
        where Inner(assembly.GlobalNamespace, Space.Split('.')) != null
        from type in Types(assembly.GlobalNamespace)
        let binder = type.BaseType
        where binder != null && binder.Name.EndsWith(Ending) && binder.ContainingNamespace.ToString() == Space
        select new HandWritten(type.Name, type.ContainingNamespace.ToString(),
            binder.Name.Substring(0, binder.Name.Length - Ending.Length), type.DeclaredAccessibility == Accessibility.Public);

    static INamespaceSymbol? Inner(INamespaceSymbol space, IEnumerable<string> path) =>
        path.Aggregate((INamespaceSymbol?)space, static (found, name) =>
            found?.GetNamespaceMembers().FirstOrDefault(inner => inner.Name == name));

    static IEnumerable<INamedTypeSymbol> Types(INamespaceSymbol space) =>
        space.GetTypeMembers().Concat(space.GetNamespaceMembers().SelectMany(Types));

    /// <summary>The class that stands for a binder: one of the same name first, then any that derives from it.</summary>
    static HandWritten? ClassOf(string binder, Many<HandWritten> all)
    {
        HandWritten? other = null;
        foreach (var found in all.Items)
        {
            if (found.Binder != binder) continue;
            if (found.Name == binder) return found;
            other ??= found;
        }
        return other;
    }

    static void WriteBinders(SourceProductionContext output, LayoutFile file, Many<HandWritten> handWritten)
    {
        foreach (var fault in file.Faults.Items)
        {
            var place = new LinePosition(fault.Line, fault.Column);
            output.ReportDiagnostic(Diagnostic.Create(Faulty, Location.Create(fault.File, default, new(place, place)), fault.Text));
        }
        foreach (var binder in file.Binders.Items)
        {
            bool isPublic = ClassOf(binder.Name, handWritten) is not { IsPublic: false };
            var code = Begin();
            code.AppendLine($"/// <summary>The named children in {binder.Place}.xml.</summary>");
            code.AppendLine($"{(isPublic ? "public" : "internal")} class {binder.Name}{Ending} : {binder.Base}, IBinder\n{{");
            code.AppendLine("    public Node mTransform => Node;");
            foreach (var part in binder.Parts.Items)
            {
                var (type, open) = TypeOf(part.Type, handWritten);
                if (part.Path == null)
                    code.AppendLine($"    [System.Obsolete({SymbolDisplay.FormatLiteral(Several(binder, part), true)}, true)]");
                code.AppendLine($"    {(open ? "public" : "internal")} {type} {part.Field} = null!;");
            }
            code.AppendLine("\n    void IBinder.Bind()\n    {");
            foreach (var part in binder.Parts.Items.Where(part => part.Path != null))
                code.AppendLine(
                    $"        {part.Field} = " +
                    $"this.Part<{TypeOf(part.Type, handWritten).Name}>({SymbolDisplay.FormatLiteral(part.Path!, true)});");
            code.AppendLine("    }\n}");
            output.AddSource($"{binder.Place}.{binder.Name}.g.cs", SourceText.From(code.ToString(), Encoding.UTF8));
        }
    }

    static string Several(Binder binder, Part part) =>
        $"{binder.Place}.xml has several children called {part.Field}. " +
        $"Say which: PARENT_{part.Field}, or the name that field=\"…\" gives it there.";

    static (string Name, bool IsPublic) TypeOf(string type, Many<HandWritten> handWritten) =>
        type.EndsWith(Ending) && ClassOf(type.Substring(0, type.Length - Ending.Length), handWritten) is { } found
            ? (found.FullName, found.IsPublic)
            : (type, true);

    static void WriteList(SourceProductionContext output, Many<LayoutFile> files, Many<HandWritten> handWritten)
    {
        var code = Begin();
        code.AppendLine(
            "static class LayoutClasses\n{\n    [System.Runtime.CompilerServices.ModuleInitializer]\n    internal static void " +
            "Register()\n    {");
        foreach (string name in files.Items.SelectMany(file => file.Binders.Items).Select(binder => binder.Name).Distinct())
            code.AppendLine(
                $"        global::Qingshi.Engine.Layouts.Register<{ClassOf(name, handWritten)?.FullName ?? name + Ending}>(\"{name}\");");
        foreach (string name in files.Items.SelectMany(file => file.Components.Items).Distinct())
            code.AppendLine($"        global::Qingshi.Engine.Layouts.Register<{name}>(\"{name}\");");
        code.AppendLine("    }\n}");
        output.AddSource("LayoutClasses.g.cs", SourceText.From(code.ToString(), Encoding.UTF8));
    }

    static StringBuilder Begin() => new("""
        // <auto-generated/>
        #nullable enable
        #pragma warning disable
        using Qingshi.Engine;
        using Qingshi.Engine.Nodes;
        using Qingshi.Engine.UI;
        using Qingshi.Client.UI;
        using Qingshi.Client.Items;

        namespace Qingshi.Client.Views;


        """);
}
