using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>
/// Somebody new, who fights each stage once and between them does what the lessons show: he summons and draws his first heroes, takes
/// the tasks' rewards, and places, raises and dresses whoever has joined him.
/// </summary>
public static class Newcomer
{
    /// <summary>Tells his way up to the first stage that he loses or lacks the level for.</summary>
    public static Task<Diary> Play(int kingdom) => Task.Run(() =>
    {
        var (diary, tables) = (new Diary(Habit.Evenings), Routine.Tables());
        using var realm = new Realm(tables, seed: kingdom, diary.Fault);
        using var lord = new Lord(realm, tables, diary, seed: kingdom);
        lord.Arrive(kingdom);
        lord.SignIn();
        var (smithy, team, gifts, training) = (new Smithy(lord), new Team(lord), new Gifts(lord), new Training(lord));
        var campaign = new Campaign(lord, smithy);
        while (campaign.Advance())
        {
            lord.Visit(GameFunction.Recruiting, () =>
            {
                team.Summon();
                if (diary.Encounters.Count == 1) lord.Do(MsgId.CCMD_LOTTERY, subId: Team.OneHighDraw);
            });
            gifts.ClaimTasks();
            PlaceAll(lord);
            lord.Visit(GameFunction.Heroes, training.LevelFive);
            smithy.Dress();
        }
        return diary;
    });

    /// <summary>As 一鍵上陣 does it.</summary>
    static void PlaceAll(Lord lord)
    {
        var (free, wish) = (lord.Knows.LineUps.Poss.ToList(), new Msg.StubMsg());
        foreach (var hero in lord.Knows.Owned.OrderByDescending(hero => hero.Fighting).Take(FormationRules.MostHeroes))
        {
            float range = lord.Tables.GetHeroByID(hero.Id)!.arange;
            int place = FormationRules.BestPlace(free, range <= lord.Tables.Number(FormationRules.CloseRange));
            free.Remove(place);
            wish.Pve.Add(new Msg.StubNode { Heroid = hero.Id, Pos = place });
        }
        lord.Ask(MsgId.CCMD_SAVE_FORMATION, wish);
    }
}
