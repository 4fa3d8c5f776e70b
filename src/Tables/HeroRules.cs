namespace Qingshi.Tables;

/// <summary>What client and server must hold alike about heroes.</summary>
public static class HeroRules
{
    /// <summary>Whom every player begins with, whom the spoils of the first stage invite, and who comes at the first high draw.</summary>
    public const int FirstHero = 11340, FirstGuest = 11320, SecondGuest = 11490;

    /// <summary>A hero as a thing has his id and this. His pieces have his own id.</summary>
    public const int AsItem = 40_000;

    /// <summary>What a star costs besides the hero's pieces.</summary>
    public const int StarItem = 71012;

    /// <summary>An open place for a totem with none in it.</summary>
    public const long NoTotem = long.MinValue;

    /// <summary>The global numbers and texts with the highest star, level and rank, and the levels that open a place for a totem.</summary>
    public const int StarLimit = 1019, LevelLimit = 1022, RankLimit = 1023, TotemLevels = 10001;

    /// <summary>The types of bonds, and the level that one between heroes can reach.</summary>
    public const int HeroBond = 1, GearBond = 2, HighestBond = 5;

    public const string NotHired = "這位武將還沒有投效你。", OnlyListed = "這一頁是名冊，升級與穿戴請到「武將」。";
    public const string NoMoreStars = "星級已經達到上限。";

    const int SecondStarPrice = 1015;

    /// <summary>The global number of what the star after this one costs in copper.</summary>
    public static int StarPrice(int star) => SecondStarPrice + star - 1;

    /// <summary>The sound of a hero's call, from 0 to 2. With the first he greets his new lord.</summary>
    public static int Call(int hero, int call) => hero * 10 + 6 + call;

    /// <summary>
    /// How far experience and copper raise a skill on its way to a level, and how much of them that takes. The first level is counted
    /// even where they don't suffice, for its price tells what is missing.
    /// </summary>
    public static (int Level, long Exp, long Copper) RaisedSkill(this JsonMgr tables, int level, int wanted, long exp, long copper)
    {
        var (now, expSum, copperSum) = (level, 0L, 0L);
        while (now < wanted && tables.GetSkillUpByID(now) is { } row
            && (now == level || expSum + row.Exp <= exp && copperSum + row.Money <= copper))
            (now, expSum, copperSum) = (now + 1, expSum + row.Exp, copperSum + row.Money);
        return (now, expSum, copperSum);
    }

    /// <summary>From 1 to 4: how rare a hero is.</summary>
    public static int Grade(JsonData.Hero hero) => hero.godlike == 1 ? 4 : hero.initstar;
}
