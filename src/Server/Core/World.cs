using Google.Protobuf;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Server.Core;

/// <summary>All players and what belongs to nobody. One request at a time, each kept whole or not at all.</summary>
public sealed class World : Parts
{
    /// <summary>The error that clients log and don't show.</summary>
    internal const int UnknownError = 1;

    readonly Database _database;
    readonly HashSet<Record> _used;
    readonly HashSet<Player> _changed = [];
    readonly SemaphoreSlim _turn = new(1);
    readonly Dictionary<uint, Player> _players = [];
    readonly Requests _requests = new();
    readonly ServerOptions _options;

    internal World(ServerOptions options, Database database) : this(options, database, []) { }

    World(ServerOptions options, Database database, HashSet<Record> used) : base(database, 0, used)
    {
        (_options, _database, _used) = (options, database, used);
        Features = Core.Features.All(options);
        foreach (var feature in Features) feature.Register(_requests);
        foreach (uint id in database.Query("SELECT DISTINCT owner FROM part WHERE owner > 0", row => (uint)row.GetInt64(0))) Player(id);
    }

    internal IReadOnlyList<Feature> Features { get; }

    /// <summary>The requests that some feature answers.</summary>
    internal IEnumerable<MsgId> Answered => _requests.Ids;

    internal Database Database => _database;

    /// <summary>The game's rules.</summary>
    public JsonMgr Tables => _options.Tables;

    /// <summary>The chances of draws.</summary>
    public Random Random { get; } = new();

    /// <summary>Server time.</summary>
    public DateTimeOffset Now => _options.Clock.GetLocalNow() + Part<Shift>().Span;

    /// <summary>Server time in Unix seconds, as messages carry it.</summary>
    public long Time => Now.ToUnixTimeSeconds();

    public DateOnly Today => DateOnly.FromDateTime(Now.DateTime);

    /// <summary>Every player with a role, signed in or not.</summary>
    public IEnumerable<Player> Players => _players.Values.Where(player => player.HasRole);

    public IEnumerable<Player> Online => Players.Where(player => player.IsOnline);

    public Player? Find(uint id) => _players.GetValueOrDefault(id) is { HasRole: true } player ? player : null;

    public void Broadcast(MsgId id, IMessage? body = null, int subId = 0, uint param1 = 0, int param2 = 0)
    {
        foreach (var player in Online) player.Send(id, body, subId, param1, param2);
    }

    /// <summary>Moves the server's clock.</summary>
    internal void MoveTime(TimeSpan by) => Part<Shift>().Span += by;

    internal void Log(string line) => _options.Log(line);

    internal Player Player(uint id)
    {
        if (!_players.TryGetValue(id, out var player)) _players[id] = player = new Player(this, id, _used);
        return player;
    }

    internal void HasChanged(Player player) => _changed.Add(player);

    internal IGoods GoodsOf(int itemId) => Features.OfType<IGoods>().First(goods => goods.Holds(itemId));

    /// <summary>Answers one request, or says why not.</summary>
    internal void Answer(Player player, Frame frame)
    {
        var id = frame.Head.cmd_id;
        try
        {
            player.Refresh();
            if (!_requests.Answer(new Call(player, frame.Head), frame.Body))
            {
                player.Send(MsgId.SCMD_ERROR_RESP, subId: UnknownError);
                Log($"player {player.Id}: {id} has no handler");
            }
            Keep();
        }
        catch (Exception e)
        {
            TakeBack();
            if (e is Refusal { Text: null }) player.Send(MsgId.ECMD_GM_OPERATION, new tipsString { Tips = e.Message });
            else player.Send(MsgId.SCMD_ERROR_RESP, subId: (int?)(e as Refusal)?.Text ?? UnknownError);
            if (e is InvalidProtocolBufferException) Log($"player {player.Id}: {id} with an unreadable body");
            else if (e is not Refusal) Log($"player {player.Id}: {id} failed, {e}");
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

    /// <summary>What goes on by itself. Each player and each feature has a transaction of its own: one that fails takes nobody along.</summary>
    internal async Task Tick()
    {
        Player[] online = [];
        await Do(() => online = [.. Online]);
        foreach (var player in online)
        {
            await Try(() =>
            {
                if (player.Connection is not { } connection) return;
                if (connection.IsSilent) connection.Abort();
                player.Refresh();
            });
        }
        foreach (var feature in Features) await Try(() => feature.Tick(this));

        async Task Try(Action work)
        {
            try { await Do(work); }
            catch (Exception failure) { Log($"the clock's work failed, {failure}"); }
        }
    }

    void Keep()
    {
        foreach (var player in _changed) player.Finish();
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

    sealed class Shift
    {
        public TimeSpan Span { get; set; }
    }
}
