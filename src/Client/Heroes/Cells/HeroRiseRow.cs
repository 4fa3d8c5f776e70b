using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

public sealed class HeroRiseRow : HeroRiseRowBase
{
    /// <summary>The <paramref name="title"/> stands before the rise.</summary>
    public void Show(Attr attr, float before, float after, string title = "")
    {
        name_txt.Text = AttrUtil.GetAttribute(attr);
        (before_txt.Text, after_txt.Text) = (Written(before), Written(after));
        add_txt.Text = after > before ? $"({title}+{Written(Rounded(after) - Rounded(before))})" : "";

        // As it is written, so that the three numbers agree.
        float Rounded(float value) => AttrUtil.IsFloat(attr)
            ? (float)(decimal.Round((decimal)value * 100, 1, MidpointRounding.AwayFromZero) / 100) : MathF.Round(value);

        string Written(float value) => AttrUtil.IsFloat(attr) ? AttrUtil.ShowText(attr, value, 0) : Util.Amount((long)MathF.Round(value));
    }
}

/// <summary>What one more star does for a hero.</summary>
public sealed class StarRise : StarRiseBase
{
    static readonly (Attr Attr, string Title)[] s_growing =
        [(Attr.MaxHp, "生命增長:"), (Attr.Atk, "物理攻擊:"), (Attr.Def, "物理防禦:"), (Attr.Matk, "策略攻擊:"), (Attr.MDef, "策略防禦:")];

    RowPool<HeroRiseRow>? _rows;

    /// <summary>From the star before to the one that he has just <paramref name="won"/>, or else from his own to the next.</summary>
    public void Show(HeroData hero, bool won)
    {
        int star = won ? hero.Star : hero.Star + 1;
        foreach (var head in (HeroHeadView[])[bfhero, afhero]) head.SetHeroInfo(hero.HeroId, hero.Rare, 0, won ? 0 : hero.Level);
        leftstar_obj.Get<StarView>()!.SetStar(star - 1);
        rightstar_obj.Get<StarView>()!.SetStar(star);
        var (before, after) = (hero.ComputeAttr(star - 1), hero.ComputeAttr(star));
        (_rows ??= new(rise)).Show(s_growing, (row, grows) =>
            row.Show(grows.Attr, MathF.Round(before.Of(grows.Attr)), MathF.Round(after.Of(grows.Attr)), won ? grows.Title : ""));
    }
}
