using Google.Protobuf;
using Qingshi.Protocol;
using Qingshi.Server.Net;
using Qingshi.Server.Players;
using Qingshi.Tables;

namespace Qingshi.Server.Core;

/// <summary>One player: state, belongings and the line to the client, if there is one.</summary>
public sealed partial class Player : Parts
{
    readonly List<byte[]> _messages = [];
    readonly List<(int Index, MsgId Id)> _records = [];
    readonly SortedSet<int> _counters = [];

    internal Player(World world, uint id, HashSet<Record> used) : base(world.Database, id, used) => (World, Id) = (world, id);

    public World World { get; }

    /// <summary>The role id, in messages "uid".</summary>
    public uint Id { get; }

    /// <summary>The player record. It is sent with <see cref="SendRecord"/>, never as it stands.</summary>
    public Msg.RoleMsg Role => Part<Msg.RoleMsg>();

    public bool HasRole => Look<Msg.RoleMsg>().Nickname.Length > 0;

    public bool IsOnline => Connection != null;

    internal Connection? Connection { get; set; }

    /// <summary>His last stay in the game, which outlasts its lines. A later one has a higher number.</summary>
    internal long Visit { get; set; }

    /// <summary>Sends a message when the request succeeds. Without a line to the client nothing happens.</summary>
    public void Send(MsgId id, IMessage? body = null, int subId = 0, uint param1 = 0, int param2 = 0)
    {
        if (!IsOnline) return;
        World.HasChanged(this);
        _messages.Add(Frame.Build(id, body, subId, param1, param2));
    }

    /// <summary>News that he reads wherever he is. For what must wait until he comes back there is <see cref="Post"/>.</summary>
    public void Tell(string news) => Send(MsgId.ECMD_GM_OPERATION, new tipsString { Tips = news });

    /// <summary>
    /// Sends the whole player record as it is at the end of the request; the client takes every field from it, absent
    /// ones as zero.
    /// </summary>
    public void SendRecord(MsgId id = MsgId.SCMD_ROLE_UPDATE)
    {
        if (!IsOnline) return;
        _records.Add((_messages.Count, id));
        Send(id);
    }

    /// <summary>For what happens many times in one request: a record that is already on its way tells of it, too.</summary>
    public void SendRecordOnce()
    {
        if (_records.Count == 0) SendRecord();
    }

    /// <summary>How many of an item the player owns. Gold includes the bound gold, for both pay a price in gold.</summary>
    public long Count(int itemId) =>
        itemId == (int)ItemID.Gold ? Role.Gold + (long)Role.BindGold
        : Purse.Holds(itemId) ? Purse.Get(Role, (ItemID)itemId)
        : World.GoodsOf(itemId).Count(this, itemId);

    public long Count(ItemID item) => Count((int)item);

