using Qingshi.Client.Competition;

namespace Qingshi.Client.Heroes;

/// <summary>Joins the stores of heroes, gear, items and mines to the player's record and to the red dots.</summary>
public static class Possessions
{
    public static void Connect()
    {
        var role = Role.Instance;
        role.Heroes = HeroMgr.Instance;
        role.CountInBag = item => ItemMgr.Instance.GetItemNum(item);
        role.MineStub = () => VeinMgr.Instance._MineStub;
        role.Cleared += Clear;
        role.LevelChanged += (_, _) => HeroMgr.Instance.ClearPeacockattr(); // consorts count from a level on

        NotifyLogic.Supply(NotifyCheckType.StarUp, hero => HeroMgr.Instance.CheckStarUp((int)hero[0]));
        NotifyLogic.Supply(NotifyCheckType.UnLockHero, hero => HeroMgr.Instance.CheckUnLock((int)hero[0]));
        NotifyLogic.Supply(NotifyCheckType.Relation, hero => HeroMgr.Instance.CheckRelation((int)hero[0]));
        NotifyLogic.Supply(NotifyCheckType.Advance, piece => EquipMgr.Instance.CheckAdvance(piece[0]));
        NotifyLogic.Supply(NotifyCheckType.Deputy, _ => DeputyHeroMgr.Instance.isAdd(DeputyHeroMgr.Instance.StubType));
        NotifyLogic.Supply(NotifyCheckType.Embattle, _ => DeputyHeroMgr.Instance.isAdd(StubType.PVE));
        NotifyLogic.Supply(NotifyCheckType.Compass, _ => ItemMgr.Instance.GetItemNum(ItemMgr.Instance.compassId) > 0);
        NotifyLogic.Supply(NotifyCheckType.Mine, point => VeinMgr.Instance.isRedDot((int)point[0], (int)point[1]));
    }

    static void Clear()
    {
        HeroMgr.Instance.Clear();
        DeputyHeroMgr.Instance.Clear();
        ItemMgr.Instance.Clear();
        EquipMgr.Instance.Clear();
        TotemMgr.Instance.Clear();
        VeinMgr.Instance.Clear();
    }

    /// <summary>Lets go of all stores, so that a test starts with fresh ones.</summary>
    internal static void Forget()
    {
        HeroMgr.Forget();
        DeputyHeroMgr.Forget();
        ItemMgr.Forget();
        EquipMgr.Forget();
        TotemMgr.Forget();
        VeinMgr.Forget();
    }
}
