using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>
/// Somebody new, who fights each stage once and between them does what the lessons show: he summons and draws his first heroes, takes
/// the tasks' rewards, and places, raises and dresses whoever has joined him.
/// </summary>
public static class Newcomer
{
    /// <summary>Tells his way up to the first stage that he loses or lacks the level for. The seed decides all luck.</summary>
    public static Task<Diary> Play(int kingdom, int seed) => Task.Run(() =>
    {
        var (diary, tables) = (new Diary(Habit.Evenings), Routine.Tables());
        using var realm = new Realm(tables, seed, diary.Fault);
        using var lord = new Lord(realm, tables, diary, seed);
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
        var heroes = lord.Knows.Owned.Select(hero => (lord.Tables.GetHeroByID(hero.Id)!, hero.Fighting));
        var seats = lord.Tables.LineUpOf(lord.Knows.LineUps.Poss, heroes);
        var wish = new Msg.StubMsg { Pve = { seats.Select(seat => new Msg.StubNode { Pos = seat.Place, Heroid = seat.Hero }) } };
        lord.Ask(MsgId.CCMD_SAVE_FORMATION, wish);
    }
}
