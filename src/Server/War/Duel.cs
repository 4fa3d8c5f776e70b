using Qingshi.Tables;

namespace Qingshi.Server.War;

/// <summary>
/// Two troops trade blows until one is beaten; the other keeps its wounds. Everybody strikes at the foremost enemies, harder with
/// every exchange, so that equals are done after five or six and nobody lasts for ever.
/// </summary>
public static class Duel
{
    /// <summary>Seconds between two exchanges, for those who watch.</summary>
    public const int Pace = 3;

    /// <summary>Clients take a lower winner's id for "undecided", though the first two players have such ids.</summary>
    const uint LeastWinner = 3;

    const int Front = 2;

    /// <summary>One exchange, counted from 0. Both sides strike at once; where both would fall, the defender keeps a last breath.</summary>
    public static void Exchange(Troop attacker, Troop defender, int number, WarPlan plan, Random random)
    {
        double force = plan.firstForce + plan.forcePerExchange * number;
        Warrior[] attackers = Living(attacker), defenders = Living(defender);
        Strike(attackers, defenders, force, plan.luck, random);
        Strike(defenders, attackers, force, plan.luck, random);
        if (attacker.IsBeaten && defender.IsBeaten) defenders[^1].Hp = 1;
    }

    public static Troop? Winner(Troop attacker, Troop defender) => attacker.IsBeaten ? defender : defender.IsBeaten ? attacker : null;

    /// <summary>Fights a whole duel at once, and gives it as the watch view replays it. The winner is the one who isn't beaten.</summary>
    public static Msg.Record Play(Troop attacker, Troop defender, WarPlan plan, Random random)
    {
        const int Middle = 2;
        var record = new Msg.Record
        {
            Name1 = attacker.Name, Face1 = (uint)attacker.HeadId, Frame1 = (uint)attacker.FrameId,
            Name2 = defender.Name, Face2 = (uint)defender.HeadId, Frame2 = (uint)defender.FrameId,
            PlayerList = Pair(attacker, defender), Roundlist = { Show(attacker, defender, Middle) },
        };
        for (int number = 0; Winner(attacker, defender) == null; number++)
        {
            Exchange(attacker, defender, number, plan, random);
            record.Roundlist.Add(Show(attacker, defender, Middle));
        }
        record.Roundlist.Add(Show(attacker, defender, Middle, isOver: true));
        (record.Victory1, record.Victory2) = (defender.IsBeaten, attacker.IsBeaten);
        return record;
    }

    public static Msg.WarPlayerList Pair(Troop attacker, Troop defender) =>
        new() { Attack = { attacker.Show() }, Defense = { defender.Show() } };

    /// <param name="place">Which of the three places of the watch view, from 1.</param>
    /// <param name="isOver">Clears the place. A duel counts as decided only then, so that the last blow is seen.</param>
    public static Msg.WarRound Show(Troop attacker, Troop defender, int place, bool isOver = false) => new()
    {
        TeamPos = (uint)place, UidAttack = attacker.Id, UidDefense = defender.Id,
        UidVictory = isOver ? Math.Max(Winner(attacker, defender)?.Id ?? 0, LeastWinner) : 0,
        Attack = { attacker.Warriors.Select(warrior => warrior.Show()) },
        Defense = { defender.Warriors.Select(warrior => warrior.Show()) },
    };

    static Warrior[] Living(Troop troop) =>
        [.. troop.Warriors.Where(warrior => warrior.IsAlive).OrderByDescending(warrior => warrior.Seat)];

    static void Strike(Warrior[] strikers, Warrior[] enemies, double force, double luck, Random random)
    {
        foreach (var striker in strikers)
        {
            Warrior[] front = [.. enemies.Where(enemy => enemy.IsAlive).Take(Front)];
            if (front.Length == 0) return;
            var target = front[random.Next(front.Length)];
            double blow = (double)striker.Attack * striker.Attack / Math.Max(1, striker.Attack + target.Defence);
            target.Hp -= (int)Math.Clamp(blow * force * (1 + luck * (2 * random.NextDouble() - 1)), 1, target.Hp);
        }
    }
}
