using Mono.Cecil;
using Mono.Cecil.Cil;

namespace Qingshi.Client.Tests;

/// <summary>One class of the client uses another, by this member. Constants leave no trace in compiled code.</summary>
/// <param name="Member">Empty where only the type is named, as for a base or a parameter.</param>
sealed record Use(TypeReference By, TypeReference Of, string Member)
{
    const string Root = "Qingshi.Client", Binders = Root + ".Views";

    public static Use[] All()
    {
        using var module = ModuleDefinition.ReadModule(typeof(Client).Assembly.Location);
        // The class of a layout stands for whatever derives from it.
        var screens = module.Types.Where(type => type.BaseType is TypeDefinition { Namespace: Binders })
            .ToLookup(type => type.BaseType.FullName);
        return
        [
            .. from type in module.GetTypes()
               from use in UsedBy(type)
               from used in Parts(use.Type)
               let pair = new Use(Screen(Outer(type)), Screen(Outer(used)), use.Member)
               where FolderOf(pair.By) != "" && FolderOf(pair.Of) != "" && pair.By != pair.Of
               select pair,
        ];

        TypeReference Screen(TypeReference type) => screens[type.FullName].FirstOrDefault(type);
    }

    /// <summary>Empty outside the client, and for what puts its parts together.</summary>
    public static string FolderOf(TypeReference type) =>
        type.FullName == typeof(Client).FullName ? "Core"
        : type.Namespace != Binders && type.Namespace.StartsWith($"{Root}.", StringComparison.Ordinal) ? type.Namespace[(Root.Length + 1)..]
        : "";

    static TypeReference Outer(TypeReference type) => type.DeclaringType is { } outer ? Outer(outer) : type;

    static IEnumerable<(TypeReference? Type, string Member)> UsedBy(TypeDefinition type) =>
    [
        (type.BaseType, ""), .. type.Interfaces.Select(one => (one.InterfaceType, "")),
        .. type.Fields.Select(field => (field.FieldType, "")),
        .. type.Methods.SelectMany(method => UsedBy(method).Select(use => (use.Type, ""))),
        .. type.Methods.Where(method => method.HasBody).SelectMany(method => method.Body.Instructions).SelectMany(UsedBy),
    ];

    static IEnumerable<(TypeReference? Type, string Member)> UsedBy(Instruction step) => step.Operand switch
    {
        MethodReference method => UsedBy(method),
        FieldReference field => [(field.DeclaringType, field.Name), (field.FieldType, "")],
        _ => [(step.Operand as TypeReference, "")],
    };

    static IEnumerable<(TypeReference? Type, string Member)> UsedBy(MethodReference method) =>
    [
        (method.DeclaringType, method.Name), (method.ReturnType, ""),
        .. method.Parameters.Select(parameter => (parameter.ParameterType, "")),
        .. ((method as GenericInstanceMethod)?.GenericArguments ?? []).Select(argument => (argument, "")),
    ];

    static IEnumerable<TypeReference> Parts(TypeReference? type) => type switch
    {
        null or GenericParameter => [],
        GenericInstanceType generic => [generic.ElementType, .. generic.GenericArguments.SelectMany(Parts)],
        ArrayType array => Parts(array.ElementType),
        ByReferenceType reference => Parts(reference.ElementType),
        _ => [type],
    };
}
