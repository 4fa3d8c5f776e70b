using System.Collections.Concurrent;
using Google.Protobuf;
using Qingshi.Protocol;
using Qingshi.Tables;

// Not in Core: elsewhere in the program the name would mean the namespace.
namespace Qingshi.Client;

/// <summary>
/// The game's one way to its servers: signs in, sends requests, connects again by itself, and hands every received
/// message to the module that takes it, one after the other, once a frame.
/// </summary>
public sealed partial class Client : IUpdate
{
    public delegate void MsgHandler(ServerMsgObj msg);

    /// <summary>For which the end of the program waits for a server.</summary>
    static readonly TimeSpan s_farewell = TimeSpan.FromSeconds(2);

    static Client? _client;

    readonly Dictionary<MsgId, MsgHandler> _handlers = [];
    readonly Queue<ClientMsgObj> _msgSend = [];
    readonly ConcurrentQueue<ServerMsgObj> _msgReceived = [];
    readonly List<int> _openWaitCache = [];
    readonly Interpreter _interpreter = new();
    string _userName = "", _passWd = "", _channelType = "";
    RemoteObj? _remote;

    static Client() => NodeTree.Emptied += static () =>
    {
        _client?.Disconnect();
        _client = null;
    };

    public Client(IEnumerable<ModuleBase> modules)
    {
        foreach (var module in modules)
        {
            foreach (var id in module.Messages)
                if (!_handlers.TryAdd(id, module.OnMsg))
                    throw new InvalidOperationException($"{_handlers[id].Target} and {module} both take {id}");
        }
    }

    /// <summary>A port typed in by hand that replaces the configured ones; 0 for none.</summary>
    public int SelfPort { get; set; }

    /// <summary>The next sign-in goes to the chosen game server, not to the login server.</summary>
    public bool ShouldLoginGameServer { get; set; }

    /// <summary>The next <see cref="Login"/> opens the account instead of signing in to it.</summary>
    public bool ShouldRegister { get; set; }

    /// <summary>The server accepted the sign-in on this connection. The login module says so.</summary>
    public bool IsLogin { get; set; }

    /// <summary>The account id that the login server gave.</summary>
    public uint UID { get; set; }

    /// <summary>The version of the resources as one number, sent with each sign-in.</summary>
    public int ClientVer { get; set; }

    /// <summary>Where players sign in: what the tables say, unless the program was told another address.</summary>
    public (string Host, int Port) LoginServer
    {
        get
        {
            if (field != default) return field;
            var row = JsonMgr.GetSingleton().GetClientCfg();
            return (row.ip, row.port);
        }
        set;
    }

    public Msg.ServerItem? ServerItem { get; private set; }

    /// <summary>
    /// Made with the server's saved games and unlike any other's; 0 for an older server. What belongs to a server is kept under it, for an
    /// address is only the way there.
    /// </summary>
    public uint ServerNumber { get; set; }

    /// <summary>What the server calls this stay in the game; 0 until it has let the player in.</summary>
    public long Visit { get; set; }

    /// <summary>Where waiting is shown; nowhere until the canvas exists.</summary>
    public IWaitingSigns? Signs { get; set; }

    /// <summary>The one client. The first call makes it with all modules and lets it run.</summary>
    public static Client GetSiongleton()
    {
        if (_client != null) return _client;
        _client = new Client(ServerModules.Instance.All);
        ProcessCtrl.Instance.AddUpdate(_client);
        ProcessCtrl.Instance.Quitting += _client.OnAppQuit;
        return _client;
    }

    /// <summary>
    /// Sends a header. Requests wait until the player is signed in unless <paramref name="useCache"/> is off;
    /// <paramref name="openWait"/> shows the waiting sign until the module answers.
    /// </summary>
    public void Send(MsgId msgId, int subId = 0, uint param1 = 0, int param2 = 0, bool openWait = false, bool useCache = true) =>
        Send(msgId, RemoteObj.BuildHead(msgId, subId, param1, param2), openWait, useCache);

    /// <summary>Sends a message with a body, otherwise the same. One that fits no frame is refused as the server would.</summary>
    public void Send(MsgId msgId, IMessage body, int subId = 0, uint param1 = 0, int param2 = 0, bool openWait = false,
        bool useCache = true)
    {
        if (Frame.Fits(body)) Send(msgId, RemoteObj.BuildMsg(msgId, body, subId, param1, param2), openWait, useCache);
        else OnReceiveMsg(new(MsgId.ECMD_GM_OPERATION, (uint)msgId, 0, 0, new tipsString { Tips = Frame.TooMuch }.ToByteArray()));
    }

