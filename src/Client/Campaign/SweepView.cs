using System.Collections;
using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Campaign;

public sealed class SweepView : SweepViewBase
{
    const float Step = .6f, BannerDelay = .1f, BannerTime = 1;

    /// <summary>The window is as high as its entries, up to a few.</summary>
    const float FrameHeight = 244, EntryHeight = 192, MostShown = 3;
    const int FinishSound = 100616, FinishEffect = 10519;
    const float EffectFar = 10;

    RowPool<SweepPrefabView> SwrrpDrop = null!;
    Routine? _reveal;
    Node? effect;
    string _deed = "", _unit = "";

    /// <summary>Seconds from one entry to the next; 0 once the player skips.</summary>
    float time;

    public IEnumerable<SweepPrefabView> Entries => SwrrpDrop.Rows;

    public override void OnCreate()
    {
        SwrrpDrop = new(Sweep);
        Rapid_btn.Clicked = () => (time, Rapid_btn.Node.Active) = (0, false);
    }

    public void Init(Msg.sweep_list sweeps, SweepKind kind)
    {
        Clont();
        (_deed, _unit) = (kind == SweepKind.Raid ? "奪取" : "掃蕩", kind == SweepKind.Tower ? "層" : "次");
        (title_txt.Text, done_txt.Text) = ($"{_deed}戰報", $"{_deed}完成");
        Node.Box.Height = FrameHeight + EntryHeight * Math.Clamp(sweeps.Objs.Count, 1, MostShown);
        (time, Rapid_btn.Node.Active, sum_txt.Text) = (Step, sweeps.Objs.Count > 1, "");
        SwrrpDrop.Show(sweeps.Objs.Index(), (row, entry) =>
        {
            row.Endow(entry.Index, entry.Item, kind);
            row.Node.Active = false;
        });
        _reveal = Run(Gradation(sweeps));
    }

    public void Clont()
    {
        _reveal?.Stop();
        OnAccomplish();
    }

    IEnumerator Gradation(Msg.sweep_list sweeps)
    {
        foreach (var (i, row) in Entries.Index().ToArray())
        {
            row.Node.Active = true;
            long copper = sweeps.Objs.Take(i + 1).Sum(SweepPrefabView.CopperOf);
            sum_txt.Text = $"{_deed} {i + 1} / {sweeps.Objs.Count} {_unit}，共得銅錢 {copper:N0}";
            yield return null;
            Award_sr.Show(row.Node);
            foreach (var icon in row.Icons)
            {
                yield return new Wait(time / 2);
                row.Reveal(icon);
            }
            yield return new Wait(time);
        }
        Rapid_btn.Node.Active = false;
        yield return new Wait(BannerDelay);
        OFFAccomplish();
        yield return new Wait(BannerTime);
        OnAccomplish();
    }

    /// <summary>The banner comes, with its burst of light.</summary>
    void OFFAccomplish()
    {
        SoundMgr.Instance.PlaySound(FinishSound);
        Accomplish_obj.Active = true;
        effect = ResourceMgr.Instance.Place(FinishEffect, NodeTree.Scene);
        if (effect != null) RawImage_bb.Stand(effect, new(0, 0, EffectFar), "UI");
    }

    void OnAccomplish()
    {
        if (effect.Exists()) effect.DestroyNow();
        Accomplish_obj.Active = false;
    }
}

/// <summary>What one sweep gave.</summary>
public sealed class SweepPrefabView : SweepPrefabViewBase
{
    RowPool<ItemUIView>? ItemList;

    public IEnumerable<ItemUIView> Icons => ItemList?.Rows ?? [];

    /// <summary>A tier of the tower pays mostly in copper and experience, so they count among its things.</summary>
    public static IEnumerable<Item> TierGains(Msg.PVEFightResponse entry) =>
        Things(entry, entry.HeroExp).Prepend(new() { ItemID = (int)ItemID.Cash, ItemNum = entry.Cash });

    /// <summary>With what lies among the loot.</summary>
    public static long CopperOf(Msg.PVEFightResponse entry) =>
        entry.Cash + entry.Items.Where(item => item.ItemID == (int)ItemID.Cash).Sum(item => (long)item.ItemNum);

    static IEnumerable<Item> Things(Msg.PVEFightResponse entry, int experience) =>
        experience == 0 ? entry.Items : entry.Items.Prepend(new() { ItemID = (int)ItemID.ExpPool, ItemNum = experience });

    /// <summary>The icons stay hidden until each is revealed.</summary>
    public void Endow(int index, Msg.PVEFightResponse entry, SweepKind kind)
    {
        bool isExperience = kind == SweepKind.Tower;
        Num_txt.Text = $"第 {index + 1} {(isExperience ? "層" : "次")}";
        Type.Text = entry.Type == CampaignRules.RaidEntry ? "榮譽：" : isExperience ? "儲備經驗：" : "經驗：";
        (expCount_txt.Text, goldCout_txt.Text) = (Util.Amount(isExperience ? entry.HeroExp : entry.Exp), $"{entry.Cash:N0}");
        var things = Util.ArrangeItems(isExperience ? TierGains(entry) : Things(entry, entry.PoolExp));
        None_obj.Active = things.Count == 0;
        (ItemList ??= new(ItemUi)).Show(things, (icon, item) =>
        {
            icon.SetInfo(item.ItemID, item.ItemNum, effectScale: 0);
            (icon.isShow, icon.ShowsName, icon.Node.Active) = (true, true, false);
        });
    }

    public void Reveal(ItemUIView icon)
    {
        icon.Node.Active = true;
        this.Tweened(.22, share => icon.Node.Scale = new(.6f + .4f * share));
    }
}
