using Qingshi.Tables;

namespace Qingshi.Client.Login;

/// <summary>A tab of the server list: the recommended ones, or a block of fifty.</summary>
public sealed class RegionView : RegionViewBase
{
    /// <summary>-1 for the first tab, 50, 100 … for the blocks.</summary>
    public int Begin { get; set; } = -1;

    public Toggle Region_tog => Node.Get<Toggle>()!;

    /// <summary>The servers of its block, in the list as it is now; none for the first tab.</summary>
    public IEnumerable<Msg.ServerItem> region => SelectGranuleView.Block(SelectGranuleView.Servers, Math.Max(0, Begin));
}

/// <summary>One server to choose.</summary>
public sealed class DistrictView : DistrictViewBase
{
    public Msg.ServerItem server { get; private set; } = new();

    public ServerState state => (ServerState)server.State;

    public Button District => Node.Get<Button>()!;

    public void Show(Msg.ServerItem shown)
    {
        (Node.Name, Name.Text, time.Text) = ($"{shown.Port}", shown.Name, shown.Gname);
        SetDistrictUI(shown);
    }

    /// <summary>The same server with its present state.</summary>
    public void SetDistrictUI(Msg.ServerItem now)
    {
        server = now;
        Section.Sprite = ServerLamp.PictureOf(state);
    }
}

/// <summary>A lamp with what it says of a server.</summary>
public sealed class ServerLamp : ServerLampBase
{
    static readonly Dictionary<ServerState, (int Picture, int Text)> s_looks = new()
    {
        [ServerState.Recommend] = (Picture: 21234, Text: 2221),
        [ServerState.Flunt] = (Picture: 21230, Text: 2222),
        [ServerState.Normal] = (Picture: 21233, Text: 2223),
        [ServerState.Full] = (Picture: 21231, Text: 2224),
        [ServerState.Down] = (Picture: 21232, Text: 2225),
    };

    public static IEnumerable<ServerState> States => s_looks.Keys;

    public static Sprite? PictureOf(ServerState state) => ResourceMgr.Instance.LoadSprite(s_looks.GetValueOrDefault(state).Picture);

    public static string TextOf(ServerState state) => JsonMgr.GetSingleton().Text(s_looks.GetValueOrDefault(state).Text);

    public void Show(ServerState state) => (lamp_img.Sprite, state_txt.Text) = (PictureOf(state), TextOf(state));
}
