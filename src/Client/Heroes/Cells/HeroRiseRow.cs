using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

public sealed class HeroRiseRow : HeroRiseRowBase
{
    public void Show(Attr attr, float before, float after)
    {
        name_txt.Text = AttrUtil.GetAttribute(attr);
        (before_txt.Text, after_txt.Text) = (Written(before), Written(after));
        add_txt.Text = after > before ? $"(+{Written(after - before)})" : "";

        string Written(float value) => AttrUtil.IsFloat(attr) ? AttrUtil.ShowText(attr, value, 0) : Util.Amount((long)MathF.Round(value));
    }
}

/// <summary>What one more star does for a hero.</summary>
public sealed class StarRise : StarRiseBase
{
    static readonly Attr[] s_growing = [Attr.MaxHp, Attr.Atk, Attr.Def, Attr.Matk, Attr.MDef];

    RowPool<HeroRiseRow>? _rows;

    /// <summary>From the star before to <paramref name="star"/>, which is the hero's own or his next.</summary>
    public void Show(HeroData hero, int star, bool withLevel)
    {
        foreach (var head in (HeroHeadView[])[bfhero, afhero]) head.SetHeroInfo(hero.HeroId, hero.Rare, 0, withLevel ? hero.Level : 0);
        leftstar_obj.Get<StarView>()!.SetStar(star - 1);
        rightstar_obj.Get<StarView>()!.SetStar(star);
        var (before, after) = (hero.ComputeBase(hero.Star + 2 - star), hero.ComputeBase(hero.Star + 1 - star));
        (_rows ??= new(rise)).Show(s_growing, (row, attr) => row.Show(attr, (int)before.Of(attr), (int)after.Of(attr)));
    }
}
