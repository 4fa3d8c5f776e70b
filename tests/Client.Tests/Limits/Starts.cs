using Qingshi.Client.Campaign;
using Qingshi.Client.Core;
using Qingshi.Client.Equipment;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Client.Shops;
using Qingshi.Client.Tallies;
using Qingshi.Client.Town;
using Qingshi.Client.UI;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Limits;

/// <summary>Where the walks begin: at the screens of all functions, and at those that show one thing of the player's.</summary>
static class Starts
{
    static readonly UIID[] s_more =
    [
        UIID.Main, UIID.Bag, UIID.Friend, UIID.Majesty, UIID.VIP, UIID.TreasurePot, UIID.EightLottery, UIID.LimitHero, UIID.CorpsMain,
        UIID.GroupBattle, UIID.CorpsDonate, UIID.DiamondCompose,
    ];

    public static IEnumerable<(string Name, Action Open)> All()
    {
        var tables = JsonMgr.GetSingleton();
        var functions = tables.OpenFuncArray().Select(row => (UIID)row.forward).Where(UIFace.GetSingleton().Screens.ContainsKey);
        foreach (var screen in functions.Union(s_more)) yield return ($"{screen}", () => UIFace.GetSingleton().Open(screen));

        int hero = EquipMgr.Instance.AllEquip.Max(piece => piece.HeroId);
        foreach (var tab in Enum.GetValues<EHEROSHOWTYPE>()[..^1]) yield return ($"Hero, {tab}", () => HeroDetail.Open(hero, tab));
        yield return ("Recruited", ShowRecruits);
        yield return ("StarUp", () => StarUpCtrl.Open(hero));
        yield return ("Totem", () => ComposeDivinationCtr.Open(TotemMgr.Instance.Totems.MaxBy(totem => totem.Level)!));
        yield return ("Tally", () => EquipRobbedCtrl.Open(Best(EquipPart.Hufu)));
        yield return ("Book", () => StrengthenReadAndFeedCtrl.Open(Nurture.Reading, Best(EquipPart.Book)));
        yield return ("Horse", () => StrengthenReadAndFeedCtrl.Open(Nurture.Feeding, Best(EquipPart.Mount)));
        foreach (var tab in Enum.GetValues<ForgeTab>())
            yield return ($"Forge, {tab}", () => StrengthenCtrl.Open(Best(EquipPart.Weapon), tab));
        foreach (var type in new[] { ChapterType.Normal, ChapterType.Elite })
        {
            int stage = tables.GetTypeBattle(type).Last().section.Last(id => tables.GetCopyLevelByID(id)!.IsLarge());
            yield return ($"Stage, {type}", () => CustomsPassCtrl.Open(stage));
        }
        foreach (var shop in Enum.GetValues<ShopType>()[1..^1])
            yield return ($"Shop, {shop}", () => ShopMgr.Instance.OpenUnitShop(shop));
        foreach (var energy in new[] { Energy.Power, Energy.Vigour }) yield return (energy.Name, () => PurchaseEnergyCtrl.Open(energy));

        static long Best(EquipPart part) => EquipMgr.Instance.GetEquipData(part)!.MaxBy(piece => piece.StrengthenLv)!.Ul;
    }

    /// <summary>As after ten draws for copper.</summary>
    static void ShowRecruits()
    {
        Role.Instance.lottery = LotteryType.OrdinaryTen;
        var gift = new Item { ItemID = RecruitDraw.Of((int)LotteryType.OrdinaryTen)!.Gift, ItemNum = 10 };
        RecruitModule.GetSiongleton().ShowResults(new() { Items = { gift, gift } });
    }
}
