using Qingshi.Client.Battle;
using Qingshi.Client.Core;
using Qingshi.Client.Players;
using Qingshi.Client.UI;
using Qingshi.Client.War;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Formations;
using Qingshi.Server.Legions;
using Qingshi.Server.War;
using Qingshi.Tables;

namespace Qingshi.Client.Tests;

/// <summary>
/// What others and the clock do to a player who fights meanwhile leaves him one letter each, for a notice would have passed by.
/// </summary>
public sealed class WordTests
{
    const int Level = 40;

    static uint Me => Role.Instance.RoleId;

    [Fact]
    public void What_a_legion_decides_about_him() => Finds(
        ("「校刀手」婉拒了你的申請。點城中的「軍團」，便可另投一家", (game, leader) =>
        {
            Found(game, leader, (legion, me) => me.World.Apply(legion, me));
            leader.Send(MsgId.CCMD_HANDLER_EQUEST, subId: 0, param1: Me);
        }),
        ("「校刀手」接納了你", (game, leader) =>
        {
            game.OnServer(me => me.World.Apply(me.World.Legions()[^1], me));
            leader.Send(MsgId.CCMD_HANDLER_EQUEST, subId: 1, param1: Me);
        }),
        ("現升你為都尉", (_, leader) => leader.Send(MsgId.CCMD_CORPS_UP_OFFICER, subId: (int)Me)),
        ("現升你為副軍團長", (_, leader) => leader.Send(MsgId.CCMD_CORPS_UP_OFFICER, subId: (int)Me)),
        ("你改任都尉", (_, leader) => leader.Send(MsgId.CCMD_CORPS_DOWN_OFFICER, subId: (int)Me)),
        ("你被請出了「校刀手」。點城中的「軍團」，便可另投一家", (_, leader) => leader.Send(MsgId.CCMD_CORPS_DEL, subId: (int)Me)),
        ("「校刀手」已經解散，你的申請不作數了。點城中的「軍團」，便可另投一家", (game, leader) =>
        {
            game.OnServer(me => me.World.Apply(me.World.Legions()[^1], me));
            leader.Send(MsgId.CCMD_CORPS_EXIT);
        }),
        ("關雲長解散了「校刀手」。點城中的「軍團」，便可另投一家", (game, leader) =>
        {
            Found(game, leader, (legion, me) => me.World.Admit(legion, me));
            leader.Send(MsgId.CCMD_CORPS_EXIT);
        }),
        ("從今日起，你就是軍團長", (game, leader) =>
        {
            Found(game, leader, (legion, me) => me.World.Admit(legion, me));
            leader.Send(MsgId.CCMD_CORPS_LEADER_TRANSFER, subId: (int)Me);
        }));

    /// <summary>Two legions of one player each fight for it. Who doesn't sign up has lost.</summary>
    [Fact]
    public void How_the_contests_for_the_city_end() => Finds(
        ("守住了城池", (game, foe) =>
        {
            Found(game, foe);
            game.OnServer(me =>
            {
                var legion = me.World.Enrol(new() { Name = "常山義從", Flag = LegionRules.FlagStartId, Camp = me.Camp });
                me.World.Admit(legion, me, Office.Leader);
                CityContest.Occupy(me.World, legion);
            });
            foe.Send(MsgId.CCMD_CORPS_ROB_ATTACK);
            Client.GetSiongleton().Send(MsgId.CCMD_CORPS_ROB_SIGNUP, SignUp(game, Me));
            EndContest(game);
        }),
        ("城池失守了。「校刀手」攻下了城池", (game, foe) =>
        {
            foe.Send(MsgId.CCMD_CORPS_ROB_ATTACK);
            foe.Ask(MsgId.CCMD_CORPS_ROB_SIGNUP, MsgId.SCMD_CORPS_ROB_SIGNUP, SignUp(game, foe.Id));
            EndContest(game);
        }),
        ("「常山義從」攻下了城池。從現在起，城中的收益歸你們", (game, _) =>
        {
            Client.GetSiongleton().Send(MsgId.CCMD_CORPS_ROB_ATTACK);
            Client.GetSiongleton().Send(MsgId.CCMD_CORPS_ROB_SIGNUP, SignUp(game, Me));
            EndContest(game);
        }));

