using Qingshi.Client.Heroes;
using Qingshi.Engine.Drawing;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

/// <summary>A line of what a piece of gear gives, where it comes from and, of refining, how fine it is.</summary>
public readonly record struct GearLine(string Text, string Kind, Rarity Quality = Rarity.None);

/// <summary>Attributes in words.</summary>
public static class GearText
{
    /// <summary>No true piece has more refined lines or sockets; one that another player shares may claim any number.</summary>
    public const int MostOfAKind = 8;

    const int MostNamed = 2;

    public static string Line(Pro term, string separator = " +") =>
        $"{AttrUtil.GetAttribute((Attr)term.attr)}{separator}{Value((Attr)term.attr, term.num, term.per)}";

    /// <summary>Tallies raise a hero's talents by fractions of a point, which must not read as nothing.</summary>
    public static string Value(Attr attr, float num, float per) =>
        attr is Attr.LeadPower or Attr.Power or Attr.Strategy && per == 0
            ? $"{num:0.##}" : AttrUtil.ShowText(attr, num, MathF.Round(per, 2));

    public static string NeededLevel(JsonData.Equip gear) => $"武將 {gear.Condation} 級可穿戴";

    /// <summary>Who can wear it: from which level on, and those of the player's own heroes whom it suits.</summary>
    public static string Wearers(JsonData.Equip gear) => $"{NeededLevel(gear)}\n{Suited(gear)}".Trim();

    /// <summary>"" for what suits everybody.</summary>
    static string Suited(JsonData.Equip gear)
    {
        if (!((EquipPart)gear.EquipPrat).IsForged()) return "";
        string[] names = [.. HeroMgr.Instance.UnLockHero.Where(hero => Gear.Suits(gear, hero.JsonData)).Select(hero => hero.JsonData.name)];
        if (names.Length == 0) return "帳下還沒有武將適用";
        return $"適用：{string.Join('、', names.Take(MostNamed))}{(names.Length > MostNamed ? $"等 {names.Length} 人" : "")}";
    }

    public static string Lines(IEnumerable<Pro> terms, string separator = " +") =>
        string.Join('\n', terms.Select(term => Line(term, separator)));

    /// <summary>The gems of a piece that the tables know, in the order of its sockets.</summary>
    public static IEnumerable<JsonData.Diamond> Gems(EquipData piece) =>
        piece.Diamonds.Take(MostOfAKind).Select(id => JsonMgr.GetSingleton().GetDiamondByID((int)id)).OfType<JsonData.Diamond>();

    public static IEnumerable<GearLine> Of(EquipData piece) =>
    [
        .. Kind("(基礎屬性)", piece.Attribute),
        .. piece.wishs.Take(MostOfAKind).SelectMany(line => Kind("(洗煉屬性)", [line.wish], QualityOf(line))),
        .. Kind("(固有屬性)", piece.Innate),
        .. Kind("(寶石屬性)", Gems(piece).SelectMany(gem => gem.attribute)),
    ];

    /// <summary>The colours of the rarities are too light for letters on paper.</summary>
    public static SkiaSharp.SKColor OnPaper(Rarity rarity) => Palette.Of(rarity).Mix(Palette.Ink, .3f);

    /// <summary>Refined lines are green at the least.</summary>
    public static Rarity QualityOf(RandomWish line) => Rarity.Green + Math.Clamp(line.color, 0, Rarity.Red - Rarity.Green);

    static IEnumerable<GearLine> Kind(string kind, IEnumerable<Pro> terms, Rarity quality = Rarity.None) =>
        terms.Where(term => AttrUtil.GetAttribute((Attr)term.attr) != "").Select(term => new GearLine(Line(term), kind, quality));
}
