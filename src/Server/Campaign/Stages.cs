using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Formations;
using Qingshi.Tables;

namespace Qingshi.Server.Campaign;

/// <summary>Fights and sweeps of stages, their attempts and the chapters' chests. Only a victory costs stamina and an attempt.</summary>
public sealed class Stages : Feature
{
    const int MostTreasures = 9;

    protected internal override void Register(Requests requests)
    {
        var campaign = requests.From(GameFunction.Campaign);
        campaign.On(MsgId.CCMD_BATTLE_BEGIN, Begin);
        campaign.On<Msg.PVEFightId>(MsgId.CCMD_BATTLE_END, End);
        campaign.On<sweepItem>(MsgId.CCMD_BATTLE_SWEEP, Sweep);
        campaign.On(MsgId.CCMD_BATTLE_TAKE_AWARD, TakeChest);
        campaign.On(MsgId.CCMD_BUY_BATTLETIME, BuyAttempt);
    }

    protected internal override void AfterRecord(Player player) => SendChapters(player);

    protected internal override void NewDay(Player player, DateOnly last, DateOnly day)
    {
        player.Campaign().Fought.Clear();
        player.Campaign().Bought.Clear();
        SendChapters(player);
    }

    /// <summary>For developers: a chapter and those before it count as won with all stars. Nothing is paid.</summary>
    public static void WinUpTo(Player player, int chapterId)
    {
        var tables = player.World.Tables;
        var last = tables.GetBattleByID(chapterId) ?? throw new Refusal("沒有這一章。");
        foreach (int id in tables.GetTypeBattle(last.type).Where(chapter => chapter.ID <= chapterId).SelectMany(chapter => chapter.section))
            Record(player, Stage.Find(tables, id), CampaignRules.MostStars);
        SendChapters(player);
    }

    static void SendChapters(Player player) => player.Send(MsgId.ECMD_BATTLE_ECTYPE, player.Campaign().Describe(player.World.Tables));

    static void Begin(Call call)
    {
        var (player, stage) = (call.Player, Enterable(call));
        Refusal.Unless(player.LineUps().Pve.Count > 0, ErrorConst.請先布置陣容);
        var ticket = player.GrantFight(TicketKind.Stage, stage.Id);
        int treasures = Math.Min(MostTreasures, Spoils.Of(player, stage, LuckOf(player, ticket)).Items.Count);
        call.Send(MsgId.SCMD_RESP_BATTLE_BEGIN, new Msg.PVEFightId { Id = ticket.Id }, stage.Id, param2: treasures);
    }

    /// <summary>Parameter 2 holds the stars, none for a defeat.</summary>
    static void End(Call call, Msg.PVEFightId fight)
    {
        var (player, stars) = (call.Player, call.Param2);
        Refusal.Unless(stars is >= 0 and <= CampaignRules.MostStars, "戰果有誤，請重新挑戰。");
        var ticket = player.RedeemFight(TicketKind.Stage, call.SubId, fight.Id);
        var spoils = new Msg.PVEFightResponse();
        if (stars > 0)
        {
            spoils = Win(player, Stage.Find(call.World.Tables, call.SubId), stars, LuckOf(player, ticket));
            Spoils.Teach(player, player.LineUps().Pve.Select(seat => seat.Heroid), spoils.HeroExp);
        }
        call.Send(MsgId.SCMD_RESP_BATTLE_END, spoils, call.SubId, param2: stars);
    }

    /// <summary>Goes on while stamina and attempts last, up to what was asked for.</summary>
    static void Sweep(Call call, sweepItem wish)
    {
        var (player, stage, type) = (call.Player, Enterable(call), (SweepType)wish.Type);
        Refusal.Unless(Enum.IsDefined(type), "沒有這種掃蕩。");
        Refusal.Unless(player.Campaign().Stars.GetValueOrDefault(stage.Id) == CampaignRules.MostStars, ErrorConst.三星才能掃蕩);
        Refusal.Unless(player.HasOpen(GameFunction.Sweeps), ErrorConst.掃蕩尚未開啟);
        if (type == SweepType.Many)
        {
            float level = call.World.Tables.Number(CampaignRules.ManySweepsLevel);
            Refusal.Unless(player.Level >= level, call.World.Tables.OpensAt(level, CampaignRules.ManySweeps));
            Refusal.Unless(player.VipLevel > 0, ErrorConst.VIP才能連續掃蕩);
        }

        var (sweeps, found) = (new Msg.sweep_list(), 0L);
        int most = type == SweepType.Once ? 1 : Math.Min(CampaignRules.MostSweeps, player.Campaign().AttemptsLeft(stage));
        long wanted = type == SweepType.ForItem ? wish.Count : long.MaxValue;
        do
        {
            sweeps.Objs.Add(Win(player, stage, CampaignRules.MostStars, call.World.Random));
            found += sweeps.Objs[^1].Items.Where(item => item.ItemID == wish.ItemId).Sum(item => (long)item.ItemNum);
        } while (sweeps.Objs.Count < most && player.Count(ItemID.Power) >= stage.Row.power && found < wanted);
        call.Send(MsgId.SCMD_BATTLE_SWEEP, sweeps, stage.Id);
    }

