using System.Collections;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

/// <summary>Whose place a head shows beside a hero: his own, or one of his two lieutenants'.</summary>
public enum Location { TheFirst, TheSecond, TheThird }

/// <summary>A hero in a small square, with the marks that line-ups, fights and lists put on him.</summary>
public sealed class HeroHeadView : HeroHeadViewBase
{
    const int Effect = 2204;
    const float GainTime = 2;

    Routine? _gain;

    public int HeroId { get; private set; }
    public bool OnStub { get; private set; }
    public bool IsDead { get; private set; }

    /// <summary>What a click on the head does.</summary>
    public Button Button => Node.Get<Button>()!;

    Surface Slot => Color_img.Node.Get<Surface>()!;

    public void SetHeroInfo(HeroData hero) => SetHeroInfo(hero.HeroId, hero.Rare, hero.Star, hero.Level, !hero.UnLock);

    /// <param name="headId">The hero, or the portrait of somebody else; 0 for an empty place.</param>
    /// <param name="rare">His rank gives the frame its colour.</param>
    /// <param name="star">0 for none.</param>
    /// <param name="level">0 for none.</param>
    /// <param name="isLock">Grey and with a padlock.</param>
    public void SetHeroInfo(int headId, int rare, int star, int level = 0, bool isLock = false)
    {
        HeroId = headId;
        var row = JsonMgr.GetSingleton().IsHero(headId) ? JsonMgr.GetSingleton().GetHeroByID(headId) : null;
        Head_img.Node.Active = headId > 0;
        Head_img.Sprite = headId > 0 ? ResourceMgr.Instance.LoadSprite(row?.headid ?? headId) : null;
        Head_img.Grey = isLock;
        Slot.Traits = new() { Rarity = RankColour(rare), Kingdom = row == null ? Kingdom.None : (Kingdom)(row.camp + 1) };
        SetState(ControlState.Empty, headId <= 0);
        SetState(ControlState.Locked, isLock);
        stars_obj.Get<StarView>()!.SetStar(star);
        Level_obj.Active = level > 0;
        Level_txt.Text = $"{level}";
        hpbg_obj.Active = false;
        ShowHalo(row is { godlike: 1 } && !isLock);
    }

    /// <summary>The greatest heroes have a light behind their frame; it is made for the first of them.</summary>
    void ShowHalo(bool shines)
    {
        effect_obj.Active = shines;
        if (shines && !effect_obj.Children.Any()) ResourceMgr.Instance.Place(Effect, effect_obj)?.Box.Fill();
    }

    /// <summary>Ranks come in pairs of one colour.</summary>
    public static Rarity RankColour(int rare) => (Rarity)Math.Clamp((rare + 1) / 2, 1, (int)Rarity.Red);

    /// <summary>After a fight: the bar runs from the old share of a level to the new one, <paramref name="levelDis"/> levels on.</summary>
    public void SetHeroInfo(int headId, int rare, int star, int level, int getExp, float oldExpPro, float expPro, int levelDis)
    {
        SetHeroInfo(headId, rare, star, level - levelDis);
        Exp_txt.Text = $"+{getExp}";
        ExpPro_img.Node.Active = Exp_txt.Node.Active = true;
        _gain?.Stop();
        _gain = Run(Gain(Math.Clamp(oldExpPro, 0, 1), Math.Clamp(expPro, 0, 1) + levelDis, level - levelDis, levelDis));
    }

    IEnumerator Gain(float from, float to, int level, int levelDis)
    {
        double start = Clock.Now;
        for (float done = 0; done < 1;)
        {
            done = Math.Min(1, (float)(Clock.Now - start) / GainTime);
            float filled = from + (to - from) * done;
            int risen = Math.Min((int)filled, levelDis); // at the highest level the bar stays full
            ExpPro_img.Share = filled - risen;
            if (risen > 0) (Level_txt.Text, LevelUp_obj.Active) = ($"{level + risen}", true);
            yield return null;
        }
    }

    public void SetOnStub(bool on) => OnStub = OnStub_obj.Active = on;

    /// <summary>He supports another hero.</summary>
    public void SetDeputy(bool on) => label_obj.Active = on;

    public void SetDie(bool dead) => IsDead = Die_obj.Active = dead;

    public void SetSelect(bool on) => SetState(ControlState.Selected, on);

    /// <summary>Health and vigour as shares.</summary>
    public void SetStatus(float hp, float vigour)
    {
        hpbg_obj.Active = true;
        (hp_img.Share, vigour_img.Share) = (hp, vigour);
    }

    /// <summary>Clicks and drags go to what lies below.</summary>
    public void DisableClick() => Button.IsOn = Color_img.TakesHits = Slot.TakesHits = false;

    /// <summary>The marks of a place in a line-up: from which level a seat is open, and whether somebody could take it.</summary>
    /// <param name="type">Which of the three places it is.</param>
    /// <param name="level">Of the hero whose seats they are.</param>
    /// <param name="isadd">Somebody is free to take the seat.</param>
    /// <param name="isempty">Nobody sits there.</param>
    public void SetLieutenant(Location type, int level, bool isadd, bool isempty)
    {
        int opens = type switch
        {
            Location.TheSecond => DeputyHeroMgr.Instance.OpenUILeve,
            Location.TheThird => DeputyHeroMgr.Instance.OpenUILeve2,
            _ => 0,
        };
        bool closed = level < opens;
        lieutenant_obj.Active = true;
        (opens_txt.Node.Active, opens_txt.Text) = (closed, $"武將\n{opens} 級");
        plus_obj.Active = isadd && !closed && type != Location.TheFirst;
        empty_txt.Node.Active = isempty;
    }

    void SetState(ControlState state, bool holds) => Slot.State = holds ? Slot.State | state : Slot.State & ~state;
}
