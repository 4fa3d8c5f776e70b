using Qingshi.Client.Consorts;
using Qingshi.Client.Core;
using Qingshi.Client.Heroes;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using Qingshi.Server.Consorts;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Consorts;

public sealed class ConsortTests
{
    const string Dot = "RecruitList_CopperPeacock";
    const MsgId Cultivate = MsgId.CCMD_COPPERPEACOCK_CULTIVATE, Result = MsgId.SCMD_COPPERPEACOCK_CULTIVATE;

    static float Bonus => HeroMgr.Instance.UnLockHero[0].GetPeacockattr().Values.Sum();
    static int Power => HeroMgr.Instance.UnLockHero[0].FightPower;

    [Fact]
    public void Only_an_accepted_result_strengthens_the_heroes_and_a_reset_takes_it_back()
    {
        using var game = PlayWorld.InCity(level: 22, (ItemID.Gold, 1000));
        game.MustBeLit(Dot);
        var (weak, gold) = (Power, game.OnServer(player => player.Count(ItemID.Gold)));
        game.Visit(UIID.CopperPeacock);
        var terrace = game.View<CopperPeacockView>();
        game.MustBeDark(Dot);
        for (int i = 0; i < 3; i++)
        {
            game.Click(terrace.promote_btn);
            if (i == 1) game.Click("再試"); // from then on she is asked again and again
            game.Wait(.5);
        }
        Assert.Equal((weak, 0f, gold - 60), (Power, Bonus, game.OnServer(player => player.Count(ItemID.Gold))));

        float proposed = CopperPeacockMgr.Instance.GetPeacockData(1)!.Peacockattr.Values.Single();
        game.Click(terrace.confirm_btn);
        Assert.True(Power > weak);
        game.Click(terrace.promote_btn);
        game.Wait(.5);
        game.Click(terrace.promote_btn);
        game.Click("看看結果"); // the next one is a new choice
        game.Restart();
        Assert.Equal(proposed, Bonus);

        game.Visit(UIID.CopperPeacock);
        game.Click("重來");
        game.Click(game.View<TipView>().right_btn);
        Assert.Equal((weak, 0f), (Power, Bonus));
        gold -= 80 + (long)JsonMgr.GetSingleton().Number(ConsortRules.ResetPrice);
        Assert.Equal(gold, game.OnServer(player => player.Count(ItemID.Gold)));
    }

    [Fact]
    public void Nobody_is_cultivated_before_she_has_come_or_beyond_her_caps()
    {
        using var game = PlayWorld.InCity();
        var other = game.Join("關雲長", level: 22, (ItemID.Gold, 5000));
        other.Ask(Cultivate, MsgId.ECMD_GM_OPERATION, param2: 2);
        other.Ask(Cultivate, MsgId.ECMD_GM_OPERATION, subId: 1, param2: 1);
        var her = new PeacockInfo { Attr1 = new(), Attr2 = new() };
        while (her.RefNum < 50 && (her.Attr1.Content, her.Attr2.Content) != (6000, 300))
        {
            other.Ask(Cultivate, Result, param2: 1);
            her = PeacockInfo.Parser.ParseFrom(other.Ask(Cultivate, Result, subId: 1, param2: 1).Body);
        }
        Assert.InRange(her.Attr1.Content, 3000, 6000);
        Assert.InRange(her.Attr2.Content, 150, 300);
        other.Ask(Cultivate, MsgId.ECMD_GM_OPERATION, param2: 1);
    }

    [Fact]
    public void Nobody_pays_when_only_the_result_that_he_has_is_left()
    {
        using var game = PlayWorld.InCity();
        var other = game.Join("關雲長", level: 22, (ItemID.Gold, 5000));
        game.OnWorld(world => world.Find(other.Id)!.Part<Terrace.State>().Favours[1] = new(Level: 9, First: 6000, Second: 299));
        other.Ask(Cultivate, Result, param2: 1);
        other.Ask(Cultivate, MsgId.ECMD_GM_OPERATION, param2: 1);
    }
}
