using Google.Protobuf;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Social;
using Qingshi.Tables;

namespace Qingshi.Server.Competition;

/// <summary>What both arenas share: opponents, challenge, result, rest and the daily award. Each arena adds its messages.</summary>
abstract class Tournament(TicketKind kind, GameFunction function, string name, int awardHour) : Feature, IFightLog
{
    /// <summary>A line that breaks at the challenge comes back within so many seconds.</summary>
    const int SecondsToBegin = 20;

    /// <summary>No fight of the arena can be paused: one that isn't reported by then was left.</summary>
    static readonly TimeSpan s_longestFight = TimeSpan.FromMinutes(30);

    /// <summary>The ladder as it is kept; empty until somebody first looks at it.</summary>
    protected internal abstract Ladder Kept(World world);

    /// <summary>Who stands on a new ladder, the best first.</summary>
    protected abstract IEnumerable<IContender> Founders(World world);

    protected abstract Standing StandingOf(Player player);

    /// <summary>Sends the player his rank and his opponents, and whether he was beaten since he last saw his log.</summary>
    protected abstract void SendList(Player player);

    /// <summary>The same, after he has asked for other opponents.</summary>
    protected virtual void SendOthers(Player player) => SendList(player);

    /// <summary>The message that tells him that his rest is over.</summary>
    protected abstract MsgId RestCleared { get; }

    protected abstract IEnumerable<(int Item, long Count)> DailyAward(JsonMgr tables, int rank);

    public IEnumerable<Msg.RecordInfo> FightsOf(Player player) => LogOf(player).Where(fight => fight.Id != 0);

    /// <summary>The newest first. A fight that can't be watched, any more or at all, has no id.</summary>
    IEnumerable<Msg.RecordInfo> LogOf(Player player) => StandingOf(player).Log
        .Select(fight => FightRecords.Has(player.World, fight.Id) ? fight : new(fight) { Id = 0 });

    public Ladder LadderOf(World world)
    {
        var ladder = Kept(world);
        if (ladder.Holders.Count == 0)
            foreach (var rival in Founders(world)) ladder.Join(rival.Id);
        return ladder;
    }

    /// <summary>Who was beaten while he was away finds the mark at his log.</summary>
    protected internal override void AfterRecord(Player player)
    {
        if (StandingOf(player).WasBeaten) SendList(player);
    }

    /// <summary>Each day has its award. That of a server that was off at the hour comes a little later.</summary>
    protected internal override void Tick(World world)
    {
        var (due, paid) = (world.Now.Hour >= awardHour ? world.Day : world.Day.AddDays(-1), world.Part<Awards>().PaidFor);
        var last = paid.GetValueOrDefault(kind, due.AddDays(-1));
        if (last >= due) return;
        paid[kind] = last < due.AddDays(-1) ? due.AddDays(-1) : due;
        PayAwards(world);
    }

    protected virtual void PayAwards(World world)
    {
        foreach (var (index, id) in Kept(world).Holders.Index())
        {
            string text = $"主公在{name}名列第 {index + 1} 名，今日的獎勵已隨信附上。";
            world.Find(id)?.Mail(MailKind.Award, $"{name}每日獎勵", text, DailyAward(world.Tables, index + 1), sender: Senders.Drill);
        }
    }

    /// <summary>The requests that both arenas take alike.</summary>
    protected void AnswerAlike(Call call)
    {
        switch ((ArenaRequest)call.SubId)
        {
            case ArenaRequest.Open: Open(call.Player); break;
            case ArenaRequest.ChangeOpponents: ChangeOpponents(call.Player); break;
            case ArenaRequest.ClearCoolDown: ClearRest(call.Player); break;
            default: throw new Refusal("競技場沒有這項安排。");
        }
    }

    void Open(Player player)
    {
        Leave(player);
        SendList(player);
    }

    void ChangeOpponents(Player player)
    {
        StandingOf(player).Draws++;
        SendOthers(player);
    }

    /// <summary>The ladder for a player who takes part; a newcomer begins at its foot.</summary>
    protected virtual Ladder Enter(Player player)
    {
        player.Require(function);
        var ladder = LadderOf(player.World);
        ladder.Join(player.Id);
        return ladder;
    }