    static void TakeChest(Call call)
    {
        var (player, tables, chest) = (call.Player, call.World.Tables, call.Param2);
        var chapter = tables.GetBattleByID(call.SubId);
        if (chapter == null || chest is < 1 or > CampaignRules.Chests) throw new Refusal("沒有這個寶箱。");
        var (stars, awards) = chapter.Chest(chest);
        Refusal.Unless(player.Campaign().StarsOf(tables, chapter) >= stars, $"這個寶箱要 {stars} 顆星才能開。");
        Refusal.Unless(player.Campaign().Chests.Add((chapter.ID, chest)), "這個寶箱已經領過了。");
        foreach (var award in awards) player.Give(award.item, award.num);
        var items = awards.Select(award => new Item { ItemID = award.item, ItemNum = award.num });
        call.Send(MsgId.SCMD_BATTLE_TAKE_AWARD, new ItemCollect { Items = { items } }, chapter.ID, param2: chest);
    }

    /// <summary>The answer tells the attempts that are left now, and in parameter 2 the stage.</summary>
    static void BuyAttempt(Call call)
    {
        var (player, stage, progress) = (call.Player, Stage.Find(call.World.Tables, call.SubId), call.Player.Campaign());
        Refusal.Unless(progress.AttemptsLeft(stage) == 0 && IsRepeatable(stage), "這一關不必購買次數。");
        Refusal.Unless(player.VipLevel > 0, ErrorConst.VIP才能購買次數);
        int bought = progress.Bought.GetValueOrDefault(stage.Counter);
        int price = call.World.Tables.GetVipById(player.VipLevel)?.AttemptPrice(bought) ?? throw new Refusal(ErrorConst.購買次數已用完);
        player.Take(ItemID.Gold, price);
        progress.Bought[stage.Counter] = bought + 1;
        call.Send(MsgId.SCMD_BUY_BATTLETIME, subId: progress.AttemptsLeft(stage), param2: stage.Id);
    }

    /// <summary>The stage of the request, if the player may fight it now.</summary>
    static Stage Enterable(Call call)
    {
        var (player, stage, progress) = (call.Player, Stage.Find(call.World.Tables, call.SubId), call.Player.Campaign());
        if (stage.Chapter.type == ChapterType.Weekday)
        {
            player.Require(GameFunction.WeekdayStages);
            Refusal.Unless(stage.Chapter.IsOpenOn(call.World.Now.DayOfWeek), ErrorConst.今天沒有開啟);
            Refusal.Unless(call.World.Now.Hour >= CampaignRules.OpeningHour, ErrorConst.五點之後再來);
        }
        Refusal.Unless(progress.HasReached(call.World.Tables, stage), "請先打下前一關。");
        Refusal.Unless(player.Level >= stage.Row.level, call.World.Tables.StageOpensAt(stage.Row.level));
        Refusal.Unless(IsRepeatable(stage) || !progress.HasWon(stage.Id), CampaignRules.OnlyOnce);
        Refusal.Unless(progress.AttemptsLeft(stage) > 0, ErrorConst.今日挑戰次數已用完);
        Refusal.Unless(player.Count(ItemID.Power) >= stage.Row.power, ErrorConst.體力不足);
        return stage;
    }

    static bool IsRepeatable(Stage stage) => stage.Row.IsLarge() || stage.Chapter.SharesAttempts();

    // Sweeps between the grant and the report may have used up what the fight needs.
    static Msg.PVEFightResponse Win(Player player, Stage stage, int stars, Random luck)
    {
        var progress = player.Campaign();
        Refusal.Unless(progress.AttemptsLeft(stage) > 0, ErrorConst.今日挑戰次數已用完);
        player.Take(ItemID.Power, stage.Row.power);
        progress.Fought[stage.Counter] = progress.Fought.GetValueOrDefault(stage.Counter) + 1;
        var spoils = Spoils.Of(player, stage, luck);
        Spoils.Pay(player, spoils);
        Record(player, stage, stars);
        return spoils;
    }

    static void Record(Player player, Stage stage, int stars)
    {
        var best = player.Campaign().Stars;
        best[stage.Id] = Math.Max(stars, best.GetValueOrDefault(stage.Id));
        player.Did(stage.Chapter.type switch
        {
            ChapterType.Elite => DeedKind.EliteStageWon,
            ChapterType.Weekday => DeedKind.WeekdayStageWon,
            _ => DeedKind.StageWon,
        }, stage.Id);
    }

    /// <summary>The same draws at the grant, which tells how many boxes fall, and at the report.</summary>
    static Random LuckOf(Player player, Ticket ticket) => player.World.RandomFor("stage", player.Id, ticket.Id);
}
