using System.Net;
using Qingshi.Client.Core;
using Qingshi.Client.Login;
using Qingshi.Client.Players;
using Qingshi.Engine;

namespace Qingshi.Client.Tests.Login;

/// <summary>What happens to the files of a machine costs its guest nothing: he finds his role again.</summary>
public sealed class MachineTests
{
    [Fact]
    public void The_guest_of_a_machine_finds_his_role_again_whatever_happens_to_its_files()
    {
        (string What, Action<string> Happens)[] machine =
        [
            ("nothing", _ => { }),
            ("no save", server => File.Delete(Path.Combine(server, "server.db"))),
            ("only the players' folder", _ => Array.ForEach(Directory.GetFiles(AppFolders.Data), File.Delete)),
            ("no secrets", _ => File.Delete(PathUtil.InData("secrets.json"))),
            ("empty secrets", _ => File.WriteAllText(PathUtil.InData("secrets.json"), "")),
            ("broken secrets", _ => File.WriteAllText(PathUtil.InData("secrets.json"), "{\"guest\": \"gue")),
            ("another's secrets", _ => File.WriteAllText(PathUtil.InData("secrets.json"), "{\"own guest\": \"guest-1 2\"}")),
            ("no preferences", _ => File.Delete(PathUtil.InData("preferences.json"))),
            ("broken preferences", _ => File.WriteAllText(PathUtil.InData("preferences.json"), "青史")),
            ("a damaged save", server => File.WriteAllText(Path.Combine(server, "server.db"), "青史")),
        ];
        using var road = PlayWorld.AtLogin(options => options with { Guests = AccountSdk.GuestsOn });
        road.Click("遊客入局");
        SignInTests.BecomeSomebody(road);
        SignInTests.WaitForCity(road);
        string name = Role.Instance.RoleName;

        foreach (var (what, happens) in machine)
        {
            road.Expect("secrets");
            road.Expect("preferences");
            road.Expect("are damaged");
            road.Restart(happens);
            if (road.Read("遊客入局", "進入遊戲", "存檔") == "遊客入局") road.Click("遊客入局");
            if (what.EndsWith(" save"))
            {
                road.Read("備份");
                road.Click("知道了");
            }
            road.Click("進入遊戲");
            SignInTests.WaitForCity(road);
            Assert.Equal((what, name), (what, Role.Instance.RoleName));
        }
        Assert.Equal("{\"guest\": \"gue", File.ReadAllText(PathUtil.InData("secrets.damaged-2.json"))); // the first one was empty
    }

    /// <summary>Between two versions, a machine had one guest for its own server and another for all others.</summary>
    [Fact]
    public void Who_was_two_guests_keeps_both()
    {
        bool isOwn = true;
        using var road = PlayWorld.AtLogin(options => options with
        {
            Address = IPAddress.Any, Guests = isOwn ? AccountSdk.GuestsOn : _ => [],
        });
        uint own = road.Join("guest-own").Id, other = road.Join("guest-other").Id;
        road.Restart(_ =>
        {
            File.WriteAllText(PathUtil.InData("secrets.json"),
                """{ "own guest": "guest-own secret", "guest": "guest-other secret", "passwd": "secret" }""");
            File.WriteAllText(PathUtil.InData("preferences.json"), """{ "username": "guest-own" }""");
        });
        road.Read("進入遊戲");
        Assert.Equal(own, Client.GetSiongleton().UID);

        isOwn = false;
        road.Restart(_ => File.Delete(PathUtil.InData("preferences.json")));
        Client.GetSiongleton().LoginServer = ("127.0.0.2", Client.GetSiongleton().LoginServer.Port);
        road.Read("進度留在朋友的伺服器上");
        road.Click("遊客入局");
        road.Read("進入遊戲");
        Assert.Equal(other, Client.GetSiongleton().UID);
    }
}
