using System.Reflection;
using Google.Protobuf;
using Qingshi.Art;
using Qingshi.Engine.Nodes;
using SkiaSharp;

namespace Qingshi.Client.Tests;

/// <summary>Each row of a list is a copy of its template, and none may write into what another reads.</summary>
public sealed class CopyTests
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    [Fact]
    public void A_component_shares_nothing_that_changes_with_its_copies()
    {
        LacquerAndPaper.Use();
        var components = new[] { typeof(Node), typeof(Palette), typeof(Game) }.SelectMany(one => one.Assembly.GetTypes())
            .Where(type => type.IsSubclassOf(typeof(Component)) && type is { IsAbstract: false, ContainsGenericParameters: false });
        Faults.None(components.SelectMany(Shared),
            "docs/layouts.md says under \"Copies\" what is made anew for a copy, and how to mark what isn't.");
    }

    static IEnumerable<string> Shared(Type type)
    {
        if (Make(type) is not { } original) return [];
        var node = new Node("original");
        node.Add(original);
        var copy = node.Clone().Components.First(component => component.GetType() == type);
        return
        [
            .. from field in Hierarchy(type).TakeWhile(at => at != typeof(Component)).SelectMany(at => at.GetFields(Own))
               where !field.FieldType.IsValueType && !field.IsDefined(typeof(SharedAttribute))
               let value = field.GetValue(original)
               where value != null && value == field.GetValue(copy) && Changes(value)
               select $"{field.DeclaringType!.Name}.{field.Name} is the same {value.GetType().Name} in all copies",
        ];
    }

    /// <summary>Null for one that needs to be told what it shows: that belongs to whoever tells it.</summary>
    static Component? Make(Type type)
    {
        var constructor = type.GetConstructors(Own).MinBy(constructor => constructor.GetParameters().Length)!;
        try { return (Component)constructor.Invoke(new object?[constructor.GetParameters().Length]); }
        catch (TargetInvocationException) { return null; }
    }

    /// <summary>Nobody writes into rows of tables, messages and finished pictures.</summary>
    static bool Changes(object value) =>
        value is not (string or IMessage or SKShader or SKImage)
        && value.GetType().Namespace is not (nameof(JsonData) or "Qingshi.Tables")
        && Hierarchy(value.GetType()).SelectMany(at => at.GetFields(Own)).Any(field => !field.IsInitOnly);

    static IEnumerable<Type> Hierarchy(Type type)
    {
        for (Type? at = type; at != null; at = at.BaseType) yield return at;
    }
}
