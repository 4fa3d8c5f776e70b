using Google.Protobuf;
using Microsoft.Data.Sqlite;
using Qingshi.Protocol;
using Qingshi.Server.Items;
using Qingshi.Tables;

namespace Qingshi.Server.Core;

/// <summary>All players and what belongs to nobody. One request at a time, each kept whole or not at all.</summary>
public sealed partial class World : Parts
{
    /// <summary>What the database says when another program writes.</summary>
    const int Held = 5, Locked = 6;

    readonly Database _database;
    readonly HashSet<Record> _used;
    readonly HashSet<Player> _changed = [];
    readonly SemaphoreSlim _turn = new(1);
    readonly Dictionary<uint, Player> _players = [];
    readonly Requests _requests = new();
    readonly IGoods[] _goods;

    internal World(ServerOptions options, SavedGames saved) : this(options, saved, []) { }

    World(ServerOptions options, SavedGames saved, HashSet<Record> used) : base(saved.Database, 0, used)
    {
        (Options, _database, _used, Errors) = (options, saved.Database, used, new(options));
        Notice = saved.Damage ?? options.Notice;
        Random = options.Seed is { } seed ? new(seed) : new();
        Features = Core.Features.Among(TypesFor(options), options);
        _goods = [.. Features.OfType<IGoods>().OrderBy(goods => goods is Bag)];
        foreach (var feature in Features) feature.Register(_requests);
        foreach (uint id in saved.Owners.Where(id => id != 0)) Player(id);
        BeginTime();
        _seed = Part<Origin>().Seed ??= Random.Next();
        Mend();
        Keep();
    }

    /// <summary>Where features and kept state are found.</summary>
    internal static Type[] TypesFor(ServerOptions options) => [.. typeof(World).Assembly.GetTypes(), .. options.ExtraTypes];

    internal IReadOnlyList<Feature> Features { get; }

    /// <summary>The one feature of this type.</summary>
    public T Feature<T>() => Features.OfType<T>().Single();

    public ServerOptions Options { get; }

    internal ErrorLog Errors { get; }

    internal Database Database => _database;

    /// <summary>What players read when they have signed in; damage to their games comes before all else.</summary>
    internal string Notice { get; }

    /// <summary>The game's rules.</summary>
    public JsonMgr Tables => Options.Tables;

    /// <summary>Every player with a role, signed in or not. Those who are away get their new day when they are looked at.</summary>
    public IEnumerable<Player> Players => _players.Values.Where(player => player.HasRole).Select(player => player.CaughtUp());

    public IEnumerable<Player> Online => _players.Values.Where(player => player.IsOnline && player.HasRole);

    public Player? Find(uint id) => _players.GetValueOrDefault(id) is { HasRole: true } player ? player.CaughtUp() : null;

    public void Broadcast(MsgId id, IMessage? body = null, int subId = 0, uint param1 = 0, int param2 = 0)
    {
        foreach (var player in Online) player.Send(id, body, subId, param1, param2);
    }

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
            player.Send(MsgId.SCMD_ERROR_RESP, subId: (int)ErrorConst.未知錯誤);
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
            string? words = e is Refusal { Text: null } ? e.Message : e is SqliteException unsaved ? WhyNotSaved(unsaved) : null;
            if (words != null) player.Send(MsgId.ECMD_GM_OPERATION, new tipsString { Tips = words }, subId: (int)id);
            else player.Send(MsgId.SCMD_ERROR_RESP, subId: (int)((e as Refusal)?.Text ?? ErrorConst.未知錯誤));
            if (e is InvalidProtocolBufferException) Errors.Nonsense($"player {player.Id}: {id} with an unreadable body");
            else if (e is not Refusal) Errors.Failure($"player {player.Id}: {id} failed, {e}");
        }
    }

    /// <summary>For whoever can't be served because nothing can be saved.</summary>
    internal static string WhyNotSaved(SqliteException failure) => failure.SqliteErrorCode is Held or Locked
        ? "另一個程式正開著存檔，剛才的事沒有存下來。關掉那個程式後再試。"
        : "磁碟滿了或不能寫入，剛才的事沒有存下來。清出一些空間後再試。";

    /// <summary>Runs the work when nothing else runs. What it changed is on disk before any of its messages leaves.</summary>
    internal async Task Do(Action work)
    {
        await _turn.WaitAsync();
        try
        {
            FollowClock();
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
        bool hasChanged = false;
        foreach (var record in _used.ToArray()) hasChanged |= record.Save();
        if (hasChanged && NoteTime())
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
}
