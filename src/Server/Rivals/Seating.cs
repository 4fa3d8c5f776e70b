using Qingshi.Tables;

namespace Qingshi.Server.Rivals;

/// <summary>A sensible line-up for somebody who has not set one.</summary>
public static class Seating
{
    const int Seats = 5;

    static readonly int[] s_rowsFromTheMiddle = [3, 2, 4, 1, 5];

    /// <summary>The five strongest, each class in its own column. A position is ten times the column and the row.</summary>
    public static Msg.StubNode[] Strongest(JsonMgr tables, IEnumerable<Msg.HeroMsg> heroes) =>
    [
        .. heroes.OrderByDescending(hero => hero.Fighting).Take(Seats)
            .GroupBy(hero => Column((HeroType)tables.GetHeroByID(hero.Id)!.type))
            .SelectMany(column => column.Zip(s_rowsFromTheMiddle,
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
