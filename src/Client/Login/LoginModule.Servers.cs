using Qingshi.Tables;

namespace Qingshi.Client.Login;

/// <summary>How busy a game server is. One that is down can't be chosen.</summary>
public enum ServerState { Down, Flunt, Normal, Full, Recommend }

// The game servers to choose from.
partial class LoginModule
{
    /// <summary>Only a test client sees this server, and it sees no other.</summary>
    const int TEST_SVR = 1000;

    const int NormalFrom = 2089, FullFrom = 2090, Recommended = 2091;

    public Msg.ServerList? ServerList { get; set; }

    /// <summary>Numbers of the servers that the account played on, the last one first.</summary>
    public uint[]? ServerSave { get; private set; }

    void OnLoginServerLogin(ServerMsgObj msg)
    {
        if (ReadServers(msg) is not { } servers) return;
        Line.IsLogin = true;
        ZEventSystem.Dispatch(EventConst.ONLOGINSERVER, servers, msg.param2);
    }

    void OnReceptionServerlist(ServerMsgObj msg)
    {
        if (ReadServers(msg) != null) ZEventSystem.Dispatch(EventConst.UPDATESERVERLISTUI);
    }

    Msg.ServerList? ReadServers(ServerMsgObj msg)
    {
        if (msg.body == null)
        {
            Log.Error("OnLoginServerLogin failed, body is null");
            return null;
        }
        var servers = Msg.ServerList.Parser.ParseFrom(msg.body);
        handleServerList(servers);
        return servers;
    }

    /// <summary>Drops the servers that aren't for this client and rates the others by their players.</summary>
    public void handleServerList(Msg.ServerList servers)
    {
        var tables = JsonMgr.GetSingleton();
        bool isTest = tables.GetClientCfg().test != 0;
        for (int i = servers.Items.Count - 1; i >= 0; i--)
            if (servers.Items[i].Serial == TEST_SVR != isTest) servers.Items.RemoveAt(i);

        var (normal, full, recommended) = (Number(NormalFrom), Number(FullFrom), Number(Recommended));
        for (int i = 0; i < servers.Items.Count; i++)
        {
            var server = servers.Items[i];
            if (server.State == (uint)ServerState.Down) continue;
            server.State = (uint)(i < recommended ? ServerState.Recommend
                : server.Count < normal ? ServerState.Flunt
                : server.Count < full ? ServerState.Normal : ServerState.Full);
        }
        ServerList = servers;

        long Number(int id) => (long)tables.Number(id);
    }
}
