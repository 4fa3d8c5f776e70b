using Qingshi.Client.Equipment;
using Qingshi.Client.Heroes;
using Qingshi.Engine.Nodes;

namespace Qingshi.Client.Tests.Equipment;

/// <summary>What the tests of all crafts do.</summary>
static class Crafting
{
    public const int GuanYu = 11370;

    public static int Power => HeroMgr.Instance.GetHeroData(GuanYu)!.FightPower;

    public static EquipData Piece(int id) => EquipMgr.Instance.AllEquip.First(piece => piece.EquipId == id);

    public static T[] Shown<T>(this Component panel) where T : Component => [.. panel.Node.GetAll<T>().Where(widget => widget.Running)];

    /// <summary>Clicks an item on a shelf.</summary>
    public static void Pick(this PlayWorld game, Shelf shelf, int item)
    {
        game.Wait(.3);
        game.Click(shelf.Shown<ShelfCell>().First(cell => cell.Entry?.Item == item).piece);
    }

    /// <summary>What a list promises, or says there is.</summary>
    public static string[] Promised(this GainList list) =>
        [.. list.Shown<PropertyItem>().Select(row => row.upnum_txt.Text == "" ? row.num_txt.Text : row.upnum_txt.Text)];

    public static string[] Present(this GainList list) => [.. list.Shown<PropertyItem>().Select(row => row.num_txt.Text)];
}
