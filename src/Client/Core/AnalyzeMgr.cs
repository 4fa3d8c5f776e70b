using System.Globalization;

namespace Qingshi.Client.Core;

/// <summary>
/// The one place that reports what happens in the game: lines of a log on this machine, written only while the setting
/// "Analytics" is on. Names and ids of people never get into it.
/// </summary>
public sealed class AnalyzeMgr : Singleton<AnalyzeMgr>
{
    public enum AccountType { Anonymous, Registered }

    const string Channel = "local";

    bool _hasAccount;

    public static string File => Path.Combine(AppFolders.Data, "analytics.log");

    static bool IsOn => Preferences.GetInt("Analytics") != 0;

    /// <summary>Which program the lines belong to.</summary>
    static string AppId => Preferences.GetText("AnalyticsAppId", "5B7E0C39A4D28F16E93B0A7C4D1F8E52");

    public void Init() => Write("start", ("app", AppId), ("channel", Channel));

    /// <summary>Level changes are reported from now on; the level of the moment isn't.</summary>
    public void OnLogin(string serverName, string userName, AccountType type, string name, int level)
    {
        _hasAccount = true;
        Write("login", ("kind", type), ("server", serverName));
    }

    public void OnChangeName(string name)
    {
        if (_hasAccount) Write("name");
    }

    public void OnLevelUp(int level)
    {
        if (_hasAccount) Write("level", ("level", level));
    }

    public void OnReset() => _hasAccount = false;

    public void OnPlayerPayRequest(string orderId, string iapId, double amount, string currencyType, int virtualAmount, string payType) =>
        Write("pay", ("item", iapId), ("amount", amount), ("currency", currencyType), ("golds", virtualAmount), ("by", payType));

    public void OnPaySuccess(string orderId) => Write("paid");
    public void OnPlayerAward(int cnt, string reason) => Write("award", ("golds", cnt), ("reason", reason));
    public void OnPlayerPurchase(string item, int num, int price) => Write("purchase", ("item", item), ("count", num), ("price", price));
    public void OnUse(string item, int cnt) => Write("use", ("item", item), ("count", cnt));
    public void OnBattleStart(string missionID) => Write("battle", ("mission", missionID));

    public void OnBattleEnd(string mission, bool success)
    {
        if (success) Write("won", ("mission", mission));
        else Write("lost", ("mission", mission), ("cause", "失败"));
    }

    public void Record(string eventName, params (string Key, object Value)[] arg) => Write(eventName, arg);

    static void Write(string name, params (string Key, object Value)[] values)
    {
        if (!IsOn) return;
        var fields = values.Select(pair => string.Create(CultureInfo.InvariantCulture, $"{pair.Key}={pair.Value}"));
        string line = string.Join('\t', [$"{TimeMgr.GetUtcClientTime()}", name, .. fields]);
        try { System.IO.File.AppendAllText(File, line.ReplaceLineEndings(" ") + "\n"); }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException) { Log.Failure("analytics", failure); }
    }
}