    void Send(MsgId msgId, byte[] frame, bool openWait, bool useCache)
    {
        if (EDebug.EnableDebug)
        {
            var head = MsgHead.Read(frame);
            EDebug.LogFormat("Send msgid:0x{0:X} subid:{1} param1:{2} param2:{3} body len:{4}",
                (uint)msgId, (int)head.sub_id, head.param1, (int)head.param2, head.len);
        }
        var msg = new ClientMsgObj(frame, openWait ? msgId.Module() : 0, msgId);
        if (useCache)
        {
            _msgSend.Enqueue(msg);
            Wish.Ask(); // a sign-in is none: where nobody answers it, the player may try again at once
        }
        else if (_remote == null) Log.Error("Client Send() failed, _remote is null");
        else if (_remote.Send(msg)) _openWaitCache.Add(msg.ModuleId);
    }

    /// <summary>
    /// Connects and signs in with what <see cref="SetLoginData"/> was given. Stops the game for as long as the connection
    /// takes, five seconds at most.
    /// </summary>
    /// <param name="isWish">The player himself wants to play on here, also if he has signed in elsewhere meanwhile.</param>
    public void Login(bool isWish = false)
    {
        _nextLook = 0; // of a server that is still to be met
        if (!HasErrand) return;
        Disconnect();

        _remote = RemoteObj.Create(this, Target.Host, Target.Port);
        LineNumber++;
        if (_remote == null)
        {
            LeaveToPlayer(Address);
            return;
        }
        if (isWish) Visit = 0;
        _askedAt = Clock.RealNow;
        EDebug.LogFormat("Login {0}, channel {1}, server {2}", _userName, _channelType, ServerItem?.Name ?? "LoginServer");
        Send(ShouldRegister ? MsgId.CCMD_ROLE_REG : MsgId.CCMD_ROLE_AUTH,
            new Msg.EnterMsg
            {
                EnterType = Msg.RoleAuthType.PublisherSdk, Name = _userName, Passwd = _passWd, ChannelId = _channelType, Visit = Visit,
            },
            0, (uint)ClientVer, (int)((Game?.Serial ?? 0) * SignInNumber.SerialStep + UID),
            openWait: Signs is not { IsOpenConnect: true }, useCache: false);
    }

    bool HasErrand => _userName.Length > 0 && _passWd.Length > 0;

    /// <summary>The server of the next sign-in; null for the login server.</summary>
    Msg.ServerItem? Game => ShouldLoginGameServer ? ServerItem : null;

    (string Host, int Port) Target =>
        (Game?.Ip ?? LoginServer.Host, SelfPort != 0 ? SelfPort : (int?)Game?.Port ?? LoginServer.Port);

    string Address => $"{Target.Host}:{Target.Port}";

    /// <summary>
    /// The game's own server, which has told its number, is where the player came by: behind a router it doesn't know its address. So is
    /// one that names no address or port.
    /// </summary>
    public void SetServer(Msg.ServerItem? server)
    {
        ServerItem = server;
        if (server == null) return;
        var login = LoginServer;
        if (ServerNumber != 0 || server.Ip == "") server.Ip = login.Host;
        if (ServerNumber != 0 || server.Port == 0) server.Port = (uint)login.Port;
    }

    /// <summary>What the next sign-in uses. Requests of whoever played before are dropped.</summary>
    public void SetLoginData(string userName, string passWd, string channelType)
    {
        (_userName, _passWd, _channelType, Visit, _met, _shouldOpenConnect) = (userName, passWd, channelType, 0, null, false);
        _msgSend.Clear();
    }

    public string GetUserName() => _userName;

    public string GetPassWd() => _passWd;

    public string GetGameServer() => ServerItem?.Name ?? $"端口号:{LoginServer.Port}";

    public void Disconnect()
    {
        if (_remote == null) return;
        _remote.Disconnect();
        _remote = null;
        IsLogin = false;
        _askedAt = null;
    }

    /// <summary>Forgets who is signed in, so that nothing connects by itself any more.</summary>
    public void Reset()
    {
        _userName = _passWd = _channelType = "";
        _met = null;
        _shouldOpenConnect = ShouldLoginGameServer = ShouldRegister = IsLogin = false;
        SelfPort = 0;
    }

    /// <summary>Does nothing; patches may give it a meaning.</summary>
    public void SimulateMsg(MsgId msgId) { }

    /// <summary>Takes a message from any thread; it is handled in the next frame.</summary>
    public void OnReceiveMsg(ServerMsgObj msg)
    {
        if ((Hearing == null ? msg : Hearing(msg)) is { } heard) _msgReceived.Enqueue(heard);
    }

