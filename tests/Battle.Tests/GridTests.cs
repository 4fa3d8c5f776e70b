/*
 * Checks the geometry of the battlefield and the search for ways and targets on it. Cells are
 * numbered in columns of five, so a step of 1 stays in the column and a step of 5 goes to the
 * next; the worked cells below rely on this. PathFinder turns formation places into cells and
 * positions, AStarFinder finds a way between cells, and the fight picks units by side and
 * distance.
 */
using System.Numerics;
using static Qingshi.Battle.Tests.TestTables;

namespace Qingshi.Battle.Tests;

public class GridTests
{
    [Theory]
    [InlineData(1, false, 23, 7, 32, 13, -5)]
    [InlineData(1, true, 23, 92, 67, 27, -5)]
    [InlineData(2, false, 23, 82, 107, 43, -5)]
    [InlineData(1, false, 51, 20, 45, 19, -1)]
    [InlineData(1, true, 51, 75, 50, 21, -1)]
    public void Formation_places_lie_on_the_strip(int round, bool isEnemy, int stub, int start, int fight, float x, float y)
    {
        // A cell is two units wide: 32 is column 6, row 2, and lies at x = 2 * 6 + 1 = 13 and y =
        // -(2 * 2 + 1) = -5. The enemy's cell is mirrored along the strip, column 6 to 13, and the
        // second round lies 75 cells further on.
        Assert.Equal(start, PathFinder.Stub2InitPos(round, isEnemy, stub));
        Assert.Equal(fight, PathFinder.Stub2FightPos(round, isEnemy, stub));
        Assert.Equal(new Vector2(x, y), PathFinder.Grid2Pos(fight));
        Assert.Equal(fight, PathFinder.Pos2Grid(new Vector2(x, y)));
    }

    [Theory]
    [InlineData(32, 34, new int[0], new[] { 34, 33, 32 })]
    [InlineData(32, 38, new int[0], new[] { 38, 33, 32 })]
    [InlineData(32, 42, new[] { 37, 36, 38, 35 }, new[] { 42, 43, 44, 39, 34, 33, 32 })]
    [InlineData(32, 42, new[] { 35, 36, 37, 38, 39 }, null)]
    [InlineData(32, 32, new int[0], null)]
    [InlineData(32, 500, new int[0], null)]
    public void The_shortest_way_is_found(int from, int to, int[] obstacles, int[]? way)
    {
        var path = new List<int>();
        // The way is listed from the goal back to the start, both included. There are no diagonal
        // steps, so a full column such as 35 to 39 cannot be passed. Searching for the starting
        // cell itself or for one beyond the 100 cells fails and leaves the list empty.
        Assert.Equal(way != null, new AStarFinder(5, 20, _ => { }).Search(from, to, obstacles, path));
        Assert.Equal(way ?? [], path);
    }

    /// <summary>The cell a unit takes first, of all around its target, and the way there when others stand about.</summary>
    [Theory]
    [InlineData(new int[0], 47)]
    [InlineData(new[] { 47 }, 43)]
    [InlineData(new[] { 46, 47, 48, 51, 53, 56, 57, 58 }, -1)]
    [InlineData(new[] { 37, 41, 43, 47 }, -1)]
    public void A_unit_steps_toward_the_nearest_free_cell(int[] others, int step)
    {
        var fight = new TestTables().Begin(
            new Fate(), [Unit(Archer)], [.. Enumerable.Range(0, 9).Select(i => Unit(Archer, 10 * (i / 5 + 1) + i % 5 + 1))]);
        var bystanders = fight.EnemyFighters[0];
        // The ninth enemy is the target on 52. The first ones take the cells of the case, and the
        // rest wait at 90 and above, out of the way.
        for (int i = 0; i < bystanders.Count; i++)
            bystanders[i].GridPos = i == 8 ? 52 : i < others.Length ? others[i] : 90 + i;
        var unit = fight.Fighters[0];
        unit.GridPos = 42;

        // From 42 the straight step is 47; with that taken, 43 begins a way round. The answer is
        // -1 when all eight cells around the target are taken, or when the walker's own four
        // neighbours are.
        Assert.Equal(step, unit.PathFinderObj.NextGrid(52));
        Assert.Equal(step >= 0, unit.PathFinderObj.CanReach(52));
    }

    [Fact]
    public void The_nearest_cell_by_a_target_is_one_where_nobody_stands_or_lies()
    {
        var fight = new TestTables().Begin(new Fate(), [Unit(Archer), Unit(Archer, 11)], [Unit(Archer)]);
        var (walker, fallen) = (fight.Fighters[0].PathFinderObj, fight.Fighters[1]);
        (fight.Fighters[0].GridPos, fight.EnemyFighters[0][0].GridPos) = (42, 52);
        Assert.Equal(47, walker.findNearPosOfTarget(42, 52));
        (fallen.GridPos, fallen.IsDead) = (47, true);
        // A fallen unit still occupies its cell, so 47 is passed over for 46, one column and one
        // row away from 42.
        Assert.Equal((46, 2), (walker.findNearPosOfTarget(42, 52), PathFinder.ManhattanDis(42, 46)));
    }

    [Fact]
    public void Units_are_drawn_among_the_living_of_a_side_and_within_reach()
    {
        var fight = new TestTables().Begin(new Random(1), [Unit(Archer)], [.. Enumerable.Range(51, 5).Select(stub => Unit(Archer, stub))]);
        var wave = fight.EnemyFighters[0];
        wave[0].IsDead = true;
        // Nine are asked for, but the dead one and the one excluded by UID leave three. The draw
        // has no fixed order, hence the sorting.
        Assert.Equal(wave[2..], fight.SelectRandomUnit(isEnemy: true, 9, wave[1].UID).OrderBy(unit => unit.UID));
        Assert.Equal((2, 0), (fight.SelectRandomUnit(isEnemy: true, 2).Count, fight.SelectRandomUnit(isEnemy: true, 0).Count));

        // With isEnemy false this method yields enemies, while SelectRandomUnit above takes the
        // flag as the side to draw from. Within one cell of wave[4] only wave[3] is found; the
        // unit on the spot itself is not drawn.
        var reached = Enumerable.Range(0, 30).Select(_ => fight.SelectRandom(wave[4].CurPos, isEnemy: false, dis: PathFinder.GRID_SIZE));
        Assert.Equal([wave[3]], reached.Distinct());
    }

    [Fact]
    public void The_queue_keeps_the_order_of_arrival()
    {
        var queue = new PriorityQueue<char>();
        // The smallest priority leaves first, and b and c, both at 3, leave in the order they
        // came. Adding a again with 2 does not replace its entry at 5, so it comes out twice.
        foreach (var (item, priority) in new[] { ('a', 5), ('b', 3), ('c', 3), ('d', 7), ('a', 2) })
            queue.Enqueue(item, priority);
        Assert.Equal("abcad", string.Concat(Enumerable.Range(0, 5).Select(_ => queue.Dequeue())));
        Assert.Equal(0, queue.Count);
    }
}
