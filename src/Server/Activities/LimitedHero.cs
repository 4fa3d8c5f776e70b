using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Server.Activities;

/// <summary>High draws with better odds for the week's hero. Each earns points, and at the week's end the ranks are paid by mail.</summary>
sealed class LimitedHero(JsonMgr tables) : Feature
{
    const int OwnShare = 2701, OthersShare = 2702, Points = 2703, KeenestRival = 2704;
    const int Week = 7, Listed = 20;
    const string FreeDraw = "limited-hero.draw";

    /// <summary>How fast the rivals' draws fall off from one place to the next.</summary>
    const float Falling = .6f;

    protected internal override void Register(Requests requests)
    {
        requests.On(MsgId.CCMD_LIMITHERO_SCORE, Show);
        requests.On(MsgId.CCMD_LIMITHERO_BUY, Draw);
    }

    protected internal override void AfterRecord(Player player) => SendWindows(player);

    protected internal override void NewDay(Player player, DateOnly last, DateOnly day)
    {
        if (player.IsOnline && last != default) SendRanking(player);
    }

    protected internal override void Tick(World world) => Current(world);

    /// <summary>
    /// The board of the window that runs; the one before it is paid first. One that a wrong clock has ended goes on when the clock is right
    /// again, but no day pays twice.
    /// </summary>
    Board Current(World world)
    {
        var (board, window) = (world.Part<Board>(), ActivityRules.LimitHeroWindow(world.Date));
        if (board.Window == window) return board;
        if (board.Scores.Count > 0 && board.PaidOn < world.Day)
        {
            board.PaidOn = world.Day;
            Pay(world, board.Window, Ranking(world, board.Window, board.Scores));
        }
        (board.Scores, board.Window) = (board.Windows.Turn(board.Window, board.Scores, window), window);
        foreach (var player in world.Online) SendWindows(player);
        return board;
    }

    void Pay(World world, int window, List<LimitLotteryScoreObj> ranking)
    {
        foreach (var row in ranking)
            if (tables.GetLimitHeroArray().FirstOrDefault(bracket => bracket.rank1 < 0 || row.Rank <= bracket.rank2) is { } bracket)
                world.Find(row.Uid)?.MailGifts("限時名將", $"本期結算，主公以{row.Score}點積分名列第{row.Rank}。", tables.RewardsOf(bracket, window));
    }

    void Show(Call call) => SendRanking(call.Player);

    void Draw(Call call)
    {
        var player = call.Player;
        if (RecruitDraw.Of(call.SubId) is not { IsHigh: true } draw) throw new Refusal("沒有這種招賢。");
        if (!draw.MayBeFree || !player.FirstToday(FreeDraw))
        {
            if (call.Param1 == RecruitDraw.OnlyFree) throw new Refusal(RecruitDraw.NotFree) { Correction = SendRanking };
            player.Take(ItemID.Gold, (long)tables.Number(draw.Count == 1 ? ActivityRules.LimitOnePrice : ActivityRules.LimitTenPrice));
        }
        var board = Current(call.World);
        board.Scores[player.Id] = board.Scores.GetValueOrDefault(player.Id) + draw.Count * (int)tables.Number(Points);
        var results = Enumerable.Range(0, draw.Count).Select(_ => DrawOne(player, tables.Featured(board.Window))).ToList();
        call.Send(MsgId.SCMD_LIMITHERO_BUY, Recruiting.Deliver(player, draw, results));
        SendRanking(player);
    }

    /// <summary>As at the tavern, but a featured hero may take the place of who was drawn, whole or in pieces.</summary>
    (int Item, long Count) DrawOne(Player player, int[] featured)
    {
        var (random, isSure) = (player.World.Random, ++player.Part<Luck>().Draws % RecruitDraw.SureEvery == 0);
        var (item, count) = Recruiting.Draw(player, isSure ? RecruitPool.Sure : RecruitPool.High);
        float luck = 100 * random.NextSingle() - tables.Number(OwnShare);
        if (!Recruiting.IsHero(player, item) || luck >= tables.Number(OthersShare)) return (item, count);
        int hero = luck < 0 || featured.Length == 1 ? featured[0] : featured[random.Next(1, featured.Length)];
        return (tables.IsPieces(item) ? hero : hero + HeroRules.AsItem, count);
    }

    /// <summary>Some rivals draw too, more as the week goes on; the same ones whenever the window is asked about.</summary>
    List<LimitLotteryScoreObj> Ranking(World world, int window, IEnumerable<KeyValuePair<uint, int>> scores)
    {
        var random = world.RandomFor("limited hero", window);
        float passed = window == ActivityRules.LimitHeroWindow(world.Date) ? (world.Date.DayNumber % Week + 1) / (float)Week : 1;
        float mostDraws = passed * tables.Number(KeenestRival);
        var rivals = world.Rivals.OrderBy(_ => random.Next()).Take(Listed)
            .Select((rival, place) => KeyValuePair.Create(rival.Id, (int)(mostDraws / (1 + Falling * place)) * (int)tables.Number(Points)));
        return [.. scores.ToArray().Concat(rivals).Where(row => row.Value > 0).OrderByDescending(row => row.Value)
            .Select((row, place) => new LimitLotteryScoreObj
            {
                Uid = row.Key, Score = (uint)row.Value, Rank = (uint)place + 1, Name = world.Contender(row.Key)?.Name ?? "",
            })];
    }

    /// <summary>The player's own entry comes last.</summary>
    void SendRanking(Player player)
    {
        var board = Current(player.World);
        var ranking = Ranking(player.World, board.Window, board.Scores);
        var own = ranking.Find(row => row.Uid == player.Id)?.Clone() ?? new() { Uid = player.Id, Name = player.Name };
        own.Freetimes = player.HasDoneToday(FreeDraw) ? 0 : 1;
        player.Send(MsgId.SCMD_LIMITHERO_SCORE, new LimitLotteryScoreList { List = { ranking.Take(Listed), own } });
    }

    static void SendWindows(Player player)
    {
        var monday = DateOnly.FromDayNumber(Week * ActivityRules.LimitHeroWindow(player.World.Date)).ToDateTime(default);
        var window = new Msg.limitLotteryOpenTimeObj
        {
            StartTm = player.World.TimeAt(monday), EndTm = player.World.TimeAt(monday.AddDays(Week)),
        };
        player.Send(MsgId.SCMD_LIMITHERO_OPEN, new Msg.limitLotteryOpenTimeList { List = { window } });
    }

    [Kept("activities.limited-hero", Version = 2)]
    sealed class Luck
    {
        public int Draws { get; set; }
    }

    [Kept("activities.limited-hero-board")]
    sealed class Board
    {
        public int Window { get; set; }
        public Dictionary<uint, int> Scores { get; set; } = [];
        public Pages<Dictionary<uint, int>> Windows { get; } = new();

        /// <summary>The game's day of the last payment.</summary>
        public DateOnly PaidOn { get; set; }
    }
}
