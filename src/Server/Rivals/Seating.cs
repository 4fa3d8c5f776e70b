using Qingshi.Tables;

namespace Qingshi.Server.Rivals;

/// <summary>A sensible line-up for somebody who has not set one.</summary>
public static class Seating
{
    const int Seats = 5;

    /// <summary>The order in which each column's rows are filled, from the rear: no two neighbours begin in the same one.</summary>
    static readonly int[][] s_rows = [[2, 4, 3, 1, 5], [4, 2, 3, 5, 1], [3, 1, 5, 2, 4], [2, 4, 1, 5, 3], [3, 4, 2, 5, 1]];

    /// <summary>The five strongest, each class in its own column. A position is ten times the column and the row.</summary>
    public static Msg.StubNode[] Strongest(JsonMgr tables, IEnumerable<Msg.HeroMsg> heroes) =>
    [
        .. heroes.OrderByDescending(hero => hero.Fighting).Take(Seats)
            .GroupBy(hero => Column((HeroType)tables.GetHeroByID(hero.Id)!.type))
            .SelectMany(column => column.Zip(s_rows[column.Key - 1],
                (hero, row) => new Msg.StubNode { Heroid = hero.Id, Pos = 10 * column.Key + row })),
    ];

    /// <summary>Column 5 is the front.</summary>
    static int Column(HeroType type) => type switch
    {
        HeroType.Tank => 5,
        HeroType.Warrior => 4,
        HeroType.Assist => 3,
        HeroType.Adviser => 2,
        _ => 1,
    };
}
