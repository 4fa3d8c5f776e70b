using Qingshi.Client.Equipment;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Samples;

/// <summary>The screens of the crafts, for a player who has some of everything.</summary>
public static class CraftSamples
{
    const int Ruby = 50103, FirstBook = 32801, RedHare = 32706, Phoenix = 40012, Turtle = 40001;
    const int VioletBlade = 31414;
    const long Blade = 2;
    public const long Worked = 900;

    public static UIFace Face => UIFace.GetSingleton();

    public static T View<T>() where T : UIViewBase => CanvasView.CanvasRoot.GetBelow<T>()!;

    static void Fill(int pieces)
    {
        EquipMgr.Instance.Clear();
        BagSamples.Fill(pieces);
    }

    /// <summary>Fills the bag; the piece with the number <see cref="Worked"/> is of this kind.</summary>
    public static void Own(int item)
    {
        Fill(pieces: 60);
        EquipMgr.Instance.AddEquip(new(new Msg.EquipMsg { Ul = Worked, EquipID = item, StrengthenLv = 14, Exp = 80 }));
    }

    static StrengthenView OpenForge(ForgeTab tab)
    {
        Fill(pieces: 40);
        var blade = EquipMgr.Instance.GetEquipData(Blade)!;
        blade.wishs = [.. blade.wishs.Select((line, i) =>
            line with { isLock = i == 3 ? Crafts.LockedLine : Crafts.FreeLine, isMax = i == 3 })];
        blade.tempWishs = [blade.wishs[2], blade.wishs[0], blade.wishs[1], blade.wishs[3]];
        StrengthenCtrl.Open(Blade, tab);
        return View<StrengthenView>();
    }

    [Sample("forge", UIID.Strengthen)]
    public static void Forge() => OpenForge(ForgeTab.Strengthen);

    [Sample("forge-advance", UIID.Strengthen)]
    public static void Advance() => OpenForge(ForgeTab.Advance);

    [Sample("forge-refine", UIID.Strengthen)]
    public static void Refine() => OpenForge(ForgeTab.Refine);

    [Sample("forge-gems", UIID.Strengthen)]
    public static void Gems() => OpenForge(ForgeTab.Gems);

    [Sample("forge-empty", UIID.Strengthen)]
    public static void EmptyForge()
    {
        Fill(pieces: 1);
        EquipMgr.Instance.Clear();
        Face.Open(UIID.Strengthen);
    }

    [Sample("forge-crossroads", UIID.Strengthen)]
    public static void Crossroads()
    {
        Own(VioletBlade);
        StrengthenCtrl.Open(Worked, ForgeTab.Advance);
    }

    [Sample("forge-targets", UIID.AdvancedTipCtrl)]
    public static void Targets()
    {
        Crossroads();
        View<StrengthenView>().target_btn.Click();
    }

    [Sample("forge-bag", UIID.EquipBagCtrl)]
    public static void GearBag()
    {
        Forge();
        Face.Open(UIID.EquipBagCtrl);
    }

    static DiamondTipView OpenSocket()
    {
        Gems();
        DiamondTipCtrl.Open(Ruby, Blade);
        return View<DiamondTipView>();
    }

    [Sample("gem-exchange", UIID.DiamondTip)]
    public static void GemExchange() => OpenSocket().exchange_btn.Click();

    [Sample("gem-raise", UIID.DiamondTip)]
    public static void GemRaise() => OpenSocket().compose_btn.Click();

    [Sample("gem-compose", UIID.DiamondCompose)]
    public static void GemCompose()
    {
        Fill(pieces: 1);
        Face.Open(UIID.DiamondCompose);
        View<DiamondComposeView>().Choose(0, 5);
    }

    [Sample("study", UIID.StrengthenReadAndFeed)]
    public static void Study()
    {
        Own(FirstBook + 5);
        StrengthenReadAndFeedCtrl.Open(Nurture.Reading, Worked);
        View<StrengthenReadAndFeedView>().book_trf.Get<TurnTable>()!.Clicked!();
    }

    [Sample("stable", UIID.StrengthenReadAndFeed)]
    public static void Stable()
    {
        Own(RedHare);
        StrengthenReadAndFeedCtrl.Open(Nurture.Feeding, Worked);
    }

    [Sample("stable-finished", UIID.StrengthenReadAndFeed)]
    public static void FinishedHorse()
    {
        Own(RedHare);
        EquipMgr.Instance.GetEquipData(Worked)!.StrengthenLv = HeroMgr.MaxHeroLevel;
        StrengthenReadAndFeedCtrl.Open(Nurture.Feeding, Worked);
    }

    static TotemData[] OwnTotems()
    {
        PlayerSamples.SignIn();
        TotemMgr.Instance.Clear();
        TotemData[] totems =
            [.. Enumerable.Range(1, 14).Select(i => new TotemData(new() { Ul = i, ItemID = Turtle + i * i % 23 % 12, Level = 1 }))];
        (totems[0].ItemID, totems[0].Level, totems[0].Exp) = (Phoenix, 2, 150);
        foreach (var totem in totems) TotemMgr.Instance.AddTotem(totem);
        return totems;
    }

    [Sample("grove", UIID.Divination)]
    public static void Grove()
    {
        var totems = OwnTotems();
        Role.Instance.DiviLucky = 37;
        Face.Open(UIID.Divination);
        foreach (var totem in totems.Take(4)) ZEventSystem.Dispatch(EventConst.BUYTOTEM, totem, 2);
    }

    [Sample("totem-tip", UIID.DivinationTip)]
    public static void TotemTip()
    {
        var totems = OwnTotems();
        Face.Open(UIID.Divination);
        DivinationTip.Open(totems[0], SHOWBUTTON.Etake);
    }

    [Sample("totem-feeding", UIID.CompostDivination)]
    public static void TotemFeeding()
    {
        ComposeDivinationCtr.Open(OwnTotems()[0]);
        View<ComposeDivinationView>().auto_btn.Click();
    }
}