    public void Give(int itemId, long count)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(count);
        Add(itemId, count);
        Did(DeedKind.ItemGained, Announced(itemId), count);
    }

    public void Give(ItemID item, long count) => Give((int)item, count);

    /// <summary>
    /// Before giving what the player could as well fetch later, such as a purchase: the request is refused when it doesn't fit.
    /// Without this, what doesn't fit comes by mail.
    /// </summary>
    public void NeedRoom(int itemId, long count)
    {
        if (!Purse.Holds(itemId)) World.GoodsOf(itemId).NeedRoom(this, count);
    }

    /// <summary>Pays a price; the request is refused when the player has less, or has read a lower one.</summary>
    public void Take(int itemId, long count)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(count);
        World.Feature<NumberedRequests>().Confirm(this, Announced(itemId), count);
        if (Count(itemId) < count) throw Counters.Lacks(World.Tables, itemId);
        long bound = itemId == (int)ItemID.Gold ? Math.Min(count, Role.BindGold) : 0;
        Add((int)ItemID.LockedGold, -bound);
        Add(itemId, bound - count);
        Did(DeedKind.ItemSpent, Announced(itemId), count);
    }

    public void Take(ItemID item, long count) => Take((int)item, count);

    /// <summary>Pays a price in gold from one purse alone, the bound gold if it is enough.</summary>
    public void TakeGoldAtOnce(int price)
    {
        World.Feature<NumberedRequests>().Confirm(this, (int)ItemID.Gold, price);
        if (Math.Max(Role.Gold, Role.BindGold) < price) throw Counters.Lacks(World.Tables, (int)ItemID.Gold);
        Add((int)(Role.BindGold >= price ? ItemID.LockedGold : ItemID.Gold), -price);
        Did(DeedKind.ItemSpent, (int)ItemID.Gold, price);
    }

    /// <summary>Tells every feature what the player did, once the state shows it. An amount of 0 is no deed.</summary>
    public void Did(DeedKind kind, long subject = 0, long amount = 1)
    {
        if (amount == 0) return;
        foreach (var feature in World.Features) feature.OnDeed(this, new(kind, subject, amount));
    }

    public bool HasOpen(GameFunction function) => World.Tables.HasOpen(function, Level);

    /// <summary>Refuses the request of a player below the function's level.</summary>
    public void Require(GameFunction function)
    {
        if (HasOpen(function)) return;
        var row = World.Tables.GetOpenFunc((int)function);
        throw new Refusal(row == null ? "這裡尚未開啟。" : World.Tables.OpensAt(row.openlevel, row.name));
    }

    /// <summary>For what can be done once a day: it counts as done until midnight, and false says that it already was.</summary>
    public bool FirstToday(string matter) => CaughtUp().Part<Calendar>().Done.Add(matter);

    public bool HasDoneToday(string matter) => CaughtUp().Part<Calendar>().Done.Contains(matter);

    static int Announced(int itemId) => itemId == (int)ItemID.LockedGold ? (int)ItemID.Gold : itemId;

    void Add(int itemId, long count)
    {
        if (count == 0) return;
        if (!Purse.Holds(itemId))
        {
            World.GoodsOf(itemId).Add(this, itemId, count);
            return;
        }
        Purse.Add(Role, (ItemID)itemId, count);
        _counters.Add(itemId);
        World.HasChanged(this);
        if (itemId == (int)ItemID.Exp) Levels.Raise(this);
        if (itemId == (int)ItemID.VIPExp) Levels.RaiseVip(this);
    }

    /// <summary>Brings the player to the present: a new day, and what changes with time.</summary>
    internal void Refresh()
    {
        if (!HasRole) return;
        BeginDay();
        foreach (var feature in World.Features) feature.Refresh(this);
    }

    /// <summary>For whoever looks at the player. A role that is just being made has its first day when it is complete.</summary>
    internal Player CaughtUp()
    {
        if (Look<Calendar>().Day is var day && day != default && day < World.Day) BeginDay();
        return this;
    }

    internal DateOnly LastDay => Look<Calendar>().Day;

    void BeginDay()
    {
        var calendar = Part<Calendar>();
        var (last, day) = (calendar.Day, World.Day);
        if (last >= day) return;

        // First of all, since features may look at this player again.
        calendar.Day = day;
        calendar.Done.Clear();
        foreach (var feature in World.Features) feature.NewDay(this, last, day);
        SendRecord();
    }

    /// <summary>Everything the client must know to start playing, the player record in the middle.</summary>
    internal void SendAll(MsgId recordId)
    {
        if (HasRole) foreach (var feature in World.Features) feature.BeforeRecord(this);
        SendRecord(recordId);
        if (HasRole) foreach (var feature in World.Features) feature.AfterRecord(this);
    }

    internal bool IsFinished => _records.Count + _counters.Count == 0;

    /// <summary>Completes the messages of a request that succeeded. New amounts of counters go first.</summary>
    internal void Finish()
    {
        // Filling one may ask for another.
        for (int i = 0; i < _records.Count; i++)
        {
            var (index, id) = _records[i];
            var record = Role.Clone();
            foreach (var feature in World.Features) feature.Complete(this, record);
            _messages[index] = Frame.Build(id, record);
        }
        if (IsOnline) _messages.InsertRange(0, _counters.Select(id => Counters.Message(Role, (ItemID)id)));
        _records.Clear();
        _counters.Clear();
    }

    internal void Deliver()
    {
        foreach (var message in _messages) Connection?.Send(message);
        Forget();
    }

    internal void Forget()
    {
        _messages.Clear();
        _records.Clear();
        _counters.Clear();
    }

    [Kept("calendar")]
    sealed class Calendar
    {
        public DateOnly Day { get; set; }
        public HashSet<string> Done { get; } = [];
    }
}
