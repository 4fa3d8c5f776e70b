using Qingshi.Client.Equipment;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Views;
using Qingshi.Tables;

namespace Qingshi.Samples;

/// <summary>Each cell in each of its states.</summary>
public sealed class GearSample : GearSampleBase
{
    const int LiuBei = 11310, Ruby = 50103, Phoenix = 40012, Ore = 70013;

    [Sample("gear-cells")]
    public static void Cells() => Layouts.Make<GearSample>(UISamples.Backdrop());

    /// <summary>A fine blade with all that a piece can have.</summary>
    public static EquipData Blade(long ul, int wearer = 0) => new(new Msg.EquipMsg
    {
        Ul = ul, EquipID = 31415, StrengthenLv = 12, HeroID = wearer, Diamond = { Ruby, 0, 50122 },
        RandomWish = { Enumerable.Range(0, 4).Select(i => new Msg.WishInfo { Attr = (int)Attr.MaxHp + i, Num = 120 - 25 * i, Color = i }) },
    });

    protected override void Started()
    {
        var (blade, hero) = (Blade(1), HeroMgr.Instance.GetHeroData(LiuBei)!);
        EquipMgr.Instance.AddEquip(new(new Msg.EquipMsg { Ul = 2, EquipID = 31111 }));
        new RowPool<EquipPartView>(slot).Show(Enumerable.Range(1, EquipMgr.EquipGridCnt), (cell, part) =>
        {
            cell.part = (EquipPart)part;
            if (cell.part == EquipPart.Weapon) cell.SetView(blade);
            else cell.SetView(hero);
        });
        Show(piece, cell => cell.SetView(blade), cell => cell.SetView(Blade(3, LiuBei)), cell => cell.SetInfo(31116, has: true),
            cell => cell.SetInfo(31114, has: false));
        Show(gem, cell => cell.SetView(Ruby), cell => cell.SetView(50110), cell => cell.SetView(Ruby, onlyIcon: true));
        Show(socket, cell => cell.SetView(Ruby), cell => cell.SetView(0, canTake: true), cell => cell.SetView(0), cell => cell.Lock());
        Show(totem, cell => cell.ShowItem(Phoenix), cell => cell.SetView(null), cell => cell.Lock(40));
        ItemMgr.Instance.UpdateItem(new(Ore, 3));
        Show(material, cell => cell.SetView(Ore, 3), cell => cell.SetView(Ore, 5));
        reveal.EffectSetInfo(Ore, 5);
        reveal.Play();
        attributes.Show(blade);
    }

    static void Show<T>(T pattern, params Action<T>[] states) where T : Component =>
        new RowPool<T>(pattern).Show(states, (cell, state) => state(cell));
}
