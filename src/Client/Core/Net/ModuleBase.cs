using Google.Protobuf;
using Qingshi.Protocol;

namespace Qingshi.Client.Core;

public delegate void OnMsgDelegate(ServerMsgObj msg);

/// <summary>
/// The entry of a feature: its messages, its red dots, and what it does when a player comes and goes. Whatever derives from
/// <see cref="ModuleBase{T}"/> is found by itself. A hook that fails is logged and the other modules still have their turn.
/// docs/features.md shows a whole one.
/// </summary>
public abstract class ModuleBase
{
    readonly Dictionary<MsgId, OnMsgDelegate> ModuleEvents = [];

    protected ModuleBase() => Register();

    /// <summary>The messages that this module takes. They may be of any module number, but nobody else's.</summary>
    public IEnumerable<MsgId> Messages => ModuleEvents.Keys;

    /// <summary>Names the messages, each with a method of its own: a patch can replace that, but no lambda.</summary>
    protected virtual void Register() { }

    /// <summary>Once at the start, before the tables are loaded: red-dot checks, offers in the city, events of others.</summary>
    protected virtual void Connect() { }

    /// <summary>The whole player record was applied; <paramref name="init"/> at a sign-in.</summary>
    protected virtual void RecordSet(bool init) { }

    /// <summary>The game server accepted the player, also after a new connection. The red dots are built next.</summary>
    protected virtual void SignedIn() { }

    /// <summary>The tree of red dots stands anew: add the nodes for what this player has.</summary>
    protected virtual void AddDots(NotifyMgr tree) { }

    /// <summary>Every frame while a player is signed in.</summary>
    protected virtual void Frame() { }

    /// <summary>Nobody is signed in any more: forget whatever the next player must not find.</summary>
    protected virtual void SignedOut() { }

    internal void Hear(Moment moment)
    {
        switch (moment)
        {
            case Moment.Connect: Connect(); break;
            case Moment.FirstRecordSet or Moment.RecordSet: RecordSet(moment == Moment.FirstRecordSet); break;
            case Moment.SignedIn: SignedIn(); break;
            case Moment.AddDots: AddDots(NotifyMgr.Instance); break;
            case Moment.Frame: Frame(); break;
            case Moment.SignedOut: SignedOut(); break;
        }
    }

    /// <summary>Messages that the module doesn't know are passed over.</summary>
    public void OnMsg(ServerMsgObj msg)
    {
        if (ModuleEvents.TryGetValue(msg.MsgId, out var handler)) handler(msg);
    }

    /// <summary>Each message has one handler; a second one is an error.</summary>
    protected void RegistEvent(MsgId msgId, OnMsgDelegate handler) => ModuleEvents.Add(msgId, handler);

    protected void RegistEvent(MsgId msgId, Action handler) => RegistEvent(msgId, _ => handler());

    /// <summary>
    /// A message with a body of this type. Without a body nothing happens: a message of defaults only looks like that,
    /// and most lists stay as they were. Where an empty list is news, use <see cref="OnEvenEmpty{T}"/>.
    /// </summary>
    protected void On<T>(MsgId msgId, Action<ServerMsgObj, T> handler) where T : IMessage<T>, new()
    {
        var parser = new MessageParser<T>(static () => new T());
        RegistEvent(msgId, msg =>
        {
            if (msg.body != null) handler(msg, parser.ParseFrom(msg.body.AsSpan()));
        });
    }

    protected void On<T>(MsgId msgId, Action<T> handler) where T : IMessage<T>, new() => On<T>(msgId, (_, body) => handler(body));

    /// <summary>
    /// What the server tells whole at each sign-in and piece by piece afterwards. Its first message on a new line begins it anew, so
    /// that nothing stays which was used up meanwhile.
    /// </summary>
    protected void OnList<T>(MsgId msgId, Action clear, Action<ServerMsgObj, T> handler) where T : IMessage<T>, new()
    {
        int line = 0;
        OnEvenEmpty<T>(msgId, (msg, body) =>
        {
            if (line != Client.GetSiongleton().LineNumber) clear();
            line = Client.GetSiongleton().LineNumber;
            handler(msg, body);
        });
    }

    protected void OnList<T>(MsgId msgId, Action clear, Action<T> handler) where T : IMessage<T>, new() =>
        OnList<T>(msgId, clear, (_, body) => handler(body));

    /// <summary>A message without a body arrives as one of defaults.</summary>
    protected void OnEvenEmpty<T>(MsgId msgId, Action<ServerMsgObj, T> handler) where T : IMessage<T>, new()
    {
        var parser = new MessageParser<T>(static () => new T());
        RegistEvent(msgId, msg => handler(msg, parser.ParseFrom(msg.body.AsSpan())));
    }

    /// <summary>Answers for the red dots of this type; the check gets the parameters of the node that asks.</summary>
    protected static void Dot(NotifyCheckType type, Func<long[], bool> check) => NotifyLogic.Supply(type, check);

    protected static void Dot(NotifyCheckType type, Func<bool> check) => NotifyLogic.Supply(type, _ => check());

    protected static void Send(MsgId id, int subId = 0, uint param1 = 0, int param2 = 0, bool openWait = false) =>
        Client.GetSiongleton().Send(id, subId, param1, param2, openWait);

    protected static void Send(MsgId id, IMessage body, int subId = 0, uint param1 = 0, int param2 = 0, bool openWait = false) =>
        Client.GetSiongleton().Send(id, body, subId, param1, param2, openWait);

    protected static void Tell(string name, params object?[] args) => ZEventSystem.Dispatch(name, args);
}

/// <summary>A module of the game, of which there is one.</summary>
public abstract class ModuleBase<T> : ModuleBase where T : ModuleBase<T>, new()
{
    public static T GetSiongleton() => ServerModules.Instance.Get<T>();
}
