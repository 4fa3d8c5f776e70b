namespace Qingshi.Tables;

/// <summary>
/// The game's rules, texts and limits: 102 tables, read when the store is made and shared by all readers, who change
/// nothing. A look-up by an id without a row gives null.
/// </summary>
public sealed partial class JsonMgr(TextSource texts)
{
    static readonly Lock s_making = new();
    static TextSource? s_source;
    static JsonMgr? s_single;

    /// <summary>Where the client's store reads from. Setting it drops the store made before.</summary>
    public static TextSource? Source
    {
        get => s_source;
        set => (s_source, s_single) = (value, null);
    }

    /// <summary>
    /// The client's one store, made on the first call; other threads wait for it. When that fails, the next call tries again.
    /// </summary>
    public static JsonMgr GetSingleton()
    {
        if (s_single is { } made) return made;
        lock (s_making) return s_single ??= new(s_source ?? throw new InvalidOperationException("The configuration has no source yet."));
    }

    /// <summary>Hears of each look-up that found no row, for checks of the content.</summary>
    public static Action<string, int>? Missed { get; set; }

    public Random Random { get; init; } = Random.Shared;

    /// <summary>Takes the few lines that are logged in every mode.</summary>
    public Action<string> Log { get; set; } = Console.WriteLine;

    /// <summary>The text of an asset as it stands.</summary>
    public string LoadJson(string jsonName) =>
        texts(jsonName) ?? throw new KeyNotFoundException($"The configuration has no asset \"{jsonName}\".");

    /// <summary>The global number of this id, 0 without one.</summary>
    public float Number(int id) => GetGlobalIntByID(id)?.value ?? 0;

    /// <summary>The global text of this id, empty without one.</summary>
    public string Text(int id) => GetGlobalStringByID(id)?.desc ?? "";

    public string Text(ErrorConst code) => Text((int)code);

    /// <summary>The global text as numbers, which it joins by "#".</summary>
    public int[] Numbers(int id) => Array.ConvertAll(Text(id).Split('#', StringSplitOptions.RemoveEmptyEntries), int.Parse);

    /// <summary>The global text with its places filled.</summary>
    public string Text(int id, params ReadOnlySpan<object?> values) => string.Format(Text(id), values);
}
