using System.Collections;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Login;

/// <summary>
/// The accounts of the game's own servers. Players sign in, register or begin as a guest in a small window. A password
/// becomes a token at once: only that is sent and kept.
/// </summary>
public sealed class AccountSdk : IPublisherSdk
{
    /// <summary>The login screen drops an answer that follows the one before it sooner.</summary>
    const double Pause = 5;

    const int Refused = 2106, TestPayment = 5, Rounds = 100_000;
    const string GuestPrefix = "guest-";

    /// <summary>The address by which a player reaches the server of his own machine.</summary>
    public const string OwnServer = "127.0.0.1";

    /// <summary>Why the server has refused: the sub id of its answer.</summary>
    enum Denial { Wrong, Taken, Closed, TooOften }

    AccountWindow? _window;
    string _listener = "", _lastName = "";
    string? _paying;
    double _next;

    /// <summary>Gets the reason when the server refuses the last answer.</summary>
    Action<string> _refused = _ => { };

    public AccountSdk()
    {
        ZEventSystem.Register(EventConst.ONMSGLOGINFAILED, this, nameof(OnRefused));
        ZEventSystem.Register(EventConst.ONMSGREGFAILED, this, nameof(OnNotRegistered));
        ZEventSystem.Register(EventConst.ONMSGLOGIN, this, nameof(OnAccepted));
        ZEventSystem.Register(EventConst.VIPEXPPROGRESSBAR, this, nameof(OnCredited));
    }

    PublisherSdkHelper? Listener => NodeTree.Lasting.Find(_listener)?.Get<PublisherSdkHelper>();

    public void Call(string method, params string[] arguments)
    {
        switch (method)
        {
            case "SetListener": _listener = arguments[0]; break;
            case "ShowLogin" when LoginCtrl.LastName != "": Knock(); break;
            case "ShowLogin" or "ShowSwitch": Ask(); break;
            case "Pay" when arguments is [var role, var money, _, var name, _, _, var product, ..]: Pay(role, money, name, product); break;
        }
    }

    /// <summary>Nobody gets in without a name, but the refusal tells which server this is, and so who has played last on it.</summary>
    void Knock() => Answer(GuestPrefix, GuestPrefix, false, _ =>
    {
        if (LoginCtrl.Kept is (not "", not "") and var (name, token)) Answer(name, token, false, _ => Ask());
        else Ask();
    });

    /// <summary>No money moves: the player is told so, and the server decides whether it takes such a receipt.</summary>
    void Pay(string role, string money, string name, string product) => TipCtrl.Ask(TestPayment, () =>
    {
        _paying = product;
        ProcessCtrl.Instance.OnPayComplete($"{new TestReceipt(Guid.NewGuid(), uint.Parse(role), product)}");
    }, () => Listener?.OnPayFailed("cancelled"), name, money);

    public void OnCredited()
    {
        if (_paying != null) Listener?.OnPaySuccess(_paying);
        _paying = null;
    }

    /// <summary>What the server gets in place of the password. The same name and password always give the same.</summary>
    public static string TokenOf(string name, string password) =>
        Convert.ToBase64String(
            Rfc2898DeriveBytes.Pbkdf2(password, Encoding.UTF8.GetBytes($"qingshi:{name}"), Rounds, HashAlgorithmName.SHA256, 32));

    public static bool IsGuest(string name) => name.StartsWith(GuestPrefix, StringComparison.Ordinal);

    /// <summary>A player who was in the game already is on his way back to the login screen, which begins anew.</summary>
    public void OnRefused(ServerMsgObj msg)
    {
        _next = 0;
        if (!LoginModule.IsAtLogin) return;
        _refused((Denial)msg.SubId == Denial.TooOften ? "試得太頻繁了，請稍候再試。"
            : _lastName == "" ? "這部伺服器上沒有這位遊客。"
            : JsonMgr.GetSingleton().Text(Refused) + "還沒有帳號請先註冊。");
    }

    public void OnNotRegistered(ServerMsgObj msg)
    {
        _next = 0;
        Ask((Denial)msg.SubId switch
        {
            Denial.Taken => "已經有人用了，換個帳號再輸一次密碼。",
            Denial.Closed => "這部伺服器不開放註冊。",
            Denial.TooOften => "註冊得太頻繁了，請稍候再試。",
            _ => "這個帳號不能使用。",
        }, registers: true);
    }

    public void OnAccepted(ServerMsgObj msg) => Close();

    void Ask(string refusal = "", bool registers = false)
    {
        Close();
        _window = Layouts.Make<AccountWindow>(CanvasView.CanvasRoot);
        _window.Show(_lastName, refusal, registers, canClose: Client.GetSiongleton().IsLogin);
        _window.SignedIn = (name, password, isNew) => Answer(name, TokenOf(name, password), isNew, why => Ask(why));
        _window.Guest = () =>
        {
            var (name, token) = Guest(Client.GetSiongleton().LoginServer.Host);
            Answer(name, token, registers: true, why => Ask(why));
        };
    }

    /// <summary>This machine's guest: on all servers the same one, whose name and token nobody could guess.</summary>
    public static (string Name, string Token) Guest(string server)
    {
        // Some machines have another one for their own server, from a time when that was so.
        string[] entries = ["own guest", "guest"];
        foreach (string entry in server == OwnServer ? entries : entries.Reverse())
            if (ProtectedStorage.Get(entry).Split(' ') is [var name, var token]) return (name, token);
        (string, string) guest = (GuestPrefix + Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(8)),
            Convert.ToBase64String(RandomNumberGenerator.GetBytes(32)));
        ProtectedStorage.Set("guest", $"{guest.Item1} {guest.Item2}");
        return guest;
    }

    void Answer(string name, string token, bool registers, Action<string> refused)
    {
        _refused = refused;
        _lastName = IsGuest(name) ? "" : name;
        Listener?.Run(Later());

        IEnumerator Later()
        {
            _window?.Wait();
            do yield return null;
            while (Clock.RealNow < _next);
            _next = Clock.RealNow + Pause;
            Close();
            Client.GetSiongleton().ShouldRegister = registers;
            Listener?.OnLoginSuccess(JsonSerializer.Serialize(new PublisherLoginMsg(name, name, token, TimeMgr.GetUtcClientTime())));
        }
    }

    void Close()
    {
        if (_window.Exists()) _window.Node.Destroy();
        _window = null;
    }
}
