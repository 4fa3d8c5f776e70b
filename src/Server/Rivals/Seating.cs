using Qingshi.Tables;

namespace Qingshi.Server.Rivals;

/// <summary>A sensible line-up for somebody who has not set one.</summary>
public static class Seating
{
    const int Seats = 5;

    static readonly int[] s_rowsFromTheMiddle = [3, 2, 4, 1, 5];

    /// <summary>The rows of five heroes of five classes, from the rear, lest they stand in single file.</summary>
    static readonly int[] s_zigzag = [3, 4, 2, 4, 3];

    /// <summary>The five strongest, each class in its own column. A position is ten times the column and the row.</summary>
    public static Msg.StubNode[] Strongest(JsonMgr tables, IEnumerable<Msg.HeroMsg> heroes)
    {
        var columns = heroes.OrderByDescending(hero => hero.Fighting).Take(Seats)
            .ToLookup(hero => Column((HeroType)tables.GetHeroByID(hero.Id)!.type));
        return
        [
            .. columns.SelectMany(column => column.Zip(columns.Count == Seats ? [s_zigzag[column.Key - 1]] : s_rowsFromTheMiddle,
                (hero, row) => new Msg.StubNode { Heroid = hero.Id, Pos = 10 * column.Key + row })),
        ];
    }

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
