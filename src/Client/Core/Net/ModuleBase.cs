using Google.Protobuf;
using Qingshi.Protocol;

namespace Qingshi.Client.Core;

public delegate void OnMsgDelegate(ServerMsgObj msg);

/// <summary>
/// What the client does with the messages of one server module. A module names them in <see cref="Register"/>, one line
/// each, and gets its own line in <see cref="ServerModules"/>.
/// </summary>
public abstract class ModuleBase
{
    readonly Dictionary<MsgId, OnMsgDelegate> ModuleEvents = [];

    protected ModuleBase() => Register();

    protected virtual void Register() { }

    /// <summary>Each message has one handler; a second one is an error.</summary>
    protected void RegistEvent(MsgId msgId, OnMsgDelegate handler) => ModuleEvents.Add(msgId, handler);

    /// <summary>
    /// A message with a body of this type. Without a body nothing happens: a message of defaults only looks like that,
    /// and most lists stay as they were.
    /// </summary>
    protected void On<T>(MsgId msgId, Action<ServerMsgObj, T> handler) where T : IMessage<T>, new()
    {
        var parser = new MessageParser<T>(static () => new T());
        RegistEvent(msgId, msg =>
        {
            if (msg.body != null) handler(msg, parser.ParseFrom(msg.body));
        });
    }

    /// <summary>Messages that the module doesn't know are passed over.</summary>
    public void OnMsg(ServerMsgObj msg)
    {
        if (ModuleEvents.TryGetValue(msg.MsgId, out var handler)) handler(msg);
    }
}

/// <summary>A module that others call too, through its one instance.</summary>
public abstract class ModuleBase<T> : ModuleBase where T : ModuleBase<T>, new()
{
    static T? s_instance;

    public static T GetSiongleton() => s_instance ??= new T();

    /// <summary>Lets go of the instance, so that a test starts with a fresh one.</summary>
    public static void Forget() => s_instance = null;
}
