using Mono.Cecil;
using Mono.Cecil.Cil;

namespace Qingshi.Client.Tests;

/// <summary>The core knows no screen, and the interface knows no feature.</summary>
public sealed class LayerTests
{
    const string Root = "Qingshi.Client", Core = Root + ".Core", UI = Root + ".UI", Binders = Root + ".Views";

    [Theory]
    [InlineData(Core, new[] { Core })]
    [InlineData(UI, new[] { Core, UI, Binders })]
    public void A_layer_uses_only_what_lies_below_it(string layer, string[] allowed)
    {
        using var module = ModuleDefinition.ReadModule(typeof(Client).Assembly.Location);
        TypeDefinition[] own = [.. module.GetTypes().Where(type => LayerOf(type) == layer)];
        var binders = own.Select(type => type.BaseType).OfType<TypeDefinition>().Where(type => type.Namespace == Binders);
        var strays =
            from type in own.Concat(binders)
            from used in UsedBy(type).SelectMany(Parts)
            where LayerOf(used).StartsWith(Root, StringComparison.Ordinal) && !allowed.Contains(LayerOf(used))
            select $"{type.FullName} uses {used.FullName}";
        Assert.NotEmpty(own);
        Faults.None(strays);
    }

    static string LayerOf(TypeReference type) =>
        type.DeclaringType is { } outer ? LayerOf(outer) : type.FullName == typeof(Client).FullName ? Core : type.Namespace;

    static IEnumerable<TypeReference?> UsedBy(TypeDefinition type) =>
    [
        type.BaseType, .. type.Interfaces.Select(one => one.InterfaceType), .. type.Fields.Select(field => field.FieldType),
        .. type.Methods.SelectMany(UsedBy),
        .. type.Methods.Where(method => method.HasBody).SelectMany(method => method.Body.Instructions).SelectMany(UsedBy),
    ];

    static IEnumerable<TypeReference?> UsedBy(Instruction step) => step.Operand switch
    {
        MethodReference method => UsedBy(method),
        FieldReference field => [field.DeclaringType, field.FieldType],
        _ => [step.Operand as TypeReference],
    };

    static IEnumerable<TypeReference?> UsedBy(MethodReference method) =>
    [
        method.DeclaringType, method.ReturnType, .. method.Parameters.Select(parameter => parameter.ParameterType),
        .. (method as GenericInstanceMethod)?.GenericArguments ?? [],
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
