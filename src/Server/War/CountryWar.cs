using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.War;

/// <summary>The war's rounds, the players' orders and the day's award. It rests while nobody is there who could join it.</summary>
sealed partial class CountryWar : Feature
{
    const string Award = "war.award";

    /// <summary>Who is at the map, and the city that he watches. It ends with his line, so it isn't kept.</summary>
    readonly Dictionary<uint, int> _present = [];

    protected internal override void Register(Requests requests) => requests.From(GameFunction.War).On(MsgId.CCMD_WAR_REQUEST, Answer);

    protected internal override void AfterRecord(Player player) => Announce(player);

    protected internal override void NewDay(Player player, DateOnly last, DateOnly day) => Announce(player);

    protected internal override void OnDeed(Player player, Deed deed)
    {
        if (deed.Kind == DeedKind.LevelReached) Announce(player);
    }

    protected internal override void SignedOut(Player player) => _present.Remove(player.Id);

    protected internal override void Tick(World world)
    {
        if (Generals(world).Any()) Present(world).Flush();
    }

    internal static bool MayJoin(Player player) => player.Camp > 0 && player.HasOpen(GameFunction.War);

    static IEnumerable<Player> Generals(World world) => world.Online.Where(MayJoin);

    /// <summary>The war of this second. A round that began unseen is played up to now; an interrupted one just goes on.</summary>
    Herald Present(World world)
    {
        var (theatre, round) = (world.Part<Theatre>(), world.Round(RoundKind.War));
        var herald = new Herald(world, theatre, _present);
        bool begins = theatre.Round != round.Number, ends = !round.IsOpen && (begins || !theatre.IsOver);
        if (!theatre.IsOver && (begins || ends))
            herald.CallHome(player => player.HasDoneToday(Award) ? "" : "今日的封賞，休戰時可在國戰地圖領取。");
        if (begins) Begin(world, theatre, round);
        if (ends) herald.Front.End();
        else if (round.IsOpen && theatre.Time != world.Time) herald.Front.Step(world.Time);
        if (!begins && !ends) return herald;

        foreach (var player in Generals(world))
        {
            Announce(player);
            if (!_present.ContainsKey(player.Id)) continue;
            player.Send(MsgId.SCMD_WAR_OVER);
            Show(player, herald);
        }
        return herald;
    }

    static void Begin(World world, Theatre theatre, Round round)
    {
        int[] powers = [.. Generals(world).Select(player => player.Power(LineUpKind.War)).Order()];
        var front = new Front(theatre, world.Tables, world.Random, new NoNews());
        front.Begin(round.Number, round.Begins, Muster.Rivals(world, powers[powers.Length / 2]));
        for (long time = round.Begins + 1, now = Math.Min(world.Time, round.Ends); time < now; time++) front.Step(time);
    }

    static void Show(Player player, Herald herald)
    {
        Herald.ShowTeam(player, TeamOf(player, herald));
        herald.ShowMap(player);
    }

    /// <summary>At home a team takes on its player's line-up as it is now.</summary>
    static Team TeamOf(Player player, Herald herald)
    {
        if (herald.Theatre.Find(player.Id) is not { } team) return herald.Front.Enlist(Troop.Of(player, LineUpKind.War), Leader.Player);
        if (herald.Front.IsAtHome(team)) team.Troop = Troop.Of(player, LineUpKind.War);
        return team;
    }

    /// <summary>Whether the award is taken, whether the war is on, and the seconds until that changes.</summary>
    static void Announce(Player player)
    {
        if (!player.IsOnline || !MayJoin(player)) return;
        var round = player.World.Round(RoundKind.War);
        player.Send(MsgId.SCMD_WAR_AWARD, subId: player.HasDoneToday(Award) ? 1 : 0, param1: round.IsOpen ? 1u : 0,
            param2: (int)((round.IsOpen ? round.Ends : round.NextBegins) - player.World.Time));
    }
}
