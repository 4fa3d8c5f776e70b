using Google.Protobuf;
using Qingshi.Protocol;
using Qingshi.Server.Items;
using Qingshi.Tables;

namespace Qingshi.Server.Core;

/// <summary>All players and what belongs to nobody. One request at a time, each kept whole or not at all.</summary>
public sealed partial class World : Parts
{
    /// <summary>The error that clients log and don't show.</summary>
    internal const int UnknownError = 1;

    readonly Database _database;
    readonly HashSet<Record> _used;
    readonly HashSet<Player> _changed = [];
    readonly SemaphoreSlim _turn = new(1);
    readonly Dictionary<uint, Player> _players = [];
    readonly Requests _requests = new();
    readonly IGoods[] _goods;

    internal World(ServerOptions options, Database database) : this(options, database, []) { }

    World(ServerOptions options, Database database, HashSet<Record> used) : base(database, 0, used)
    {
        (Options, _database, _used, Errors) = (options, database, used, new(options));
        Random = options.Seed is { } seed ? new(seed) : new();
        Type[] types = [.. typeof(World).Assembly.GetTypes(), .. options.ExtraTypes];
        Features = Core.Features.Among(types, options);
        _goods = [.. Features.OfType<IGoods>().OrderBy(goods => goods is Bag)];
        foreach (var feature in Features) feature.Register(_requests);
        foreach (uint id in database.Open(Shape.Among(types)).Where(id => id != 0)) Player(id);
        _seed = Part<Origin>().Seed ??= Random.Next();
        Keep();
    }

    internal IReadOnlyList<Feature> Features { get; }

    /// <summary>The one feature of this type.</summary>
    public T Feature<T>() => Features.OfType<T>().Single();

    public ServerOptions Options { get; }

    internal ErrorLog Errors { get; }

    internal Database Database => _database;

    /// <summary>The game's rules.</summary>
    public JsonMgr Tables => Options.Tables;

    /// <summary>Server time.</summary>
    public DateTimeOffset Now => Options.Clock.GetLocalNow() + Part<Shift>().Span;

    /// <summary>Server time in Unix seconds, as messages carry it.</summary>
    public long Time => Now.ToUnixTimeSeconds();

    /// <summary>What the players' clocks follow.</summary>
    public Msg.ServerTime Clock => new() { Servertime = Time, Zone = (int)Now.Offset.TotalSeconds };

    public DateOnly Today => DateOnly.FromDateTime(Now.DateTime);

    /// <summary>Every player with a role, signed in or not. Those who are away get their new day when they are looked at.</summary>
    public IEnumerable<Player> Players => _players.Values.Where(player => player.HasRole).Select(player => player.CaughtUp());

    public IEnumerable<Player> Online => _players.Values.Where(player => player.IsOnline && player.HasRole);

    public Player? Find(uint id) => _players.GetValueOrDefault(id) is { HasRole: true } player ? player.CaughtUp() : null;

    public void Broadcast(MsgId id, IMessage? body = null, int subId = 0, uint param1 = 0, int param2 = 0)
    {
        foreach (var player in Online) player.Send(id, body, subId, param1, param2);
    }

    /// <summary>Moves the server's clock.</summary>
    internal void MoveTime(TimeSpan by) => Part<Shift>().Span += by;

    internal Player Player(uint id)
    {
        if (!_players.TryGetValue(id, out var player)) _players[id] = player = new Player(this, id, _used);
        return player;
    }

    internal void HasChanged(Player player) => _changed.Add(player);

    internal IGoods GoodsOf(int itemId) => _goods.First(goods => goods.Holds(itemId));

    internal bool Answers(MsgId id) => _requests.Answers(id);

    /// <summary>Answers one request, or says why not.</summary>
    internal void Answer(Player player, Frame frame)
    {
        var id = frame.Head.cmd_id;
        if (!Answers(id))
        {
            Errors.Nonsense($"player {player.Id}: no handler for {id}");
            player.Send(MsgId.SCMD_ERROR_RESP, subId: UnknownError);
            return;
        }
        try
        {
            player.Refresh();
            _requests.Answer(new Call(player, frame.Head), frame.Body);
            Keep();
        }
        catch (Exception e)
        {
            TakeBack();
            (e as Refusal)?.Correction?.Invoke(player);
            if (e is Refusal { Text: null }) player.Send(MsgId.ECMD_GM_OPERATION, new tipsString { Tips = e.Message }, subId: (int)id);
            else player.Send(MsgId.SCMD_ERROR_RESP, subId: (int?)(e as Refusal)?.Text ?? UnknownError);
            if (e is InvalidProtocolBufferException) Errors.Nonsense($"player {player.Id}: {id} with an unreadable body");
            else if (e is not Refusal) Errors.Failure($"player {player.Id}: {id} failed, {e}");
        }
    }

    /// <summary>Runs the work when nothing else runs. What it changed is on disk before any of its messages leaves.</summary>
    internal async Task Do(Action work)
    {
        await _turn.WaitAsync();
        try
        {
            work();
            Keep();
        }
        catch
        {
            TakeBack();
            throw;
        }
        finally
        {
            _turn.Release();
        }
    }

    internal async Task<T> Do<T>(Func<T> work)
    {
        T result = default!;
        await Do(() => { result = work(); });
        return result;
    }

    /// <summary>
    /// What goes on by itself. Each player and each feature has a transaction of its own: one that fails takes nobody along.
    /// </summary>
    internal async Task Tick()
    {
        foreach (var player in await Do(() => Online.ToArray())) await Try(player.Refresh);
        foreach (var feature in Features) await Try(() => feature.Tick(this));

        async Task Try(Action work)
        {
            try { await Do(work); }
            catch (Exception failure) { Errors.Failure($"the clock's work failed, {failure}"); }
        }
    }

    void Keep()
    {
        // Whoever fills one record may look at other players, and that may bring them a new day.
        while (_changed.Where(player => !player.IsFinished).ToArray() is { Length: > 0 } rest)
            foreach (var player in rest) player.Finish();
        foreach (var record in _used) record.Save();
        _database.Commit();
        foreach (var record in _used) record.Saved();
        _used.Clear();
        foreach (var player in _changed) player.Deliver();
        _changed.Clear();
    }

    void TakeBack()
    {
        _database.Rollback();
        foreach (var record in _used) record.Restore();
        _used.Clear();
        foreach (var player in _changed) player.Forget();
        _changed.Clear();
    }

    [Kept("clock")]
    sealed class Shift
    {
        public TimeSpan Span { get; set; }
    }
}