    /// <summary>Takes from what arrives, for tests of servers that say less; null is all of it.</summary>
    internal Func<ServerMsgObj, ServerMsgObj?>? Hearing { get; set; }

    /// <summary>Tells the server that the player leaves. The program ends when it has heard that, and all that was said before.</summary>
    public void OnAppQuit()
    {
        SendCached();
        if (_remote is not { IsUsing: true } line) return;
        Send(MsgId.CCMD_LOGOFF, useCache: false);
        if (line.SendKeepAlive()) SpinWait.SpinUntil(() => line.IsCaughtUp, s_farewell);
    }

    /// <summary>Counts the lines that there have been. What was asked on an older one is to be asked again.</summary>
    public int LineNumber { get; private set; }

    /// <summary>
    /// The line by which a request of now goes. What was sent by an earlier one than <see cref="LineNumber"/> may be lost; without a line
    /// it waits for the next, and is not.
    /// </summary>
    public int SendingLine => IsLogin ? LineNumber : int.MaxValue;

    /// <summary>The present line, for tests that keep in step with their server.</summary>
    internal RemoteObj? Remote => _remote;

    /// <summary>What goes out once the player is signed in, for tests without a server.</summary>
    internal IEnumerable<ClientMsgObj> Waiting => _msgSend;

    /// <summary>Takes what has arrived out of the game's reach, for tests of a line that breaks in the middle of an answer.</summary>
    internal List<ServerMsgObj> TakeUnread()
    {
        List<ServerMsgObj> unread = [];
        while (_msgReceived.TryDequeue(out var msg)) unread.Add(msg);
        return unread;
    }

    public void Update()
    {
        if (HasShownAnswers) Wish.End();
        ShowWaiting();
        WatchSignIn();
        LookForServer();
        if (TimeMgr.HasLeapt() && IsLogin) Login(); // whatever was told of times is told anew
        bool hasAnswered = _remote is { HasAnswered: true };
        while (_msgReceived.TryDequeue(out var msg)) Dispatch(msg);
        if (hasAnswered && ShouldRegister && _askedAt != null) // a server passes over what it doesn't know: this one opens no accounts
            Dispatch(new(MsgId.ECMD_REG_FAILED, (uint)Denial.Closed, 0, 0, null));
        SendCached();
        _remote?.Update();
    }

    void ShowWaiting()
    {
        foreach (int module in _openWaitCache)
            if (module > 0) Signs?.OpenWaiting(module);
        _openWaitCache.Clear();
        TellOfLostLine();
    }

    /// <summary>The waiting sign closes before the handler, which may open it anew, and again after it.</summary>
    void Dispatch(ServerMsgObj msg)
    {
        int module = msg.MsgId.Module();
        _askedAt = null;
        if (_remote is { IsUsing: true } && Signs is { IsOpenConnect: true }) Signs.OpenConnect(false); // no late word of the old line
        Signs?.CloseWaiting(module);
        try
        {
            if (_handlers.TryGetValue(msg.MsgId, out var handler)) handler(_interpreter.Complete(msg));
        }
        catch (Exception error)
        {
            Log.Error($"Client handle msg error --msgid = {(uint)msg.MsgId:X} --subid = {msg.SubId} -- " +
                $"error is {error.Message}\n{error.StackTrace}");
        }
        if (module != 0) Signs?.CloseWaiting(module);
        News.Touch();
    }

    void SendCached()
    {
        while (IsLogin && _msgSend.TryPeek(out var msg) && _remote != null)
        {
            var head = MsgHead.Read(msg.Data);
            if (!Interpreter.IsForOwnServers(head) && !_remote.Send(msg)) return;
            if (msg.ModuleId > 0) Signs?.OpenWaiting(msg.ModuleId);
            _msgSend.Dequeue();
            if (_interpreter.Ask(head) is { } granted) _msgReceived.Enqueue(granted);
        }
        if (IsLogin && NumberedRequests.GetSiongleton().AreKnown && _remote is { HasAsked: true }) _remote.SendKeepAlive();
    }

    /// <summary>
    /// Whether the last picture has shown the answers to all that was asked. Only the game's own server is asked for them at once, by a
    /// keep-alive, which it answers after them. Of another nobody knows, so there every picture may show them.
    /// </summary>
    bool HasShownAnswers => !NumberedRequests.GetSiongleton().AreKnown
        || _msgSend.Count == 0 && _remote is null or { HasAsked: false, IsCaughtUp: true } && _msgReceived.IsEmpty;
}
