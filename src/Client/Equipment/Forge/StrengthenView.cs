using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

/// <summary>The frame of the forge, with the list of gear and the piece on which all tabs work, and its first tab.</summary>
public sealed partial class StrengthenView : StrengthenViewBase
{
    const int RefiningCounters = 10000;

    EquipPart _filter = EquipPart.Normal;
    EquipData[] showList = [];
    SteadyOrder _order = null!;

    public ForgeTab Tab { get; private set; }

    public long EquipID { get; private set; }

    public EquipData? Equip => EquipMgr.Instance.GetEquipData(EquipID);

    static JsonMgr Tables => JsonMgr.GetSingleton();

    static HeroModule Module => HeroModule.GetSiongleton();

    (Toggle Toggle, Node Panel, Action Draw)[] Tabs => field ??=
    [
        (str_tog, Strengthen_obj, SetStrengthenView), (adv_tog, Advanced_obj, SetAdvancedView),
        (ran_tog, Random_obj, SetRandomView), (dia_tog, Diamond_obj, SetDiamondView),
    ];

    public override void OnCreate()
    {
        _order = new(this);
        foreach (var (i, tab) in Tabs.Index()) tab.Toggle.WhenChosen(() => OnTipToggleClick(ForgeTab.Strengthen + i));
        (Toggle, EquipPart)[] filters =
        [
            (all_tog, EquipPart.Normal), (weapon_tog, EquipPart.Weapon), (body_tog, EquipPart.Body),
            (helmet_tog, EquipPart.Helmet), (shoes_tog, EquipPart.Shoes),
        ];
        foreach (var (toggle, part) in filters) toggle.WhenChosen(() => OnValueChanged(part));
        strengthen_btn.Clicked = () => EquipMgr.Instance.StrengthenEquip(Equip, 0);
        strengthenonekey_btn.Clicked = () => EquipMgr.Instance.StrengthenEquip(Equip, 1);
        CreateAdvance();
        CreateRefine();
        CreateGems();
    }

    /// <summary>The gear of a part, or with <see cref="EquipPart.Normal"/> of all four, the best first.</summary>
    public static List<EquipData> GetShowEquip(EquipPart part) =>
    [
        .. EquipMgr.Instance.AllEquip
            .Where(piece => piece.Part.IsForged() && (part == EquipPart.Normal || piece.Part == part))
            .OrderByDescending(BagEuqipSort),
    ];

    static (int Rarity, int Level, EquipPart Part, long Age) BagEuqipSort(EquipData piece) =>
        (piece.ItemData.rare, piece.StrengthenLv, piece.Part, -piece.Ul);

    public void Open(long ul, ForgeTab tab)
    {
        all_tog.SetSilently(true);
        showList = [.. GetShowEquip(_filter = EquipPart.Normal)];
        EquipID = ul != 0 ? ul : showList.FirstOrDefault()?.Ul ?? 0;
        Tabs[tab - ForgeTab.Strengthen].Toggle.SetSilently(true);
        OnTipToggleClick(tab);
        equips.ScrollTo(Math.Max(0, Array.FindIndex(showList, piece => piece.Ul == EquipID)));
        // The bar is set for the screen only after it has opened.
        if (tab == ForgeTab.Refine) NodeTree.AtFrameEnd(UpdateNavigation);
    }

    /// <param name="server">Something succeeded. The tab shows it if it was about the piece that lies here.</param>
    public void UpView(bool server)
    {
        if (!server || Tab == ForgeTab.Refine && _refined == "") return;
        if (Module.Worked.Count > 0 && !Module.Worked.Contains(EquipID)) return;
        if (Tab == ForgeTab.Advance) SoundMgr.Instance.PlaySound(AdvanceSound);
        anvil.sparks.Play(Tab switch
        {
            ForgeTab.Strengthen => $"強化 +{Equip?.StrengthenLv}",
            ForgeTab.Advance => "進階成功",
            ForgeTab.Gems => isCompose ? "合成成功" : "鑲嵌成功",
            _ => _refined,
        });
    }

    public override void Redraw()
    {
        SetEquipBagView();
        NotifyMgr.Instance.CreateNotify($"forge_btn_Equip{EquipID}", notify_trf, default);
        if (Equip is { } shown) anvil.Show(shown);
        else anvil.Clear("沒有裝備");
        anvil.icon.itemlevelbg_btn.Clicked = null;
        target_btn.Node.Active = false;
        (parent_trf.Active, sockets_obj.Active) = (Tab == ForgeTab.Advance, Tab == ForgeTab.Gems && Equip != null);
        Tabs[Tab - ForgeTab.Strengthen].Draw();
    }

    public void UpdateNavigation() =>
        ZEventSystem.Dispatch(EventConst.UPDATENAVIGATIONITEM, Tab == ForgeTab.Refine ? RefiningCounters : config.ID);

    protected override void Disabled() => dragged.Node.Active = false;

    void OnTipToggleClick(ForgeTab tab)
    {
        Tab = tab;
        anvil.sparks.Stop();
        foreach (var (i, other) in Tabs.Index()) other.Panel.Active = ForgeTab.Strengthen + i == tab;
        Redraw();
        UpdateNavigation();
    }

    void SetEquipBagView()
    {
        showList = _order.Of(GetShowEquip(_filter), piece => piece.Ul, _filter);
        if (Equip == null) EquipID = showList.FirstOrDefault()?.Ul ?? 0;
        equips.Show(showList.Select(piece => ShelfEntry.Of(piece, piece.Ul == EquipID, Choose) with { HasDot = true }),
            "這裡還沒有裝備。\n打完戰役再來看看。");
    }

    void OnValueChanged(EquipPart part)
    {
        _filter = part;
        Redraw();
        equips.ScrollTo();
    }

    void Choose(EquipData piece)
    {
        EquipID = piece.Ul;
        Redraw();
    }

    void SetStrengthenView()
    {
        gains_sr.Node.Active = reach_txt.Node.Active = Equip != null;
        idle_img.Node.Active = idle_txt.Node.Active = Equip == null;
        int level = Equip?.StrengthenLv ?? 0, cap = Role.Instance.Level, price = Tables.GetStrengthenSpendByID(level)?.spend ?? 0;
        var (reach, allPrice) = Crafts.Strengthened(Tables, level, cap, Holdings.Of(ItemID.Cash));
        string? end = Equip == null ? NoGear : Equip.IsHighest ? Offers.TopLevel : null;
        strengthen_btn.Offer(end, spend.Show(ItemID.Cash, price));
        strengthenonekey_btn.Offer(end, onekeyspend.Show(ItemID.Cash, Math.Max(price, allPrice)));
        strengthen_btn.Hindrance ??= level >= cap ? Tables.Text(ErrorConst.裝備强化等級不得高於主公等級) : null;
        strengthenonekey_btn.Hindrance = strengthen_btn.Hindrance;
        if (Equip is not { } piece) return;
        step_txt.Text = piece.IsHighest ? Offers.TopLevel : "強化一級";
        gains.Show(Gain.OfNextLevel(piece));
        attributes.Show(piece);
        reach_txt.Text = reach > level ? $"一鍵可強化到 +{reach}，上限是主公等級 {cap}。"
            : piece.IsHighest ? "" : level >= cap ? "已到上限，主公升級後可以繼續強化。" : "銅錢不夠再強化一級。";
    }
}
