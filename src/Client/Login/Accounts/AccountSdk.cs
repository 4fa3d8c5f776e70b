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
    const string GuestPrefix = "guest-", GuestEntry = "guest", SecretEntry = " secret";

    /// <summary>The address by which a player reaches the server of his own machine.</summary>
    public const string OwnServer = "127.0.0.1";

    AccountWindow? _window;
    string _listener = "", _lastName = "";
    string? _paying;
    double _next;

    /// <summary>Gets the reason when the server doesn't know who answered last.</summary>
    Action<string> _refused = _ => { };

    public AccountSdk()
    {
        ZEventSystem.Register(EventConst.ONMSGLOGINFAILED, this, nameof(OnRefused));
        ZEventSystem.Register(EventConst.ONMSGREGFAILED, this, nameof(OnNotRegistered));
        ZEventSystem.Register(EventConst.ONMSGLOGIN, this, nameof(OnAccepted));
        ZEventSystem.Register(EventConst.VIPEXPPROGRESSBAR, this, nameof(OnCredited));
    }

    static Client Line => Client.GetSiongleton();

    PublisherSdkHelper? Listener => NodeTree.Lasting.Find(_listener)?.Get<PublisherSdkHelper>();

    public void Call(string method, params string[] arguments)
    {
        switch (method)
        {
            case "SetListener": _listener = arguments[0]; break;
            case "ShowLogin" when LoginCtrl.LastName != "": Line.Meet(Begin); break;
            case "ShowLogin" or "ShowSwitch": Ask(); break;
            case "Pay" when arguments is [var role, var money, _, var name, _, _, var product, ..]: Pay(role, money, name, product); break;
        }
    }

    /// <summary>Whoever has played last on this server goes on.</summary>
    void Begin()
    {
        if (LoginCtrl.Kept is (not "", not "") and var (name, token)) Answer(name, token, registers: false, _ => Ask());
        else Ask();
    }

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

    /// <summary>What stands for the password from here on. The same name and password always give the same.</summary>
    public static string TokenOf(string name, string password) =>
        Convert.ToBase64String(
            Rfc2898DeriveBytes.Pbkdf2(password, Encoding.UTF8.GetBytes($"qingshi:{name}"), Rounds, HashAlgorithmName.SHA256, 32));

    public static bool IsGuest(string name) => name.StartsWith(GuestPrefix, StringComparison.Ordinal);

    /// <summary>A player who was in the game already is on his way back to the login screen, which begins anew.</summary>
    public void OnRefused(ServerMsgObj msg)
    {
        _next = 0;
        if (!LoginModule.IsAtLogin) return;
        if ((Denial)msg.SubId == Denial.TooOften) Ask("試得太頻繁了，請稍候再試。");
        else _refused(_lastName == "" ? "這部伺服器上沒有這位遊客。" : JsonMgr.GetSingleton().Text(Refused) + "還沒有帳號請先註冊。");
    }

    public void OnNotRegistered(ServerMsgObj msg)
    {
        _next = 0;
        Ask((Denial)msg.SubId switch
        {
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
        _window.Show(_lastName, refusal, registers, canClose: Line.IsLogin);
        _window.SignedIn = (name, password, isNew) =>
        {
            string token = TokenOf(name, password);
            Enter(name, token, token, isNew);
        };
        _window.Guest = () =>
        {
            var (name, older, secret) = Guest();
            Enter(name, older, secret, registers: true);
        };
    }

    /// <param name="older">By which servers know him that say no number, or on which he has played before they did.</param>
    /// <param name="secret">No server gets it.</param>
    void Enter(string name, string older, string secret, bool registers)
    {
        bool isNew = registers && !IsGuest(name);
        _window?.Wait();
        Line.Meet(() => Answer(name, Line.ServerNumber == 0 ? older : TokenFor(Line.ServerNumber, secret), registers,
            _ => Answer(name, older, registers: false, why => Ask(isNew ? "已經有人用了，換個帳號再輸一次密碼。" : why, isNew))));
    }

    /// <summary>Whoever reads it on its server can do nothing with it on another.</summary>
    static string TokenFor(uint server, string secret) =>
        Convert.ToBase64String(HMACSHA256.HashData(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes($"{server}")));

    /// <summary>This machine's guest: on all servers the same one, whose name and secrets nobody could guess.</summary>
    static (string Name, string Older, string Secret) Guest()
    {
        if (Guests.Count == 0)
        {
            ProtectedStorage.Set(GuestEntry + SecretEntry, Draw());
            ProtectedStorage.Set(GuestEntry, $"{GuestPrefix}{Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(8))} {Draw()}");
        }
        return Line.LoginServer.Host == OwnServer ? Guests[^1] : Guests[0];

        static string Draw() => Convert.ToBase64String(RandomNumberGenerator.GetBytes(32));
    }

    /// <summary>
    /// Some machines have another one for their own server, from a time when that was so. A guest of then has but one secret.
    /// </summary>
    static List<(string Name, string Older, string Secret)> Guests =>
        [.. from entry in new[] { GuestEntry, "own guest" } let words = ProtectedStorage.Get(entry).Split(' ') where words.Length == 2
            select (words[0], words[1], ProtectedStorage.Get(entry + SecretEntry, words[1]))];

    /// <summary>The names and tokens by which this machine's guest may sign in to its own server.</summary>
    public static IEnumerable<(string Name, string Token)> GuestsOn(uint server) =>
        Guests.SelectMany(guest => new[] { guest.Older, TokenFor(server, guest.Secret) }, (guest, token) => (guest.Name, token));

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
            Line.ShouldRegister = registers;
            Listener?.OnLoginSuccess(JsonSerializer.Serialize(new PublisherLoginMsg(name, name, token, TimeMgr.GetUtcClientTime())));
        }
    }

    void Close()
    {
        if (_window.Exists()) _window.Node.Destroy();
        _window = null;
    }
}
