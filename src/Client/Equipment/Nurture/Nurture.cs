using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

/// <summary>All in which reading a book and feeding a horse differ for the player.</summary>
public sealed record Nurture(EquipPart Part, string Place, int Rules, int AskToBuy, int CritSound, string Report)
{
    public static Nurture Reading { get; } = new(EquipPart.Book, "study", Rules: 1020, AskToBuy: 51, CritSound: 100640, "书籍觉悟购买次数")
    {
        Unit = "次", Buttons = ("研讀一次", "精讀一次", "讀完 {0} 次"), Hint = "點擊展卷，拖動旋轉", None = "還沒有兵書。\n過關商店與軍團商店有售。",
        Turn = 170, Height = 2.4f,
    };

    public static Nurture Feeding { get; } = new(EquipPart.Mount, "stable", Rules: 1021, AskToBuy: 52, CritSound: 100642, "坐骑精养购买次数")
    {
        Unit = "份", Buttons = ("餵草料", "餵豆餅", "餵完 {0} 份"), Hint = "點擊喚馬，拖動旋轉", None = "還沒有坐騎。\n過關商店與西域商人有售。",
        Turn = 120, Height = 2.7f,
    };

    /// <summary>In which its plain portions are counted.</summary>
    public string Unit { get; private init; } = "";

    /// <summary>The last one names how many portions there are.</summary>
    public (string Plain, string Fine, string All) Buttons { get; private init; }
    public string Hint { get; private init; } = "";
    public string None { get; private init; } = "";

    /// <summary>How the model stands on its table.</summary>
    public float Turn { get; private init; }
    public float Height { get; private init; }

    public bool IsReading => Part == EquipPart.Book;

    public Nurturing Terms => Nurturing.Of(JsonMgr.GetSingleton(), Part);

    /// <summary>The player's pieces, the best first.</summary>
    public IEnumerable<EquipData> Pieces => (EquipMgr.Instance.GetEquipData(Part) ?? []).OrderByDescending(EquipMgr.GetEquipScore);

    public void Train(long ul, Portion portion)
    {
        if (IsReading) HeroModule.GetSiongleton().OnStrengthenBook(ul, (int)portion);
        else HeroModule.GetSiongleton().OnStrengthenHorse(ul, (int)portion);
    }

    /// <summary>Offers a pack of the fine kind.</summary>
    public void OfferPack(bool reports)
    {
        if (!Shortage.LeadOn(new Price(ItemID.Gold, Terms.Price)))
            TipCtrl.Ask(AskToBuy, () => Buy(reports), null, $"{Terms.Price}", $"{Terms.Pack}");
    }

    void Buy(bool reports)
    {
        if (reports) AnalyzeMgr.Instance.Record(Report, ("次数", 1));
        if (IsReading) HeroModule.GetSiongleton().OnBuyItemTwo();
        else HeroModule.GetSiongleton().OnBuyFoodTwo();
    }
}
