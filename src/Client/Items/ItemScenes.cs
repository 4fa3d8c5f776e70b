using Qingshi.Tables;

namespace Qingshi.Client.Items;

/// <summary>Items, rewards and heads as other screens show them.</summary>
static class ItemScenes
{
    [Scene("items")]
    public static void Items()
    {
        Layouts.Make<ItemSample>(UIScenes.Backdrop());
    }
}

/// <summary>One of each kind, in each state.</summary>
public sealed class ItemSample : ItemSampleBase
{
    const int LiuBei = 11310;

    protected override void Started()
    {
        const long sword = 1;
        EquipMgr.GetSingleton().AddEquip(new(new Msg.EquipMsg { Ul = sword, EquipID = 31414, StrengthenLv = 12, Diamond = { 50103, 50122, 0 } }));
        RewardStrip.Show(
            new(2001, 100), new(70013, 1), new(LiuBei, 25), new(LiuBei + HeroRules.AsItem, 1), new(31414, 1, sword), new(31116, 1), new(50103, 3), new(40004, 1),
            new(30083, 2), new(2000, 1_234_567));
        foreach (var icon in RewardStrip.Icons) icon.ShowsName = true;

        var states = new RowPool<ItemUIView>(state);
        states.Show(Enumerable.Range(0, 4), (icon, i) =>
        {
            icon.SetInfo(70013, 12, isLock: i != 3);
            icon.SetSelectActive(i == 1);
            icon.IsTaken = i == 2;
        });

        new RowPool<HeroDetaiAttr>(attribute).Show(
            HeroMgr.GetSingleton().GetHeroData(LiuBei)!.AttrDic.Where(entry => entry.Value > 0).Take(8), (row, entry) => row.AttrTxet(entry.Key, entry.Value));

        var heads = new RowPool<HeroHeadView>(head);
        heads.Show(Enumerable.Range(0, 8), (view, i) =>
        {
            view.SetHeroInfo(LiuBei + i * 10, i * 2 + 1, i % 5 + 1, 10 * i + 3, isLock: i == 6);
            view.SetOnStub(i == 1);
            view.SetDie(i == 2);
            view.SetSelect(i == 3);
            if (i == 4) view.SetStatus(.6f, .3f);
            if (i == 5) view.SetHeroInfo(LiuBei, 3, 2, 20, getExp: 450, oldExpPro: .4f, expPro: .3f, levelDis: 2);
            if (i == 7) view.SetHeroInfo(0, 1, 0);
            if (i == 7) view.SetLieutenant(Location.TheSecond, 50, isadd: true, isempty: true);
        });
    }
}
