using Qingshi.Client.Core;
using Qingshi.Protocol;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.UI;

public sealed class RedDotTests
{
    [Fact]
    public void What_can_be_done_once_more_has_its_dot_until_it_is_done()
    {
        Goods[] heroes = [.. new[] { 11300, 11310, 11320, 11490 }.Select(hero => new Goods(hero + HeroRules.AsItem, 1))];
        using var game = PlayWorld.InCity(level: 60, [(ItemID.Cash, 100_000), .. heroes]);
        game.OnServer(player =>
        {
            foreach (var hero in player.Heroes().Owned) Training.SetLevel(player, hero, 60); // for the seven stars
        });
        game.Wait(.1);
        string[] dots =
        [
            "Journey_panel", "Challenge_Sevenstar_Replace_btn", "Challenge_klotski_reset_btn", "RecruitList_CopperPeacock",
            "RecruitList_Booze_zero",
        ];
        Faults.None(dots.Where(dot => !game.IsLit(dot)).Select(dot => $"{dot} is dark, though there is something to do"));

        game.OnServer(player =>
        {
            (player.Role.BeheadCount, player.Role.SevenStarReset, player.Role.KlotskiRTime) = (99, 0, 99);
            player.SendRecord();
        });
        Client.GetSiongleton().Send(MsgId.CCMD_BANQUET_CHANGE, subId: 1, param1: HeroRules.FirstHero, param2: 0);
        game.Visit(UIID.CopperPeacock);
        game.Wait(1);
        Faults.None(dots.Where(game.IsLit).Select(dot => $"{dot} stays lit, though there is nothing left to do"));
    }
}
