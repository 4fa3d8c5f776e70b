namespace Qingshi.Patches;

/// <summary>
/// What scripts may replace and reach. Patchable is the code of every project that imports LuaWeave.targets; there a script reaches
/// all fields, and exactly those methods that have a slot. The weaver is compiled with this file too.
/// </summary>
static class HotFixConfig
{
    public const string SlotClass = "<LuaSlots>", InUse = "InUse";

    /// <summary>
    /// Classes that scripts neither replace nor reach: who could would choose paths and addresses. Of the last one the game may await
    /// another thread's work, while a script holds that up.
    /// </summary>
    static readonly string[] s_closed =
    [
        "Qingshi.Client.Core.HotUpdate", "Qingshi.Client.Core.PathUtil", "Qingshi.Client.Core.ToFileDownloadHandler",
        "Qingshi.Client.Core.RemoteObj", "Qingshi.Client.Core.LuaMgr", "Qingshi.Client.Login.ProtectedStorage",
        "Qingshi.Battle.Record.RecordText",
    ];

    /// <summary>A method that calls a type whose name begins so gets no slot, wherever it is written.</summary>
    static readonly string[] s_outside =
    [
        "System.IO.File", "System.IO.Directory", "System.IO.Path", "System.IO.StreamReader", "System.IO.StreamWriter",
        "System.IO.Compression.ZipFile", "System.Diagnostics.Process", "System.Net.Sockets.", "System.Net.Http.", "System.Net.Dns",
        "Qingshi.Engine.AppFolders", "Qingshi.Engine.SafeFile", "Qingshi.Engine.TextStore", "Qingshi.Engine.Download",
        "Qingshi.Client.Core.PathUtil",
    ];

    /// <summary>Types without slots whose public members scripts may use, by namespace.</summary>
    static readonly (string Namespace, string Names)[] s_callable =
    [
        ("Qingshi.Engine.Nodes", "Node Component Box Clock Wait RealWait Routine Layers"),
        ("Qingshi.Engine.UI", "Canvas Visual Fade Label Picture Surface Control Button Toggle Slider InputField ScrollView"),
        ("Qingshi.Engine.UI", "Curve CurveKey Ease Tween Particles"),
        ("Qingshi.Engine.Rendering", "Solid SceneCamera Billboard"),
        ("Qingshi.Art", "Palette"),
        ("Qingshi.Art.Figures", "FigureModel Actor"),
        ("System", "Random ValueTuple`2 ValueTuple`3 ValueTuple`4"),
        ("System.Numerics", "Vector2 Vector3 Vector4 Quaternion"),
        ("System.Collections.Generic", "List`1 Dictionary`2 HashSet`1 Queue`1 KeyValuePair`2"),
        ("Google.Protobuf.Collections", "RepeatedField`1 MapField`2"),
        ("SkiaSharp", "SKColor SKRect"),
    ];

    public static string SlotName(string type, string member, int overload) => $"{type}:{member}:{overload}";

    public static bool IsClosed(string type) => Array.IndexOf(s_closed, type.Split('+')[0]) >= 0;

    public static bool IsOutside(string type) => Array.Exists(s_outside, start => type.StartsWith(start, StringComparison.Ordinal));

    /// <summary>All names above, for who looks whether there still is something of that name.</summary>
    internal static IEnumerable<string> Names => [.. s_closed, .. s_outside, .. Callable];

    public static IEnumerable<string> Callable =>
        s_callable.SelectMany(group => group.Names.Split(' ').Select(name => $"{group.Namespace}.{name}"));
}
