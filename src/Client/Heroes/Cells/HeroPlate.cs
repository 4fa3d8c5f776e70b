using JsonData;
using Qingshi.Engine.Drawing;

namespace Qingshi.Client.Heroes;

/// <summary>The upright plate beside a hero's figure.</summary>
public sealed class HeroPlate : HeroPlateBase
{
    RowPool<Surface>? _stars;

    public void Show(Hero row, int earned)
    {
        sign_obj.Get<Surface>()!.Traits = new() { Kingdom = (Kingdom)(row.camp + 1) };
        Name_txt.Text = row.name;
        (_stars ??= new(star.Get<Surface>()!)).Show(Enumerable.Range(0, HeroMgr.MaxHeroStar),
            (mark, place) => mark.State = place < earned ? ControlState.Normal : ControlState.Empty);
    }
}
