using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

/// <summary>Who holds a post; the first of <paramref name="heros"/> counts, 0 for nobody.</summary>
public readonly record struct OfficerInfo(int officer, int[] heros);

// The posts and their holders.
partial class HeroMgr
{
    readonly Dictionary<int, int> takeOfficer = [];

    /// <summary>Reads the posts off the owned heroes.</summary>
    public void SetOfficer()
    {
        takeOfficer.Clear();
        foreach (var hero in UnLockHero)
            if (hero.Officer != 0) takeOfficer[hero.Officer] = hero.HeroId;
    }

    public void SetOfficer(params IEnumerable<OfficerInfo> posts)
    {
        foreach (var post in posts)
        {
            if (post.heros is [not 0 and var holder, ..]) takeOfficer[post.officer] = holder;
            else takeOfficer.Remove(post.officer);
        }
    }

    /// <summary>Gives the post to the hero; he and its holder leave the ones they had.</summary>
    public bool TakeOfficer(HeroData hero, int post)
    {
        if (IsTake(hero.Officer) == hero.HeroId) takeOfficer.Remove(hero.Officer);
        if (GetHeroData(IsTake(post)) is { } holder && holder != hero) UnfixOfficer(holder);
        if (post != 0) takeOfficer[post] = hero.HeroId;
        hero.Officer = post;
        hero.ClearOfficerAttr();
        return true;
    }

    public void UnfixOfficer(HeroData hero)
    {
        takeOfficer.Remove(hero.Officer);
        hero.Officer = 0;
        hero.ClearOfficerAttr();
    }

    /// <summary>The hero who holds the post, 0 for nobody.</summary>
    public int IsTake(int post) => takeOfficer.GetValueOrDefault(post);

    /// <summary>The posts that a rank opens.</summary>
    public int[] GetUnLockOfficer(int rare) => JsonMgr.GetSingleton().GetHeroRareByID(rare)?.UnLock ?? [];
}
