using JsonData;

namespace Qingshi.Tables;

/// <summary>Who fights where when the player leaves it to 一鍵上陣.</summary>
public static class LineUpAdvice
{
    /// <summary>The share of a hero's power from which another counts as just as strong.</summary>
    const double JustAsStrong = .8;

    /// <summary>The strongest, those with shields foremost.</summary>
    /// <param name="open">The places that may be used.</param>
    public static IEnumerable<(int Place, int Hero)> LineUpOf(
        this JsonMgr tables, IReadOnlyCollection<int> open, IEnumerable<(Hero Row, int Power)> heroes)
    {
        var free = open.ToList();
        foreach (var (hero, _) in Team([.. heroes.OrderByDescending(hero => hero.Power)]).OrderByDescending(hero => IsShield(hero.Row)))
        {
            int place = FormationRules.BestPlace(free, tables.FightsClose(hero));
            if (!free.Remove(place)) yield break;
            yield return (place, hero.ID);
        }

        // Where so many of them fight at close quarters that one would stand in the rear, somebody takes his place who is just as
        // strong from there, and rather one who heals.
        List<(Hero Row, int Power)> Team((Hero Row, int Power)[] ranked)
        {
            var team = ranked.Take(FormationRules.MostHeroes).ToList();
            int front = open.Count(place => FormationRules.Column(place) > FormationRules.Side / 2);
            while (team.Count(hero => tables.FightsClose(hero.Row)) > front)
            {
                bool hasTwoShields = team.Count(hero => IsShield(hero.Row)) > 1;
                var last = team.Last(hero => tables.FightsClose(hero.Row) && (!IsShield(hero.Row) || hasTwoShields));
                var others = ranked.Except(team)
                    .Where(hero => !tables.FightsClose(hero.Row) && hero.Power >= last.Power * JustAsStrong).ToArray();
                if (others.Length == 0) break;
                team[team.IndexOf(last)] = others.MaxBy(hero => (!team.Exists(one => Heals(one.Row)) && Heals(hero.Row), hero.Power));
            }
            return team;
        }
    }

    static bool IsShield(Hero hero) => hero.type == (int)HeroType.Tank;

    static bool Heals(Hero hero) => hero.type == (int)HeroType.Assist;
}
