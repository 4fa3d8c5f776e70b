using Qingshi.Client.Equipment;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Views;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Samples;

/// <summary>Items, rewards and heads as other screens show them.</summary>
public static class ItemSamples
{
    [Sample("items")]
    public static void Items()
    {
        Layouts.Make<ItemSample>(UISamples.Backdrop());
    }
}

/// <summary>One of each kind, in each state.</summary>
public sealed class ItemSample : ItemSampleBase
{
    const int LiuBei = 11310, Tea = 70013, Blade = 31414, Crown = 31116, Ruby = 50103, Sapphire = 50122, Totem = 40004, TallyHead = 30083;

    protected override void Started()
    {
        const long sword = 1;
        var worked = new Msg.EquipMsg { Ul = sword, EquipID = Blade, StrengthenLv = 12, Diamond = { Ruby, Sapphire, 0 } };
        EquipMgr.Instance.AddEquip(new(worked));
        RewardStrip.Show(
            new((int)ItemID.Gold, 100), new(Tea, 1), new(LiuBei, 25), new(LiuBei + HeroRules.AsItem, 1), new(Blade, 1, sword),
            new(Crown, 1), new(Ruby, 3), new(Totem, 1), new(TallyHead, 2), new((int)ItemID.Cash, 1_234_567));
        foreach (var icon in RewardStrip.Icons) icon.ShowsName = true;

        var states = new RowPool<ItemUIView>(state);
        states.Show(Enumerable.Range(0, 4), (icon, i) =>
        {
            icon.SetInfo(Tea, 12, isLock: i != 3);
            icon.SetSelectActive(i == 1);
            icon.IsTaken = i == 2;
        });

        var attributes = HeroMgr.Instance.GetHeroData(LiuBei)!.AttrDic.Where(entry => entry.Value > 0).Take(8);
        new RowPool<HeroDetaiAttr>(attribute).Show(attributes, (row, entry) => row.AttrTxet(entry.Key, entry.Value));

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