    /// <summary>The same opponents until the player's rank changes or he asks for others.</summary>
    protected IEnumerable<uint> Draw(Player player, int count, int firstRank = 1) =>
        Enter(player).Around(player.Id, count, player.World.RandomFor(name, player.Id, StandingOf(player).Draws), firstRank);

    /// <summary>The player looks at his fights.</summary>
    protected IEnumerable<Msg.RecordInfo> OpenLog(Player player)
    {
        StandingOf(player).WasBeaten = false;
        return LogOf(player);
    }

    /// <summary>The cards of those whom the player may challenge from now on.</summary>
    protected List<Msg.ArenaObj> Offer(Player player, IEnumerable<uint> opponents)
    {
        var (offered, ranks) = (StandingOf(player).Offered, StandingOf(player).Ranks);
        List<Msg.ArenaObj> cards = [.. opponents.Select(id => player.World.Known(id).Card())];
        offered.Clear();
        ranks.Clear();
        foreach (var card in cards)
            (offered[card.Uid], ranks[card.Uid]) = ([.. card.Pvpdefend], Kept(player.World).RankOf(card.Uid));
        return cards;
    }

    /// <summary>Goes in the head of his list.</summary>
    protected int NewsOf(Player player) => StandingOf(player).WasBeaten ? 1 : 0;

    /// <summary>When the player's rest ends; 0 when it has.</summary>
    protected long RestOf(Player player) => StandingOf(player).RestsUntil is var end && end > player.World.Time ? end : 0;

    void ClearRest(Player player)
    {
        Refusal.Unless(RestOf(player) != 0, "已經休息好了，現在就能挑戰。");
        player.Take(ItemID.Gold, (int)player.World.Tables.Number(ArenaRules.ClearingPrice));
        StandingOf(player).RestsUntil = 0;
        player.Send(RestCleared, subId: 1);
    }

    protected Msg.ArenaFightList Challenge(Player player, uint opponent)
    {
        player.Require(function);
        Refusal.Unless(opponent != player.Id, ErrorConst.不能挑戰自己);
        if (StandingOf(player).Fight is { } left && HasBegun(player, left)) throw new Refusal("對手有了變動，請重新挑選。") { Correction = Open };
        if (RestOf(player) != 0) throw new Refusal(ErrorConst.剛打完一場) { Correction = SendList };

        // The client places the enemies as it was shown them: whoever has come since would be missing from the fight.
        var (foe, own) = (player.World.Contender(opponent), StandingOf(player));
        if (foe == null || own.Offered.GetValueOrDefault(opponent) is not { } shown) throw new Refusal("這位主公不在對手之列。");
        // Once only, or somebody who changes his defence all the time could never be challenged.
        bool mayBeOld = own.Recalled == opponent && shown.TrueForAll(seat => foe.OwnedHeroes.Any(hero => hero.Id == seat.Heroid));
        if (own.Ranks.TryGetValue(opponent, out int rank) && rank != Kept(player.World).RankOf(opponent))
            throw new Refusal(NewRank(player, foe)) { Correction = me => ShowAnew(me, opponent) };
        if (!mayBeOld && !shown.SequenceEqual(foe.LineUp(LineUpKind.Defence)))
            throw new Refusal("對手剛換了陣容，請重新查看。") { Correction = me => ShowAnew(me, opponent) };
        (own.Recalled, own.AtStake) = (0, Kept(player.World).RankOf(opponent));
        own.Fight = player.GrantFight(kind, opponent, detail: player.World.Time, lasts: s_longestFight);
        return player.Against(foe, shown);
    }

    string NewRank(Player player, IContender foe)
    {
        var ladder = Kept(player.World);
        int rank = ladder.RankOf(foe.Id);
        return $"{foe.Name}的名次剛變了，現在是第 {rank} 名" +
            (rank > ladder.RankOf(player.Id) ? "，排在你後面，打贏也升不了名次。" : "。");
    }

    void ShowAnew(Player player, uint opponent)
    {
        StandingOf(player).Recalled = opponent;
        SendList(player);
    }

    /// <summary>Takes the result of the fight that was granted, by the ranks as they stand now.</summary>
    protected void Settle(Call call, MsgId answer, bool win, ByteString record)
    {
        var player = call.Player;
        var foe = player.World.Known((uint)player.RedeemFight(kind).Subject);
        var (honour, copper) = Conclude(player, foe, win, FightRecords.Keep(player, foe, win, record), player.World.Time);
        call.Send(answer, param1: (uint)honour, param2: copper);
    }

