using JsonData;
using Qingshi.Client.Players;

namespace Qingshi.Client.War;

/// <summary>A city on the map: walls and banner in its owner's colour, its name, and the fire of a battle.</summary>
public sealed class WarCityMark : WarCityMarkBase
{
    const int NeutralFlag = 21006;

    /// <summary>By rank: greater cities push their banner and their name further out.</summary>
    static readonly float[] s_reach = [128, 106, 84, 64, 70];

    WarCity _row = new();
    WarOwner _owner;

    public void Init(WarCity row)
    {
        float reach = s_reach[row.level - 1];
        (_row, Node.Name, Node.Box.Position) = (row, $"city_{row.ID}", new(row.x, row.y));
        (flag_img.Node.Box.Position, plate_img.Node.Box.Position) = (new(reach + 40, 44 + reach * .45f), new(-8, -30 - reach * .34f));
        plate_img.Show(row.nameid);
        plate_img.TakeOwnSize();
        city_btn.Node.Box.Size = new(2 * reach + 60, reach + 100);
        city_btn.Clicked = () => WarModule.Visit(row.ID);
    }

    public void ShowOwner(WarOwner owner)
    {
        if (owner == _owner) return;
        if (_owner != 0) this.Tweened(.6, share => flag_img.Node.Scale = new(2.2f - 1.2f * share));
        _owner = owner;
        walls_img.Show(_row.looks[(int)owner - 1]);
        flag_img.Show(owner == WarOwner.Qun ? NeutralFlag : NeutralFlag + (int)owner);
    }

    protected override void Frame()
    {
        if (!fighteffectobj.Active) return;
        Flicker(flame_img, Clock.RealNow + _row.ID);
        Flicker(ember_img, Clock.RealNow * 1.3);

        static void Flicker(Picture flame, double time) =>
            flame.Node.Scale = new(1 + .05f * (float)Math.Sin(7 * time), 1 + .09f * (float)(Math.Sin(9 * time) + Math.Sin(14 * time)), 1);
    }
}
