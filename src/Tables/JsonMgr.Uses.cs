using static Qingshi.Tables.FuncType;

namespace Qingshi.Tables;

partial class JsonMgr
{
    /// <summary>The currencies that robbing and refining cost.</summary>
    const int Vigour = 2004, RefiningStone = 2014;

    /// <summary>The player's level from which he has a use for an item, of gear the hero's; 0 is at once.</summary>
    public int UsableFrom(int id)
    {
        var row = GetItemConfigByID(id);
        return (FuncType)(row?.type ?? 0) switch
        {
            EQUIP => GetEquipByID(id)!.Condation,
            MATERIAL or EQUIPPIECE =>
                Least(GetAdvancedSpendArray().Where(gear => gear.material.Any(part => part.material == id)).Select(gear => gear.ID)),
            var type when type == DIAMOND || id == RefiningStone => Least(GetEquipArray().Where(TakesCraft).Select(gear => gear.ID)),
            TOTEM or ITEMS => Opens(GameFunction.Divination),
            var type when type == TOKENEXP || id == Vigour => Opens(GameFunction.Tallies),
            BOX => Least(ChoicesOf(row!).Select(choice => choice.item)),
            _ when _dropGroup.Value.Has(id) => Least(GetDropGroup(id)!.drops.Select(drop => drop.item)),
            _ => new[] { EquipPart.Book, EquipPart.Mount }.Select(part => Nurturing.Of(this, part))
                .FirstOrDefault(way => way.PlainItem == id || way.FineItem == id)?.Opens ?? 0,
        };

        int Least(IEnumerable<int> things) => things.Select(UsableFrom).DefaultIfEmpty().Min();

        // The lowest gear with sockets is also the lowest with lines to refine.
        bool TakesCraft(JsonData.Equip gear) => ((EquipPart)gear.EquipPrat).IsForged() && Crafts.TakesSockets(this, gear.ID);

        int Opens(GameFunction function) => GetOpenFunc((int)function)!.openlevel;
    }
}