    /// <summary>A fight whose right to a report has ended was left, by closing the game or for another fight.</summary>
    protected internal override void Refresh(Player player)
    {
        if (StandingOf(player).Fight is { } fight && player.Ticket()?.Id != fight.Id) End(player, fight);
    }

    /// <summary>
    /// Whoever looks for opponents has left his fight, which counts as lost. If it has only just been granted, its beginning was lost
    /// with his line, and it never was.
    /// </summary>
    void Leave(Player player)
    {
        if (StandingOf(player).Fight is not { } fight) return;
        player.CancelFight();
        End(player, fight);
    }

    void End(Player player, Ticket fight)
    {
        if (HasBegun(player, fight) && player.World.Contender((uint)fight.Subject) is { } foe) Forfeit(player, foe, fight);
        else StandingOf(player).Fight = null;
    }

    static bool HasBegun(Player player, Ticket fight) => player.World.Time - fight.Detail > SecondsToBegin;

    void Forfeit(Player player, IContender foe, Ticket fight)
    {
        Conclude(player, foe, win: false, FightRecords.Keep(player, foe, win: false, ByteString.Empty), fight.Detail);
        player.Tell($"你中途離開了與{foe.Name}的比試，以敗北計。");
        if (!player.IsOnline) StandingOf(player).WasBeaten = true;
    }

    (int Honour, int Copper) Conclude(Player player, IContender foe, bool win, long record, long time)
    {
        var (own, tables) = (StandingOf(player), player.World.Tables);
        int gained = win ? LadderOf(player.World).Beat(player.Id, foe.Id) : 0;
        bool wasLate = win && own.AtStake > 0 && LadderOf(player.World).RankOf(player.Id) > own.AtStake;
        if (wasLate) TellLate(player, foe, gained);
        own.Fight = null;
        if (gained > 0 || !wasLate) own.RestsUntil = time + (long)tables.Number(ArenaRules.CoolDown);
        own.Note(Entry(foe, LineUpKind.Defence, win, gained));
        if (foe is Player defender) StandingOf(defender).Note(Entry(player, LineUpKind.Pve, !win, -gained));

        var (honour, copper) = win ? ((int)tables.Number(ArenaRules.WinHonour), (int)tables.Number(ArenaRules.WinCopper)) : (0, 0);
        player.Give(ItemID.Honor, honour);
        player.Give(ItemID.Cash, copper);
        player.Did(DeedKind.ArenaFought);
        if (win) player.Did(DeedKind.ArenaWon);
        if (gained > 0) Climbed(player);
        if (gained > 0 && foe is Player beaten) Tell(beaten, player);
        return (honour, copper);

        Msg.RecordInfo Entry(IContender other, LineUpKind lineUp, bool won, int places) => new()
        {
            Id = record, Time = time, Win = won, Rank = places,
            Name = other.Name, FaceId = (uint)other.HeadId, FrameId = (uint)other.FrameId, Power = (uint)other.Power(lineUp),
        };
    }

    protected virtual void Climbed(Player player) { }

    /// <summary>Somebody else has beaten the opponent during the fight, and has the rank for which the player fought.</summary>
    void TellLate(Player player, IContender foe, int gained)
    {
        int rank = LadderOf(player.World).RankOf(gained > 0 ? player.Id : foe.Id);
        string outcome = gained > 0 ? "你得到的是這個名次。" : "你的名次不變。不必休息，現在就能再挑戰。";
        player.Tell($"{foe.Name}剛輸給別人，退到了第 {rank} 名，{outcome}");
    }

    /// <summary>His rank is the winner's now, whatever he is doing.</summary>
    void Tell(Player beaten, Player winner)
    {
        StandingOf(beaten).WasBeaten = true;
        if (!beaten.IsOnline) return;
        beaten.Tell($"{winner.Name}在{name}擊敗了你，你降到第 {LadderOf(beaten.World).RankOf(beaten.Id)} 名。");
        SendList(beaten);
    }

    [Kept("arena.awards")]
    sealed class Awards
    {
        public Dictionary<TicketKind, DateOnly> PaidFor { get; } = [];
    }
}
