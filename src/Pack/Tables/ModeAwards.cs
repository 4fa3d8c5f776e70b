/*
 * Works out the rewards of the game modes from the lines of one sheet. A chest's line is found by
 * name, its counts are raised by the step reached, and then, except for the journey, copper and
 * pool are multiplied by the rate of the level.
 */
using JsonData;

namespace Qingshi.Pack.Tables;

/// <summary>What the tower, the journey and the seven stars give, as their sheet says it.</summary>
sealed class ModeAwards(SheetSet sheets)
{
    const string Name = "mode_awards";
    /// <summary>
    /// The two items whose counts are multiples of a rate by level; see Unit.
    /// </summary>
    const int Copper = 2000, Pool = 2007;

    readonly Line[] _lines = sheets.Sheet(Name);

    public BattleAward[] FirstWin(int tier, int level) => AtLevel(WithFifth("tower", tier), level);

    public BattleAward[] Sweep(int tier, int level) => AtLevel(Chest("tower_sweep", tier), level);

    /// <summary>
    /// The journey has no level, so its counts are taken as they stand, even for copper and pool.
    /// </summary>
    public DropInfo[] Gate(int gate) => [.. WithFifth("journey", gate).Select(t => new DropInfo { drop = t.Item, num = t.Count })];

    /// <summary>
    /// The star picks the line, such as star3, and is also the step by which its counts rise.
    /// </summary>
    public BattleAward[] Star(int star, int level) => AtLevel(Chest($"star{star}", star), level);

    /// <summary>
    /// Every fifth step adds a second chest: step 10 of the tower gives "tower" and "tower_fifth".
    /// An item in both stays as two entries.
    /// </summary>
    IEnumerable<Thing> WithFifth(string chest, int step) =>
        step % 5 == 0 ? Chest(chest, step).Concat(Chest(chest + "_fifth", step)) : Chest(chest, step);

    /// <summary>
    /// A missing line stops the build with the chest's name.
    /// </summary>
    IEnumerable<Thing> Chest(string chest, int step)
    {
        var line = Array.Find(_lines, line => line["chest"] == chest)
            ?? throw new ContentException(Name + ".tsv", chest, "the line is missing");
        // An item that per_tier does not name rises by 0; one that stands only in per_tier is
        // never given, since award is what gets walked.
        int Rise(int item) => line.Items("per_tier").Where(thing => thing.Item == item).Sum(thing => thing.Count);
        // An award of 5 with a rise of 2 gives 5 + 10 * 2 = 25 at step 10.
        return line.Items("award").Select(thing => thing with { Count = thing.Count + step * Rise(thing.Item) });
    }

    static BattleAward[] AtLevel(IEnumerable<Thing> things, int level) => [.. things.Select(thing => new BattleAward
    {
        item = thing.Item, num = thing.Count * Unit(thing.Item, level)
    })];

    static int Unit(int item, int level) => item switch { Copper => Curves.Copper(level), Pool => Curves.Pool(level), _ => 1 };
}
