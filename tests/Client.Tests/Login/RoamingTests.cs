using System.Net;
using Qingshi.Client.Login;
using Qingshi.Client.Players;
using Qingshi.Client.Social;
using Qingshi.Engine;
using Qingshi.Engine.Nodes;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Login;

/// <summary>
/// A player goes from server to server. Wherever he has been before, he is at once the one that he was there, nobody refuses him, and he
/// finds the talk that he had there and no other.
/// </summary>
public sealed class RoamingTests : IDisposable
{
    const string Guest = "遊客", Password = "taoyuan-3-yue-3", Offered = "進入遊戲";

    /// <param name="Saves">Whose they are. His own are played on whether he is alone or lets friends in.</param>
    sealed record Place(string Name, string Address, string Saves);

    /// <summary>What has happened since the last visit.</summary>
    enum Since { Nothing, SignedOut, LostSecrets, BegunAnew }

    /// <param name="Talk">What his friend there has said to him.</param>
    /// <param name="Token">By which the server knows him.</param>
    sealed record Known(uint Id, string Lord, string Talk, string Token);

    static readonly Place s_alone = new("alone", "127.0.0.1", "own"), s_host = new("host", "127.0.0.2", "own"),
        s_friends = new("friend", "127.0.0.3", "friend"), s_others = new("other friend", "127.0.0.4", "other");

    /// <summary>From each place to each and to the same again, and then what is rarer.</summary>
    static readonly (Place Place, Since Since)[] s_visits =
    [
        .. new[]
        {
            s_alone, s_alone, s_friends, s_host, s_alone, s_others, s_host, s_host, s_friends, s_alone, s_host, s_others,
            s_friends, s_friends, s_others, s_others, s_alone,
        }.Select(place => (place, Since.Nothing)),
        (s_friends with { Address = "127.0.0.5" }, Since.Nothing), (s_friends, Since.SignedOut), (s_friends, Since.BegunAnew),
        (s_others, Since.Nothing), (s_host, Since.SignedOut), (s_host, Since.LostSecrets), (s_alone, Since.LostSecrets),
        (s_friends, Since.LostSecrets), (s_host, Since.BegunAnew),
    ];

    readonly string _folder = Directory.CreateTempSubdirectory("roaming").FullName;
    readonly Dictionary<string, Known> _known = [];
    readonly List<(string What, string Way)> _faults = [];
    Place _place = s_alone;
    string _way = "";
    int _starts, _returns;

    static Client Line => Client.GetSiongleton();

    static AccountWindow? Window => NodeTree.Lasting.GetAll<AccountWindow>().Find(window => window.Running);

    static string[] Talks =>
        [.. ChatSystemMgr.Instance.GetChatData(RoleState.Recently).SelectMany(friend => friend.Texts, (_, line) => line.Content)];

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData(Guest, Guest, "guanyu")]
    [InlineData("liubei", "guanyu", Guest)]
    public void Who_plays_now_here_now_there_is_everywhere_who_he_was_there(string own, string friend, string other)
    {
        var accounts = new Dictionary<string, string> { ["own"] = own, ["friend"] = friend, ["other"] = other };
        using var game = PlayWorld.AtLogin(options => options with
        {
            DataFolder = Path.Combine(_folder, _place.Saves), Address = IPAddress.Any, Seed = ++_starts,
            Guests = _place.Saves == "own" ? AccountSdk.GuestsOn : _ => [],
        });
        game.Expect("");
        foreach (var (place, since) in s_visits) Visit(game, place, since, accounts[place.Saves]);
        Faults.None(_faults.GroupBy(fault => fault.What, fault => fault.Way)
            .Select(ways => $"{ways.Key}: {string.Join("; ", ways.Distinct())}"));
        Assert.Equal(s_visits.Length - 5, _returns); // three servers, of which two are begun anew
    }

    void Visit(PlayWorld game, Place place, Since since, string account)
    {
        _way = $"{_place.Name} → {(since == Since.Nothing ? "" : $"{since} → ")}{place.Name}";
        Start(game, place, since);
        game.Read("登入帳號", Offered);
        game.Wait(.2);
        var known = _known.GetValueOrDefault(place.Saves);
        if (Window is { } window)
        {
            Check(window.message_txt.Text == "", $"He reads 「{window.message_txt.Text}」 before he has said who he is");
            Check(known == null || since != Since.Nothing, "He has to say who he is, though he hasn't signed out");
        }
        else
        {
            Check(Line.UID == known?.Id, "「進入遊戲」 leads to somebody else's role");
            game.Click("帳號", afterwards: "登入帳號");
        }
        if (account == Guest) game.Click("遊客入局");
        else if (known == null) SignInTests.Register(game, account, Password);
        else SignInTests.SignIn(game, account, Password);
        game.Wait(6);
        game.Click(Offered);
        game.Until(() => Line is { ShouldLoginGameServer: true, IsLogin: true });
        game.Wait(.2);
        if (known != null) _returns++;
        known ??= _known[place.Saves] = Begin(game);
        Check(Role.Instance.RoleName == known.Lord, "「帳號」 leads to a new role instead of his");
        Check(Talks.Contains(known.Talk), "What his friend there has said to him is gone");
        Check(Talks.All(talk => talk == known.Talk), "His friend there seems to have said what others said on other servers");
    }

    void Start(PlayWorld game, Place place, Since since)
    {
        if (since == Since.SignedOut)
        {
            PublisherSdkHelper.Instance.SwitchAccount();
            game.Read("登入帳號");
        }
        _place = place;
        game.Restart(_ =>
        {
            if (since == Since.LostSecrets) File.Delete(Path.Combine(AppFolders.Data, "secrets.json"));
            if (since != Since.BegunAnew) return;
            Directory.Delete(Path.Combine(_folder, place.Saves), recursive: true);
            _known.Remove(place.Saves);
        });
        Line.LoginServer = (place.Address, Line.LoginServer.Port);
    }

    /// <summary>He gets a name there, and a friend who greets him.</summary>
    Known Begin(PlayWorld game)
    {
        string lord = $"劉備{_starts}", friend = $"關羽{_starts}";
        Line.Send(MsgId.CCMD_ROLE_REG_CHARTER, new Msg.RoleMsg { Nickname = lord, HeadID = 10303 });
        Line.Send(MsgId.CCMD_CHANGE_CAMP, subId: 1);
        for (int milestone = -4; milestone < 0; milestone++) Line.Send(MsgId.CCMD_GUIDE_FINISHED, subId: milestone);
        game.Wait(.5);
        var visitor = game.Join(friend);
        visitor.Send(MsgId.CCMD_ROLE_CHAT, new chatText { Content = friend }, (int)ChatType.Chat, param2: (int)Role.Instance.RoleId);
        game.Wait(1);
        visitor.Leave();
        Check(_known.Values.All(other => other.Token != Line.GetPassWd()), "A host gets what opens his role elsewhere");
        return new(Role.Instance.RoleId, lord, friend, Line.GetPassWd());
    }

    void Check(bool holds, string fault)
    {
        if (!holds) _faults.Add((fault, _way));
    }
}
