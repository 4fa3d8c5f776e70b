using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Battle;

public sealed class PopTextTests
{
    [Theory]
    [InlineData(EffectState.Crit, -1520, true, "暴擊", PopStyle.Critical, PopTextDir.RIGHT)]
    [InlineData(EffectState.Crit, -1520, false, "暴擊", PopStyle.Hurt, PopTextDir.LEFT)]
    [InlineData(EffectState.Shared, -30, true, "", PopStyle.Hit, PopTextDir.Up)]
    [InlineData(EffectState.None, 80, true, "", PopStyle.Heal, PopTextDir.Up)]
    [InlineData(EffectState.Dodge, 0, false, "閃避", PopStyle.Boon, PopTextDir.Up)]
    [InlineData(EffectState.VigourDown, -50, true, "士氣", PopStyle.Vigour, PopTextDir.Up)]
    public void Kind_and_side_choose_word_look_and_way(
        EffectState kind, long amount, bool isEnemy, string word, PopStyle style, PopTextDir dir) =>
        Assert.Equal(new PopText(word, amount, style, dir), PopText.Of(new Pop(kind, amount), isEnemy));

    [Fact]
    public void Every_state_has_a_word_and_only_bare_amounts_of_nothing_are_silent() =>
        Assert.Equal(
            [EffectState.None, EffectState.VigourUp, EffectState.VigourDown, EffectState.Heal, EffectState.Shared],
            Enum.GetValues<EffectState>().Where(kind => PopText.Of(new Pop(kind, 0), false) == null));
}
