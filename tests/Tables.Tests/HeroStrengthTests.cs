using JsonData;

namespace Qingshi.Tables.Tests;

/// <summary>Attributes worked out by hand.</summary>
public class HeroStrengthTests
{
    static readonly Hero s_hero = new()
    {
        ID = 1, leadpower = 80, power = 100, strategy = 60, asp = 1, critinc = 0.2f, hit = 0.05f, harmrate = 1, healrate = 1,
    };

    static readonly HeroStar s_growth = new()
    {
        starhp = [10, 11], staratk = [0.5f, 0.6f], stardef = [0.4f, 0.5f], starmatk = [0.3f, 0.4f], starmdef = [0.2f, 0.3f],
    };

    static AttrMap Sum(int star = 1, Pro[]? worn = null, Pro[]? totems = null, Pro[]? legion = null, AttrMap? post = null, int rank = 1) =>
        new HeroStrength
    {
        Growth = s_growth, Level = 10, Star = star, Inborn = HeroAttributes.Inborn(s_hero),
        Rank = HeroAttributes.Rank(new OfficerPro { atk = 100, asprate = 0.1f }, rank),
        Worn = worn ?? [], Totems = totems ?? [], Legion = legion ?? [], Post = post ?? [],
    }.Sum();

    static Pro Term(Attr attr, float num, float per = 0) => new() { attr = (int)attr, num = num, per = per };

    [Fact]
    public void A_bare_hero_has_his_own_values_and_what_grows_with_level_and_stars()
    {
        var sum = Sum();
        Assert.Equal([Attr.Power, Attr.Strategy, Attr.LeadPower, Attr.MaxHp], sum.Keys.Take(4));
        Assert.Equal((100, 80, 1.7f, 1), (sum.Of(Attr.Power), sum.Of(Attr.LeadPower), sum.Of(Attr.CritInc), sum.Of(Attr.Asp)));
        Assert.Equal((8000, 500, 400, 180, 120),
            (sum.Of(Attr.MaxHp), sum.Of(Attr.Atk), sum.Of(Attr.Def), sum.Of(Attr.Matk), sum.Of(Attr.MDef)));
        Assert.Equal(8800, Sum(star: 2).Of(Attr.MaxHp));
        Assert.Equal(8800, Sum(star: 9).Of(Attr.MaxHp));
    }

    public static TheoryData<string, Attr, float, Pro[], Pro[], Pro[]> Cases => new()
    {
        // P = round((100 + 10) × 1.5) = 165, and 154.5 goes to the even neighbour.
        { "gear on a base stat drives the growth", Attr.Atk, 825, [Term(Attr.Power, 10, 0.5f)], [], [] },
        { "but doesn't show in the stat", Attr.Power, 100, [Term(Attr.Power, 10, 0.5f)], [], [] },
        { "halves are rounded to even", Attr.Atk, 770, [Term(Attr.Power, 3), Term(Attr.Power, 0, 0.5f)], [], [] },
        { "a rate counts for all flat amounts", Attr.Atk, 605, [Term(Attr.Atk, 50, 10)], [], [] },
        { "totems give per cent, even of a base stat", Attr.Power, 132, [], [Term(Attr.Power, 10, 20)], [] },
        { "the legion gives fractions", Attr.MaxHp, 8400, [], [], [Term(Attr.MaxHp, 0, 0.05f)] },
        { "and amounts", Attr.MaxHp, 8200, [], [], [Term(Attr.MaxHp, 200)] },
        { "a new attribute joins", Attr.DeSowRate, 0.2f, [Term(Attr.DeSowRate, 0.2f)], [], [] },
    };

    [Theory, MemberData(nameof(Cases))]
    public void Every_source_counts_on_its_own_scale(string rule, Attr attr, float expected, Pro[] worn, Pro[] totems, Pro[] legion) =>
        Assert.True(MathF.Abs(expected - Sum(worn: worn, totems: totems, legion: legion).Of(attr)) < 0.01f, rule);

    [Fact]
    public void Ranks_add_up_and_posts_strengthen_base_stats()
    {
        // (0 + 1 + 2) × 100^1.1, and (0 + 1 + 2) × 0.1^1.1 on the attack speed.
        var third = Sum(rank: 3);
        Assert.Equal(500 + 475.47f, third.Of(Attr.Atk), 0.01f);
        Assert.Equal(1.2383f, third.Of(Attr.Asp), 0.0001f);
        var general = Sum(post: new() { [Attr.Power] = 20 });
        Assert.Equal((120, 600), (general.Of(Attr.Power), general.Of(Attr.Atk)));
    }

    [Fact]
    public void Power_weighs_strength_rates_and_skills()
    {
        var attributes = new AttrMap { [Attr.MaxHp] = 1000, [Attr.Atk] = 100, [Attr.Def] = 50, [Attr.HitRate] = 0.5f };
        Assert.Equal((int)((300 + 180 + 150) * (1 + 0.1 + 0.02)), HeroAttributes.FightPower(attributes, skillLevels: 40));
    }
}
