using JsonData;
using Qingshi.Client.Core;
using Qingshi.Client.Heroes;
using Qingshi.Client.UI;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Heroes;

/// <summary>A figure or a horse that can't be loaded costs the player nothing but the sight of it.</summary>
public sealed class MissingFigureTests : IDisposable
{
    const int GuanYu = 11370, LuBu = 11870, Nothing = 987_654;

    readonly GameWorld _game = new();
    readonly Hero _rider;
    readonly (int Figure, int Horse) _real;

    public MissingFigureTests()
    {
        _rider = JsonMgr.GetSingleton().GetHeroByID(LuBu)!;
        _real = (_rider.resid, _rider.horseid);
        _game.Expect($"{Nothing}");
    }

    public void Dispose()
    {
        (_rider.resid, _rider.horseid) = _real;
        _game.Dispose();
    }

    void Lose(bool horse) => (_rider.resid, _rider.horseid) = horse ? (_real.Figure, Nothing) : (Nothing, _real.Horse);

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, LuBu)]
    public void The_details_show_the_hero_before_him_again(bool horse, int shown)
    {
        Lose(horse);
        Sample.Open("hero-card");
        var details = _game.View<HeroDetailView>();
        details.Open(LuBu, EHEROSHOWTYPE.OnlyShow, move: false);
        Assert.Equal(shown, details.figure.showID);
        details.Open(GuanYu, EHEROSHOWTYPE.Card, move: false);
        Assert.Equal(GuanYu, details.figure.showID);
        Assert.NotNull(details.figure.Node.Get<FigureStand>()!.Figure);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_showcase_still_ends_with_its_button(bool horse)
    {
        Lose(horse);
        ShowHeroCtrl.Open(LuBu);
        var showcase = _game.View<ShowHeroView>();
        _game.Driver.Wait(3.5);
        Assert.False(showcase.sure_btn.Node.Active);
        _game.Driver.Wait(.8);
        _game.Driver.Click(showcase.sure_btn.Node);
        Assert.DoesNotContain(UIID.ShowHero, UIFace.GetSingleton().OpenList);
    }
}
