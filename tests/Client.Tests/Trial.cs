using Google.Protobuf;
using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Client.Core;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using Qingshi.Server.Formations;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Client.Tests;

/// <summary>What the tests of the tower, the seven stars, the journey and robbing have in common.</summary>
static class Trial
{
    public const int Level = 45;
    const double LongFight = 240;
    public const string NotGranted = "已經結算或逾時";

    /// <summary>A player with five heroes in every line-up, of his own level unless another is given.</summary>
    public static PlayWorld WithTeam(int heroLevel = Level)
    {
        var game = PlayWorld.InCity(Level, (ItemID.Gold, 1000));
        game.OnServer(player =>
        {
            Msg.StubNode[] seats = Recruit(player);
            Formation.Save(player, new() { Pve = { seats }, March = { seats }, SevenStar = { seats } });
            foreach (var hero in player.OwnedHeroes) hero.Level = heroLevel;
            Strength.Refresh(player);
        });
        game.Restart();
        return game;
    }

    public static Msg.StubNode[] Recruit(Server.Core.Player player)
    {
        Barracks.Add(player, player.World.Rivals.Last().OwnedHeroes.Select(hero => (hero.Id + HeroRules.AsItem, 1L)));
        foreach (var hero in player.OwnedHeroes) hero.Level = Level;
        Strength.Refresh(player);
        return [.. FormationRules.FirstPlaces.Zip(player.OwnedHeroes, (place, hero) => new Msg.StubNode { Pos = place, Heroid = hero.Id })];
    }

    public static void Fight(PlayWorld game, Action begin, bool wins = true)
    {
        var (before, fight) = (Fights.Instance.Plan, Fights.Instance.Logic);
        fight.Random = new(1);
        begin();
        game.Until(() =>
        {
            if (fight.State == FightState.Fight) fight.IsAutoFight = true;
            return !ReferenceEquals(Fights.Instance.Plan, before) && Fights.Instance.IsSettled;
        }, LongFight);
        game.Wait(1);
        Assert.Equal(wins, Fights.Instance.HasWin);
    }

    public static void Leave(PlayWorld game, UIID to)
    {
        var result = game.View<MatchUIView>();
        game.Click(new[] { result.RobRetry_btn, result.PVPRetry_btn, result.FailExit_btn }.First(button => button.Running));
        game.Until(() => game.IsOpen(to));
        game.Wait(1);
    }

    /// <summary>Keeps the mouse button down on a mark until its tip can be read.</summary>
    public static void Hold(PlayWorld game, Node mark, string tip)
    {
        game.Wait(.5);
        var pixel = ScreenDriver.MiddleOf(mark);
        Input.Post(new PointerPressed(pixel.X, pixel.Y));
        game.Read(tip);
        Input.Post(new PointerReleased(pixel.X, pixel.Y));
        game.Wait(.1);
    }

    public static void Send(PlayWorld game, MsgId id, IMessage? body = null, int subId = 0, int param2 = 0, string? refused = null)
    {
        var line = Client.GetSiongleton();
        if (body == null) line.Send(id, subId: subId, param2: param2);
        else line.Send(id, body, subId, param2: param2);
        if (refused != null) game.Read(refused);
    }
}
