using Qingshi.Tables;

namespace Qingshi.Server.Core;

/// <summary>When a feature is called among the others: at sign-in, for a new role or day, and with deeds.</summary>
public enum Phase
{
    /// <summary>The player record, on which all others build.</summary>
    Role,

    /// <summary>What heroes wear: the client must know it before them.</summary>
    Gear,
    Heroes,
    Usual,

    /// <summary>For what looks at the state of other features, like tasks.</summary>
    Late,
}

static class Features
{
    /// <summary>Every feature among the types, by phase and within a phase by name.</summary>
    public static Feature[] Among(IEnumerable<Type> types, ServerOptions options) =>
    [
        .. types.Where(type => type.IsSubclassOf(typeof(Feature)) && !type.IsAbstract)
            .Select(type => Make(type, options))
            .OrderBy(feature => feature.Phase).ThenBy(feature => feature.GetType().FullName, StringComparer.Ordinal),
    ];

    static Feature Make(Type type, ServerOptions options)
    {
        var constructor = type.GetConstructors().Single();
        return (Feature)constructor.Invoke([.. constructor.GetParameters().Select(parameter => Argument(parameter.ParameterType))]);

        object Argument(Type wanted) =>
            wanted == typeof(JsonMgr) ? options.Tables
            : wanted == typeof(ServerOptions) ? options
            : throw new InvalidOperationException($"{type} asks for a {wanted}; a feature gets the tables or the server's options.");
    }
}
