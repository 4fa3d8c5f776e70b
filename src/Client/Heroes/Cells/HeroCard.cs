using System.Numerics;
using JsonData;
using Qingshi.Engine.Drawing;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

/// <summary>A hero's card. Its picture has his name and the frame of his grade; stars and the frame of a rank are laid over it.</summary>
public sealed class HeroCard : HeroCardBase
{
    // Where the picture has its five dark stars, in shares of the card.
    static readonly Vector2 s_firstStar = new(196 / 512f, 40 / 640f), s_starPitch = new(30 / 512f, 0);
    static readonly Vector2 s_starRadius = new(14 / 512f, 14 / 640f);

    /// <summary>The colour of the frame of a hero's grade.</summary>
    public static Rarity RarityOf(Hero row) => Rarity.Green + HeroRules.Grade(row);

    /// <summary>The colour in which a hero's grade shines: that of his frame, and for the highest pure gold.</summary>
    public static SkiaSharp.SKColor LightOf(Hero row) => row.godlike == 1 ? Palette.Selected : Palette.Of(RarityOf(row)).Lighter(.2f);

    /// <summary>As he is when he is won.</summary>
    public void Show(Hero row)
    {
        bigcard_img.Show(row.cardid);
        niubility_img.Show(row.niubility);
        Worker_img.Show(row.type);
        Floor_img.Node.Active = Trans_img.Node.Active = false;
        SetStars(row.initstar);
    }

    /// <summary>With his stars, in the frame of his rank or of the one given.</summary>
    public void Show(HeroData hero, int? rare = null)
    {
        Show(hero.JsonData);
        SetStars(hero.Star);
        if (JsonMgr.GetSingleton().GetHeroRareByID(rare ?? hero.Rare) is not { } rank) return;
        Floor_img.Show(hero.JsonData.godlike != 0 ? rank.NewCardBorder : rank.CardBorder);
        Trans_img.Show(rank.CardTrans);
        Floor_img.Node.Active = Trans_img.Node.Active = true;
    }

    /// <summary>The stars that are lit, from the left. They are read off the tree, so that a copy of a card has its own.</summary>
    public IEnumerable<Node> Stars => Star_obj.Children.Where(child => child != star && child.Active);

    public void SetStars(int count)
    {
        var marks = Star_obj.Children.Where(child => child != star).ToList();
        while (marks.Count < count) marks.Add(MakeStar(marks.Count));
        foreach (var (place, mark) in marks.Index()) mark.Active = place < count;
    }

    Node MakeStar(int place)
    {
        var mark = star.Clone(Star_obj);
        var middle = s_firstStar + s_starPitch * place;
        (mark.Box.AnchorMin, mark.Box.AnchorMax, mark.Box.Extra) = (middle - s_starRadius, middle + s_starRadius, default);
        return mark;
    }
}
