using JsonData;

namespace Qingshi.Client.Heroes;

/// <summary>The upright plate beside a hero's figure.</summary>
public sealed class HeroPlate : HeroPlateBase
{
    RowPool<Surface>? _stars;

    /// <summary>His own words, without the marks that upright writing has no place for.</summary>
    public static string Motto(Hero row) =>
        string.Concat(row.desc.Split('#').ElementAtOrDefault(1)?.Select(sign => char.IsPunctuation(sign) ? '　' : sign) ?? []).Trim();

    public void Show(Hero row, int earned)
    {
        sign_obj.Get<Surface>()!.Traits = new() { Kingdom = (Kingdom)(row.camp + 1) };
        Name_txt.Text = row.name;
        (_stars ??= new(star.Get<Surface>()!)).Show(Enumerable.Range(0, HeroMgr.MaxHeroStar),
            (mark, place) => mark.State = place < earned ? ControlState.Normal : ControlState.Empty);
    }
}
