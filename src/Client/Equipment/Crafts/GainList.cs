using System.Numerics;
using Qingshi.Client.Items;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

/// <summary>Something as it is, and as it will be; that is empty where it stays.</summary>
public readonly record struct Gain(string Name, string Now, string Then)
{
    public static Gain Level(int now, int then, string format = "+{0}") =>
        new("等級", string.Format(format, now), then == now ? "" : string.Format(format, then));

    /// <summary>A line for each attribute that either side has.</summary>
    public static IEnumerable<Gain> Of(Pro[] now, Pro[] then) =>
        from kind in now.Concat(then).Select(KindOf).Distinct()
        let before = Sum(now, kind)
        let after = Sum(then, kind)
        select new Gain(AttrUtil.GetAttribute(kind.Attr), before, after == before ? "" : after);

    /// <summary>Of a piece of gear that rises to a strength.</summary>
    public static IEnumerable<Gain> Of(EquipData piece, int strength) =>
    [
        Level(piece.StrengthenLv, strength),
        .. Of(piece.Attribute, HeroAttributes.Bond(JsonMgr.GetSingleton(), piece.EquipId, strength)),
    ];

    /// <summary>Of the next level, if there is one.</summary>
    public static IEnumerable<Gain> OfNextLevel(EquipData piece) => Of(piece, piece.StrengthenLv + (piece.IsHighest ? 0 : 1));

    static (Attr Attr, bool IsShare) KindOf(Pro term) => ((Attr)term.attr, term.per != 0);

    static string Sum(Pro[] terms, (Attr Attr, bool IsShare) kind) =>
        Array.FindAll(terms, term => KindOf(term) == kind) is [_, ..] found
            ? "+" + GearText.Value(kind.Attr, found.Sum(term => term.num), found.Sum(term => term.per)) : "—";
}

/// <summary>What a craft will bring, line by line.</summary>
public sealed class GainList : GainListBase
{
    RowPool<PropertyItem>? _rows;

    public void Show(IEnumerable<Gain> gains) => (_rows ??= new(proPre)).Show(gains, (row, gain) => row.SetView(gain));
}

public sealed class PropertyItem : PropertyItemBase
{
    public void SetView(Gain gain) =>
        (pro_txt.Text, num_txt.Text, upnum_txt.Text, arrow_obj.Active) = (gain.Name, gain.Now, gain.Then, gain.Then != "");
}

/// <summary>Experience within a level.</summary>
public sealed class GrowthBar : GrowthBarBase
{
    const float ShortestBar = .04f;

    /// <param name="exp">What there is.</param>
    /// <param name="need">What the level takes; null at the highest.</param>
    /// <param name="gained">What is about to be added.</param>
    public void Show(long exp, int? need, long gained = 0)
    {
        exp_txt.Text = need == null ? Offers.TopLevel : $"{exp + gained}/{need}";
        float share = ShareOf(exp);
        (previewexp_img.Node.Active, previewexp_img.Share) = (gained > 0, ShareOf(exp + gained));
        // Over the preview lies a full bar that is only as long as its share.
        (exp_img.Share, exp_img.Node.Box.AnchorMax) = gained > 0 ? (1, new Vector2(share, 1)) : (share, Vector2.One);
        exp_img.Node.Active = gained == 0 || share > ShortestBar;

        float ShareOf(long amount) => need > 0 ? Math.Min(1, (float)amount / need.Value) : 1;
    }

    public void Clear()
    {
        Show(0, 1);
        exp_txt.Text = "";
    }
}
