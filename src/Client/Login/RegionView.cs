namespace Qingshi.Client.Login;

/// <summary>A tab of the server list: the recommended ones, or a block of fifty.</summary>
public sealed class RegionView : RegionViewBase
{
    /// <summary>-1 for the first tab, 50, 100 … for the blocks.</summary>
    public int Begin { get; set; } = -1;

    public Toggle Region_tog => Node.Get<Toggle>()!;
}

/// <summary>One server to choose.</summary>
public sealed class DistrictView : DistrictViewBase
{
    static readonly int[] s_lamps = [21232, 21230, 21233, 21231, 21234];

    public Msg.ServerItem server { get; private set; } = new();

    public ServerState state => (ServerState)server.State;

    public void Show(Msg.ServerItem shown)
    {
        (server, Name.Text, time.Text) = (shown, shown.Name, shown.Gname);
        Refresh(shown);
    }

    /// <summary>The same server with its present state.</summary>
    public void Refresh(Msg.ServerItem now)
    {
        server = now;
        Section.Sprite = ResourceMgr.Instance.LoadSprite(s_lamps.ElementAtOrDefault((int)now.State));
    }
}
