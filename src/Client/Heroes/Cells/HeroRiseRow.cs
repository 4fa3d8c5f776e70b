using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

public sealed class HeroRiseRow : HeroRiseRowBase
{
    public void Show(Attr attr, float before, float after)
    {
        name_txt.Text = AttrUtil.GetAttribute(attr);
        (before_txt.Text, after_txt.Text) = (Written(before), Written(after));
        arrow_obj.Active = after_txt.Node.Active = after_txt.Text != before_txt.Text;
        add_txt.Text = after > before ? $"(+{Written(Rounded(after) - Rounded(before))})" : "";

        // As it is written, so that the three numbers agree.
        float Rounded(float value) => AttrUtil.IsFloat(attr)
            ? (float)(decimal.Round((decimal)value * 100, 1, MidpointRounding.AwayFromZero) / 100) : MathF.Round(value);

        string Written(float value) => AttrUtil.IsFloat(attr) ? AttrUtil.ShowText(attr, value, 0) : Util.Amount((long)MathF.Round(value));
    }
}

/// <summary>What one more star does for a hero.</summary>
public sealed class StarRise : StarRiseBase
{
    static readonly Attr[] s_growing = [Attr.MaxHp, Attr.Atk, Attr.Def, Attr.Matk, Attr.MDef];

    RowPool<HeroRiseRow>? _rows;

    /// <summary>From the star before to the one that he has just <paramref name="won"/>, or else from his own to the next.</summary>
    public void Show(HeroData hero, bool won)
    {
        int star = won ? hero.Star : hero.Star + 1;
        foreach (var head in (HeroHeadView[])[bfhero, afhero]) head.SetHeroInfo(hero.HeroId, hero.Rare, 0, won ? 0 : hero.Level);
        leftstar_obj.Get<StarView>()!.SetStar(star - 1);
        rightstar_obj.Get<StarView>()!.SetStar(star);
        var (before, after) = (hero.ComputeAttr(star - 1), hero.ComputeAttr(star));
        (_rows ??= new(rise)).Show(s_growing, (row, attr) =>
            row.Show(attr, MathF.Round(before.Of(attr)), MathF.Round(after.Of(attr))));
    }
}
