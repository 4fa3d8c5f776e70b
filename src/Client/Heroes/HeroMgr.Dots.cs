using Qingshi.Client.Equipment;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

// What the red dots of the heroes ask.
partial class HeroMgr
{
    public bool CheckStarUp(int heroId) =>
        GetHeroData(heroId) is { } hero && hero.Star < MaxHeroStar && hero.Piece >= hero.StarUpPiece
        && ItemMgr.Instance.GetItemNum(HeroRules.StarItem) >= hero.StarGrow.soulnum.ElementAtOrDefault(hero.Star);

    public bool CheckUnLock(int heroId) => GetHeroData(heroId) is { } hero && hero.Piece >= hero.UnLockPiece;

    /// <summary>Whether a bond of the hero with others can be made now. Bonds with gear make themselves.</summary>
    public bool CheckRelation(int heroId)
    {
        var tables = JsonMgr.GetSingleton();
        if (GetHeroData(heroId) is not { } hero) return false;
        return (tables.GetRelationGroupByID(heroId)?.relation ?? []).Select(tables.GetRelationByID).Any(bond =>
            bond is { type: not HeroRules.GearBond } && Role.Instance.Level >= bond.condition
            && bond.relation.All(other => other == heroId || GetHeroData(other) is null or { UnLock: true })
            && !hero.Relations.Exists(ul => EquipMgr.GetSingleton().GetEquipData(ul)?.EquipId == bond.ID));
    }
}
