namespace Qingshi.Pack.Tables;

/// <summary>
/// How prices, gains and strengths grow with the level. content/tables/economy.md and battle.md say why; numbers that
/// don't work in play are changed here and nowhere else.
/// </summary>
static class Curves
{
    public const int LevelCap = 100;
    const int QuickLevels = 20;

    /// <summary>A legion's boss and his men have so many lives of their strength: days of work for a whole legion.</summary>
    public const int BossLives = 20;

    /// <summary>Copper that a point of stamina earns.</summary>
    public static int Copper(float level) => (int)(40 + 8 * level);

    /// <summary>Pool experience that a point of stamina earns.</summary>
    public static int Pool(float level) => (int)(20 + 2 * level);

    /// <summary>Experience of a hero for a stage that he won: enough to follow a new player, and little later on.</summary>
    public static int Lesson(int level) => 30 + level / 2;

    /// <summary>The first levels pass in an hour or two; later ones must outlast all the stamina that a keen player finds.</summary>
    static double Stretch(int level) => 1 + Math.Max(0, level - QuickLevels) / 40.0;

    public static int RoleExp(int level) => Round((1.2 * Math.Pow(level, 2.1) + 60) * Stretch(level));

    public static int HeroExp(int level) => Round((0.013 * Math.Pow(level, 2.1) * Pool(level) + 20) * Stretch(level));
    public static int Strengthen(int level) => Round(0.045 * Math.Pow(level, 3.1) + 50);
    public static int Training(int level) => 40 + 7 * level;

    static readonly double[] TreasureByRarity = [1, 1, 1, 1.3, 1.7, 2.2];
    static readonly double[] TotemByRarity = [1, 1, 2, 4, 7, 12];
    public static int[] Treasure(int level) => [.. TreasureByRarity.Select(f => Round((100 + 20 * level) * f))];
    public static int[] Totem(int level) => [.. TotemByRarity.Select(f => Round(20 * Math.Pow(level, 1.5) * f))];

    /// <summary>Life, attack and defence of a monster whose factors are 1.</summary>
    public static (double Life, double Attack, double Defence) Monster(double level) =>
        (890 * level * (1 + 0.0137 * level), 105 * level * (1 + 0.0098 * level), 40 * level * (1 + 0.0105 * level));

    public static int Round(double amount) => (int)Math.Round(amount, MidpointRounding.AwayFromZero);
}