    [Fact]
    public void How_his_army_fares_when_he_has_left_the_map() => Finds(
        game => March(game, strength: 1_000_000),
        ("部隊攻下了", (game, _) => Seconds(game, army => army.Score > 0 && army.Tally == default)),
        ("休戰了，部隊收兵回到", (game, _) => game.Pass(TimeSpan.FromMinutes(14))));

    [Fact]
    public void That_his_army_is_beaten() => Finds(
        game => March(game, strength: 1),
        ("戰敗，退回", (game, _) => Seconds(game, army => army.IsDown)));

    static void Finds(params (string Word, Action<PlayWorld, Guest> Deed)[] deeds) => Finds(_ => { }, deeds);

    static void Finds(Action<PlayWorld> before, params (string Word, Action<PlayWorld, Guest> Deed)[] deeds)
    {
        using var game = PlayWorld.InCity(Level);
        var other = game.Join("關雲長", Level);
        before(game);
        Fights.Instance.Start(SampleFights.Stage());
        game.WaitForScene(Scene.Game);
        foreach (var (word, deed) in deeds)
        {
            int known = game.OnServer(me => me.Mails().LastOrDefault()?.MailId ?? 0);
            deed(game, other);
            game.Wait(.1);
            var letter = Assert.Single(game.OnServer(me => me.Mails().Where(mail => mail.MailId > known).ToArray()));
            Assert.Contains(word, Util.DecodeBase64(letter.Content));
        }
        game.LeaveFight();
        game.MustBeLit("Activity_MailBox");
    }

    static void Found(PlayWorld game, Guest leader, Action<Legion, Player>? then = null) => game.OnServer(me =>
    {
        var legion = me.World.Enrol(new() { Name = "校刀手", Flag = LegionRules.FlagStartId, Camp = me.Camp });
        me.World.Admit(legion, me.World.Find(leader.Id)!, Office.Leader);
        then?.Invoke(legion, me);
    });

    static Msg.OnCorpsRobSignUp SignUp(PlayWorld game, uint id)
    {
        var lineUps = game.OnWorld(world => world.Find(id)!.LineUps().Clone());
        lineUps.Rc.Clear();
        lineUps.Rc.Add(lineUps.Pve);
        return new() { StubInfo = lineUps };
    }

    static void EndContest(PlayWorld game)
    {
        var tables = JsonMgr.GetSingleton();
        game.Wait(.1);
        foreach (int seconds in new[] { tables.SignUpSeconds(), tables.BattleSeconds() }) game.Pass(TimeSpan.FromSeconds(seconds));
    }

    /// <summary>Sends the army against the guards of the next city, and goes home.</summary>
    static void March(PlayWorld game, int strength)
    {
        game.OnServer(me => me.Did(DeedKind.CityTaken)); // the first one also brings a frame for his portrait, by mail
        game.Visit(UIID.War);
        game.Until(() => WarMgr.Instance.TeamMaxHp > 0);
        WarView.MoveTo(JsonMgr.GetSingleton().GetWarCityByID(WarMgr.Instance.CurCity)!.city[0]);
        game.Wait(.1);
        game.OnWorld(world =>
        {
            world.Part<Theatre>().Teams.RemoveAll(team => team.Leader == Leader.Rival);
            var army = Army(world);
            var warriors = army.Troop.Warriors.Select(one => new Warrior(one.Id, one.Seat, strength, strength, strength));
            army.Troop = army.Troop with { Warriors = [.. warriors] };
        });
        UIFace.GetSingleton().GoHome();
        game.Wait(.1);
    }

    static void Seconds(PlayWorld game, Func<Team, bool> until) => game.Until(() =>
    {
        game.Pass(TimeSpan.FromSeconds(1));
        return game.OnWorld(world => until(Army(world)));
    });

    static Team Army(World world) => world.Part<Theatre>().Find(Me)!;
}
