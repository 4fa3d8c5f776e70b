using JsonData;
using Qingshi.Client.Equipment;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

// What the red dots of the heroes ask. They do so for everybody once a second, so nothing here makes an object.
partial class HeroMgr
{
    public bool CheckStarUp(int heroId) =>
        GetHeroData(heroId) is { } hero && hero.Star < MaxHeroStar && hero.Piece >= hero.StarUpPiece
        && Holdings.Of(HeroRules.StarItem) >= hero.StarUpSouls;

    public bool CheckUnLock(int heroId) => GetHeroData(heroId) is { } hero && hero.Piece >= hero.UnLockPiece;

    /// <summary>Whether somebody who fights has a free place for gear that nobody wears.</summary>
    public bool CheckDress(int heroId)
    {
        if (GetHeroData(heroId) is not { UnLock: true, isInStub: true, Equips: { } worn } hero) return false;
        foreach (var piece in EquipMgr.Instance.AllEquip)
        {
            int place = EquipMgr.PartToIndex(piece.Part);
            if (piece.HeroId == 0 && place < worn.Length && EquipMgr.Instance.GetEquipData(worn[place]) == null
                && hero.Level >= piece.JsonData.Condation && Gear.Suits(piece.JsonData, hero.JsonData)
                && hero.Level >= EquipPartView.UnlockLevel(piece.Part)) return true;
        }
        return false;
    }

    /// <summary>Whether a bond of the hero with others can be made now. Bonds with gear make themselves.</summary>
    public bool CheckRelation(int heroId)
    {
        var tables = JsonMgr.GetSingleton();
        if (GetHeroData(heroId) is not { } hero || tables.GetRelationGroupByID(heroId) is not { } bonds) return false;
        foreach (int id in bonds.relation)
        {
            if (tables.GetRelationByID(id) is { type: not HeroRules.GearBond } bond && Role.Instance.Level >= bond.condition
                && AreOwned(bond.relation) && !HasMade(hero, bond)) return true;
        }
        return false;
    }

    bool AreOwned(int[] heroes)
    {
        foreach (int id in heroes)
            if (GetHeroData(id) is { UnLock: false }) return false;
        return true;
    }

    static bool HasMade(HeroData hero, Relation bond)
    {
        foreach (long ul in hero.Relations)
            if (EquipMgr.Instance.GetEquipData(ul)?.EquipId == bond.ID) return true;
        return false;
    }
}
