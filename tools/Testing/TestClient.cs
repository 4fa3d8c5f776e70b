using System.IO.Pipelines;
using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Testing;

/// <summary>A bare peer that sends what it is told and waits for what it expects.</summary>
public sealed class TestClient : IDisposable
{
    const int Remembered = 5;

    readonly TcpClient _socket = new();
    readonly Queue<string> _heard = [];
    PipeReader _input = null!;

    public Msg.RoleMsg Role { get; private set; } = null!;

    public static async Task<TestClient> Connect(IPEndPoint server)
    {
        var client = new TestClient();
        await client._socket.ConnectAsync(server);
        client._socket.NoDelay = true;
        client._input = PipeReader.Create(client._socket.GetStream());
        return client;
    }

    /// <summary>Signs in; a new account gets a role of its own name.</summary>
    public static async Task<TestClient> Enter(IPEndPoint server, string name)
    {
        var client = await Connect(server);
        client.Register(name, "secret");
        client.SignIn(name, "secret");
        client.Role = await client.Receive<Msg.RoleMsg>(MsgId.SCMD_AUTH_SUCCEEDED);
        if (client.Role.Nickname.Length > 0) return client;
        client.Send(MsgId.CCMD_ROLE_REG_CHARTER, new Msg.RoleMsg { Nickname = name, HeadID = 10303 });
        client.Role = await client.Receive<Msg.RoleMsg>(MsgId.SCMD_RESP_REG_CHARTER);
        return client;
    }

    public void Register(string name, string password) => Send(MsgId.CCMD_ROLE_REG, new Msg.EnterMsg { Name = name, Passwd = password });

    /// <param name="name">Of the account.</param>
    /// <param name="password">Its password.</param>
    /// <param name="server">0 asks for the list of the game servers.</param>
    public void SignIn(string name, string password, int server = 1) => Send(MsgId.CCMD_ROLE_AUTH,
        new Msg.EnterMsg { EnterType = Msg.RoleAuthType.PublisherSdk, Name = name, Passwd = password },
        param2: server * SignInNumber.SerialStep);

    public void Send(MsgId id, IMessage? body = null, int subId = 0, uint param1 = 0, int param2 = 0) =>
        SendBytes(Frame.Build(id, body, subId, param1, param2));

    public void SendBytes(ReadOnlySpan<byte> bytes) => _socket.GetStream().Write(bytes);

    /// <summary>The next message of this id; those before it are passed over.</summary>
    public async Task<Frame> Receive(MsgId id)
    {
        while (true)
        {
            string awaited = id == MsgId.ECMD_GM_OPERATION ? "a refusal in words" : $"{id}";
            var frame = await Next(awaited) ?? throw new PlayException($"The server closed the line before {awaited}.");
            if (frame.Head.cmd_id == id) return frame;
        }
    }

    /// <summary>Passes over all that the server had to say until now.</summary>
    public Task CatchUp()
    {
        Send(MsgId.CCMD_KEEP_ALIVE);
        return Receive(MsgId.CCMD_KEEP_ALIVE);
    }

    public async Task<T> Receive<T>(MsgId id) where T : IMessage<T>, new()
    {
        var message = new T();
        message.MergeFrom((await Receive(id)).Body ?? []);
        return message;
    }

    /// <summary>The next message of any kind, null when the server closed the line.</summary>
    /// <param name="awaited">What a test reads that waits in vain.</param>
    public async Task<Frame?> Next(string awaited = "anything")
    {
        using var timeout = new CancellationTokenSource(Patience.Limit);
        while (true)
        {
            ReadResult result;
            try { result = await _input.ReadAsync(timeout.Token); }
            catch (IOException) { return null; }
            catch (OperationCanceledException) { throw PlayException.Missing(awaited, $"Heard last: {string.Join(", ", _heard)}"); }
            var received = result.Buffer;
            bool whole = Frame.TryCut(ref received, out var frame);
            _input.AdvanceTo(received.Start, whole ? received.Start : received.End);
            if (whole)
            {
                _heard.Enqueue(Describe(frame));
                if (_heard.Count > Remembered) _heard.Dequeue();
                return frame;
            }
            if (result.IsCompleted) return null;
        }
    }

    static string Describe(Frame frame) => frame.Head switch
    {
        { cmd_id: MsgId.ECMD_GM_OPERATION } => $"\"{tipsString.Parser.ParseFrom(frame.Body ?? []).Tips}\"",
        { cmd_id: MsgId.SCMD_ERROR_RESP, sub_id: var text } => $"\"{(ErrorConst)text}\"",
        var head => $"{head.cmd_id}",
    };

    public async Task<long> Receive(ItemID counter)
    {
        while (true)
        {
            var frame = await Receive(MsgId.SCMD_ROLE_MONEY_CHANGE);
            if (frame.Head.sub_id != (uint)counter) continue;
            return counter == ItemID.Cash ? Msg.EquipCommon.Parser.ParseFrom(frame.Body ?? []).Ul : frame.Head.param2;
        }
    }

    /// <summary>The text with which the server refuses, null when it says so in words.</summary>
    public async Task<ErrorConst?> Refused()
    {
        while (true)
        {
            var frame = await Next("a refusal") ?? throw new PlayException("The server closed the line before a refusal.");
            if (frame.Head.cmd_id == MsgId.SCMD_ERROR_RESP) return frame.Head.sub_id is > 0 and var text ? (ErrorConst)text : null;
            if (frame.Head.cmd_id == MsgId.ECMD_GM_OPERATION) return null;
        }
    }

    /// <summary>The words with which the server refuses.</summary>
    public async Task<string> Told() => (await Receive<tipsString>(MsgId.ECMD_GM_OPERATION)).Tips;

    /// <summary>Makes the player this strong, with a full purse.</summary>
    public void GmLevel(int level) => Send(MsgId.CCMD_GM_REQUEST, new gmCmd { Param1 = 1, Param2 = level }, subId: 1001);

    public void Gm(int itemId, long count) =>
        Send(MsgId.CCMD_GM_REQUEST, new gmCmd { Param1 = 1, Param2 = itemId, Param3 = count }, subId: 1002);

    public async Task<Msg.EquipMsg> NewGear(int id)
    {
        Gm(id, 1);
        return (await Gear()).Single();
    }

    /// <summary>The next gear that the server tells of. At sign-in it also says that there is none.</summary>
    public async Task<IList<Msg.EquipMsg>> Gear()
    {
        while (true)
            if ((await Receive<Msg.EquipMsgCollect>(MsgId.SCMD_LOAD_EQUIP_DATA)).Equips is { Count: > 0 } pieces) return pieces;
    }

    /// <inheritdoc cref="Gear"/>
    public async Task<IList<Msg.TotemMsg>> Totems()
    {
        while (true)
            if ((await Receive<Msg.TotemMsgCollect>(MsgId.SCMD_LOAD_TOTEM_DATA)).Totems is { Count: > 0 } totems) return totems;
    }

    /// <summary>The server has noticed that he is gone when this returns.</summary>
    public void Dispose()
    {
        using (_socket)
        {
            if (!_socket.Connected) return;
            _socket.ReceiveTimeout = (int)Patience.Limit.TotalMilliseconds;
            try
            {
                _socket.Client.Shutdown(SocketShutdown.Send);
                byte[] rest = new byte[1 << 16];
                while (_socket.Client.Receive(rest) > 0) { }
            }
            catch (SocketException) { } // the server has closed the line before, or is off
        }
    }
}
