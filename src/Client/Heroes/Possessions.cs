using Qingshi.Client.Competition;
using Qingshi.Client.Items;
using Qingshi.Client.Players;

namespace Qingshi.Client.Heroes;

/// <summary>Joins the stores of heroes, gear, items and mines to the player's record and to the red dots.</summary>
sealed class Possessions : ModuleBase<Possessions>
{
    protected override void Connect()
    {
        var role = Role.Instance;
        role.Heroes = HeroMgr.Instance;
        role.MineStub = () => VeinMgr.Instance._MineStub;
        role.LevelChanged += (_, _) => HeroMgr.Instance.ClearPeacockattr(); // consorts count from a level on

        Dot(NotifyCheckType.StarUp, hero => HeroMgr.Instance.CheckStarUp((int)hero[0]));
        Dot(NotifyCheckType.UnLockHero, hero => HeroMgr.Instance.CheckUnLock((int)hero[0]));
        Dot(NotifyCheckType.Relation, hero => HeroMgr.Instance.CheckRelation((int)hero[0]));
        Dot(NotifyCheckType.Deputy, () => DeputyHeroMgr.Instance.isAdd(DeputyHeroMgr.Instance.StubType));
        Dot(NotifyCheckType.Embattle, () => DeputyHeroMgr.Instance.isAdd(StubType.PVE));
        Dot(NotifyCheckType.Compass, () => ItemMgr.Instance.GetItemNum(ItemMgr.Instance.compassId) > 0);
        Dot(NotifyCheckType.Mine, point => VeinMgr.Instance.isRedDot((int)point[0], (int)point[1]));
    }

    protected override void SignedOut()
    {
        HeroMgr.Instance.Clear();
        DeputyHeroMgr.Instance.Clear();
        VeinMgr.Instance.Clear();
    }
}
