using Qingshi.Server.Core;
using Qingshi.Server.Social;
using Qingshi.Server.War;
using Qingshi.Tables;

namespace Qingshi.Server.Legions;

// From the declaration to the last duel.
partial class CityContest
{
    const int RivalsInTheField = 9255;

    /// <summary>In seconds, while members may sign up.</summary>
    const int CalledEvery = 60;

    /// <summary>When those who hadn't signed up were called again.</summary>
    long _called;

    protected internal override void Tick(World world)
    {
        var (city, round) = (world.Part<City>(), world.Round(RoundKind.LegionContest));
        long begins = city.Declared + tables.SignUpSeconds();
        if (city.Phase == ContestPhase.Peace)
        {
            if (round.IsOpen && city.Round < round.Number) ConsiderAttack(world, round);
        }
        else if (world.Time >= begins + tables.BattleSeconds())
        {
            city.Round = round.Number;
            Fight(world);
        }
        else if (world.Time >= begins && city.Phase == ContestPhase.SignUp)
        {
            city.Phase = ContestPhase.Battle;
            ShowToAll(world);
        }
        else if (city.Phase == ContestPhase.SignUp && world.Time >= Math.Max(city.Declared, _called) + CalledEvery)
        {
            _called = world.Time;
            CallUp(world);
        }
    }

    /// <summary>
    /// Once a round a rival leader goes to war where a player is there to take part: at the head of the player's own legion, or
    /// against it with one of about its strength.
    /// </summary>
    static void ConsiderAttack(World world, Round round)
    {
        var city = world.Part<City>();
        city.Round = round.Number;
        if (world.Online.All(player => player.Legion() == null)) return;
        var holder = world.Legion(city.Holder);
        var ready = world.Legions().Where(legion => legion != holder && legion.Leader.IsRival && world.AttacksLeft(legion) > 0).ToList();
        var attacker = ready.Find(legion => world.Present(legion).Length > 0);
        if (attacker == null && holder != null && world.Present(holder).Length > 0)
            attacker = ready.MinBy(legion => Math.Abs(MeanLevel(legion) - MeanLevel(holder)));
        if (attacker != null) Declare(world, attacker);

        double MeanLevel(Legion legion) => legion.Members.Average(member => world.Known(member.Id).Level);
    }

    /// <summary>Rivals sign up at once, on each side no more than the other has members. All others are called up.</summary>
    static void Declare(World world, Legion attacker, Player? by = null)
    {
        var (city, holder) = (world.Part<City>(), world.Legion(world.Part<City>().Holder));
        (city.Phase, city.Attacker, city.Declared) = (ContestPhase.SignUp, attacker.Id, world.Time);
        attacker.AttacksToday++;
        Legion[] sides = [.. Sides(world)];
        int most = Math.Min((int)world.Tables.Number(RivalsInTheField), sides.Min(side => side.Members.Count));
        string words = holder == null ? $"「{attacker.Name}」向空城進兵。" : $"「{attacker.Name}」向守城的「{holder.Name}」宣戰。";
        foreach (var side in sides)
        {
            var rivals = side.Members.Where(member => member.IsRival).Select(member => member.Id);
            city.SignedUp.AddRange(rivals.OrderBy(_ => world.Random.Next()).Take(most));
            world.Log(side, LegionLogKind.Contest, words);
        }
        world.TellBase(attacker);
        Proclaim(world, words);
        CallUp(world, words, by);
    }

    /// <summary>Only the news is urgent. Who closes it, or has switched the notices off, is called but once.</summary>
    static void CallUp(World world, string news = "", Player? by = null)
    {
        var city = world.Part<City>();
        string until = $"{world.Now.AddSeconds(city.Declared + world.Tables.SignUpSeconds() - world.Time):HH:mm}";
        var called = Sides(world).SelectMany(world.Present).Where(member => member != by && !city.SignedUp.Contains(member.Id));
        world.Announce(called, $"{news}{until}前到軍團的城池爭奪報名，為我軍出戰！", urgent: news != "");
    }

    /// <summary>Who fights for the legion, in this order: players first, for the computer's members would leave them nobody.</summary>
    static IEnumerable<IContender> Host(World world, Legion? legion) =>
        world.Part<City>().SignedUp.Where(id => legion?.Find(id) != null).Select(id => world.Known(id)).OrderBy(who => who.IsRival);

    static void Fight(World world)
    {
        var city = world.Part<City>();
        var (attacker, holder) = (world.Legion(city.Attacker)!, world.Legion(city.Holder));
        var record = world.Part<LastBattle>().Record = new()
        {
            Id1 = attacker.Id, Nickname1 = attacker.Name, Ensign1 = (uint)attacker.Flag,
            Id2 = city.Holder, Nickname2 = holder?.Name ?? "", Ensign2 = (uint)(holder?.Flag ?? 0),
        };
        bool isTaken = holder == null || Storm(record, Troops(attacker), Troops(holder), world);
        record.VictoryId = isTaken ? attacker.Id : city.Holder;
        string words = isTaken ? $"「{attacker.Name}」攻下了城池。" : $"「{holder!.Name}」擊退「{attacker.Name}」，守住了城池。";
        TellResult(world, attacker, holder, isTaken, words);
        city.MakePeace();
        if (isTaken) Occupy(world, attacker);
        world.Log(attacker, LegionLogKind.Contest, words);
        if (holder != null) world.Log(holder, LegionLogKind.Contest, words);
        Proclaim(world, words);

        Queue<Troop> Troops(Legion legion) => new(Host(world, legion).Select(who => Troop.Of(who, LineUpKind.LegionRob)));
    }

    /// <summary>To everybody who has signed up; a city that changes hands concerns all members.</summary>
    static void TellResult(World world, Legion attacker, Legion? holder, bool isTaken, string words)
    {
        var signedUp = world.Part<City>().SignedUp;
        foreach (var member in attacker.Members.Concat(holder?.Members ?? []).Where(member => isTaken || signedUp.Contains(member.Id)))
        {
            if (world.Find(member.Id) is not { } player) continue;
            if (!isTaken) Report(player, words);
            else if (attacker.Members.Contains(member)) Report(player, words, "從現在起，城中的收益歸你們，記得到軍團的城池爭奪領取。");
            else if (Uncollected(world, member) is { Length: > 0 } share) Report(player, $"城池失守了。{words}", "這是你在城中的最後一筆收益。", share);
            else Report(player, $"城池失守了。{words}");
        }
    }

    /// <summary>The winner of a duel meets the next enemy with his wounds. True when attackers are left standing.</summary>
    static bool Storm(Msg.CorpsRobRecord record, Queue<Troop> attackers, Queue<Troop> defenders, World world)
    {
        if (defenders.Count == 0 && attackers.TryPeek(out var first))
        {
            record.PbInfo.Add(new Msg.Record
            {
                Name1 = first.Name, Face1 = (uint)first.HeadId, Frame1 = (uint)first.FrameId, Victory1 = true,
            });
            record.VictoryCount1++;
        }
        while (attackers.Count > 0 && defenders.Count > 0)
        {
            var duel = Duel.Play(attackers.Peek(), defenders.Peek(), world.Tables.GetWarPlan(), world.Random);
            duel.UniqueId = record.PbInfo.Count + 1;
            record.PbInfo.Add(duel);
            (duel.Victory1 ? defenders : attackers).Dequeue();
            if (duel.Victory1) record.VictoryCount1++;
            else record.VictoryCount2++;
        }
        return attackers.Count > 0;
    }
}
