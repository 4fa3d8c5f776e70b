using System.Numerics;
using Qingshi.Tables;

namespace Qingshi.Client.Town;

/// <summary>
/// A building of the town that can be entered. Numbers up to 10000 are those of screens; the others belong to officers,
/// whose panels lead on.
/// </summary>
/// <param name="Id">Also the picture on its sign.</param>
/// <param name="Place">Its middle on the ground: x to the right, y into the depth.</param>
/// <param name="Size">Of the body that takes clicks.</param>
/// <param name="Officer">Where its officer stands.</param>
sealed record TownBuilding(int Id, Vector2 Place, Vector3 Size, Vector2? Officer = null)
{
    const int FirstOfficer = 10001, CtionStep = 10299;

    public bool IsOfficers => Id >= FirstOfficer;

    /// <summary>The officer's panel, and his figure.</summary>
    public int Ction => Id - CtionStep;

    /// <summary>The red dot of its sign; the trader has none.</summary>
    public string Dot => Id switch
    {
        TownPlan.Trader => "",
        (int)UIID.ActivityBattle => "Activitybattle",
        _ => IsOfficers ? $"{(MainNotify)Ction}" : $"{(UIID)Id}",
    };
}

/// <summary>The red dots of the officers' houses, by the rows of their panels.</summary>
public enum MainNotify { Activity = 10202, Blessing, RecruitList, Challenge, WarSituation, Quartermaster }

/// <summary>Degrees by which each officer turns towards the player when his house opens.</summary>
public enum Angle
{
    zero = 0,
    wenguan01_Prefab = -55, wenguan02_Prefab = -45, wenguan03_Prefab = -50,
    wuguan01_Prefab = 55, wuguan02_Prefab = 45, wuguan03_Prefab = 50,
}

/// <summary>Which building stands where.</summary>
static class TownPlan
{
    public const int Trader = 20500, Greeter = 20501, Diviner = 20502, Recruiter = 20503;
    public const int Drillmaster = 20504, Scout = 20505, Quartermaster = 20506;
    public const int War = (int)UIID.War, Journey = (int)UIID.Journey;

    public static readonly TownBuilding[] Buildings =
    [
        new(Trader, new(2.6f, -6.6f), new(4, 3.4f, 2), new(2.8f, -10.2f)),
        new(Greeter, new(-4.5f, 25), new(17, 9.4f, 8), new(-4.5f, 14.2f)),
        new(Diviner, new(26.5f, 23), new(7, 5.6f, 6), new(24.6f, 16.4f)),
        new(Recruiter, new(12.2f, 9.2f), new(9, 8, 7), new(5.2f, 2.4f)),
        new(Drillmaster, new(-25, 13.2f), new(7, 5.4f, 4), new(-26.6f, 9.2f)),
        new(Scout, new(-12.8f, -4.2f), new(5, 4.2f, 4), new(-9.4f, -7.4f)),
        new(Quartermaster, new(15, -1), new(5, 4.2f, 4), new(11, -5.6f)),
        new(War, new(-13.2f, -19.8f), new(9, 7.4f, 4)),
        new(Journey, new(25.4f, 7.4f), new(9, 2.6f, 3)),
        new((int)UIID.ActivityBattle, new(-22.7f, 22.5f), new(7, 5.6f, 6)),
        new((int)UIID.Corps, new(-13.6f, 9.6f), new(5, 4.4f, 5)),
    ];

    /// <summary>The paths of the red dots on the officers' buttons.</summary>
    public static IEnumerable<string> ErrandDots() =>
        from building in Buildings
        where building.IsOfficers && building.Dot != ""
        from errand in JsonMgr.GetSingleton().GetCtionID(building.Ction)?.Name ?? []
        select $"{building.Dot}/{errand}";

    /// <summary>Degrees by which an officer who isn't open yet stands turned away.</summary>
    public static Angle AwayFrom(int id) => id switch
    {
        Greeter => Angle.wenguan01_Prefab,
        Diviner => Angle.wenguan02_Prefab,
        Recruiter => Angle.wenguan03_Prefab,
        Drillmaster => Angle.wuguan01_Prefab,
        Scout => Angle.wuguan02_Prefab,
        Quartermaster => Angle.wuguan03_Prefab,
        _ => Angle.zero,
    };

    /// <summary>What officers look at who face the player.</summary>
    public static readonly Vector3 Viewer = new(-2, 0, -40);

    /// <summary>People who give the streets some life, with the way they are turned.</summary>
    public static readonly (string Name, Vector2 Place, float Turn)[] Townsfolk =
    [
        .. from row in Enumerable.Range(0, 3) from column in Enumerable.Range(0, 4)
           select ("郡國弓兵", new Vector2(-30.5f + 2.1f * column, 4.8f - 2.2f * row), 180f),
        ("郡國牌兵", new(-11.2f, -23.4f), 170), ("郡國牌兵", new(-15.2f, -23.4f), 190),
        ("農夫", new(-0.6f, -10.2f), 60), ("婦人", new(5, -10.8f), -20), ("童子", new(5.8f, -11.6f), -120),
        ("歌女", new(-2.4f, -2.6f), 165),
    ];

    /// <summary>People who walk to and fro.</summary>
    public static readonly (string Name, Vector2 From, Vector2 To)[] Walkers =
    [
        ("老翁", new(-8, -3), new(-8, 6)), ("書生", new(-5.6f, 9), new(-3, -3)), ("商販", new(9.5f, -7), new(-7, -5.4f)),
    ];
}
