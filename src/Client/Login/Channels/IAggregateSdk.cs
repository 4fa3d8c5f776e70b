namespace Qingshi.Client.Login;

/// <summary>A service that stands for many channels. It answers its listener later, never within the call.</summary>
public interface IAggregateSdk
{
    int ChannelType { get; }
    bool HasExitDialog { get; }

    void SetListener(AggregateSDKHelper listener);
    void Login();
    void Logout();
    void CreateRole(AggregateRole role);
    void EnterGame(AggregateRole role);
    void UpdateRole(AggregateRole role);

    /// <summary>The channel's floating bar, at the top left.</summary>
    void ShowToolbar(bool show);

    void Pay(AggregateOrder order, AggregateRole role);

    /// <summary>Shows the channel's own question whether to leave.</summary>
    void Exit();

    /// <summary>The game ends.</summary>
    void ExitGame();
}

public sealed record AggregateUser(string UserName, string Uid, string Token);

public sealed record AggregateOrder(string GoodsId, string GoodsName, int Amount, int Count, string CpOrderId, string ExtraParams);

public sealed record AggregatePayResult(string OrderId, string CpOrderId, string ExtraParam);

/// <summary>A role as the service wants it reported; what the game has no value for keeps the filler.</summary>
public sealed record AggregateRole(string ServerName, string RoleName, string RoleId, string VipLevel, string RoleLevel, string PartyName,
    string CreateTime, string Gender, string PartyId)
{
    public string ServerId => "1";
    public string Balance => "0";
    public string Power => "0";
    public string ProfessionId => "0";
    public string Profession => "无";
    public string PartyRoleId => "0";
    public string PartyRoleName => RoleName;
    public string FriendList => "无";
}
