using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Legions;

/// <summary>
/// Bosses whose health the members share. One fights at a time: the lock is his ticket while he is on the line. An attempt counts
/// when it is reported, so who loses his line loses nothing.
/// </summary>
sealed class LegionBosses(JsonMgr tables) : Feature
{
    const int PayForTrying = 9254, StageBits = 32;

    static readonly TimeSpan s_longestFight = TimeSpan.FromMinutes(10);

    protected internal override void Register(Requests requests)
    {
        requests.On(MsgId.CCMD_CORPS_COPY_REQ, List);
        requests.On(MsgId.CCMD_CORPS_COPYFIGHT_REQ, Begin);
        requests.On<Msg.corpsChapterMonsterHp>(MsgId.CCMD_CORPS_FIGHT_END_REQ, End);
        requests.On(MsgId.CCMD_CORPS_COPY_REFRESH, Reset);
    }

    protected internal override void NewDay(Player player, DateOnly last, DateOnly today)
    {
        player.Service().BossFights = 0;
        if (player.IsOnline && player.Legion() is { } legion) List(player, legion);
    }

    protected internal override void Complete(Player player, Msg.RoleMsg record) =>
        record.CorpsChapterRef = (uint)player.Service().BossFights;

    protected internal override void SignedOut(Player player) => Unlock(player);

    protected internal override void Refresh(Player player)
    {
        if (player.Service().Fighting != 0 && player.Ticket()?.Kind != TicketKind.LegionBoss) Unlock(player);
    }

    /// <summary>The player leaves his legion, and with it the fight for it.</summary>
    public static void CallOff(Player player)
    {
        if (player.Ticket()?.Kind == TicketKind.LegionBoss) player.CancelFight();
        Unlock(player);
    }

    public static Boss BossOf(World world, Legion legion, int stage) => legion.Bosses.GetValueOrDefault(stage)
        ?? (legion.Bosses[stage] = new() { Health = [.. world.Tables.BossMonsters(stage).Select(monster => monster.maxhp)] });

    /// <summary>Who has the ticket for this boss, on the line or not.</summary>
    public static Player? Challenger(World world, Legion legion, int stage) =>
        world.Fighting(TicketKind.LegionBoss, Subject(legion, stage));

    /// <summary>Health only falls, and never below nothing. Gives the damage.</summary>
    public static long Wound(World world, Legion legion, Member member, int stage, IEnumerable<long> left)
    {
        var boss = BossOf(world, legion, stage);
        long before = boss.Health.Sum();
        boss.Health = [.. boss.Health.Zip(left, (had, has) => Math.Clamp(has, 0, had))];
        long damage = before - boss.Health.Sum();
        if (damage > 0) boss.Damage[member.Id] = boss.Damage.GetValueOrDefault(member.Id) + damage;
        var (who, whom) = (world.NameOf(member), world.Tables.GetCopyLevelByID(stage)!.name);
        world.Log(legion, LegionLogKind.Boss, boss.IsAlive ? $"{who}挑戰{whom}，造成{damage:N0}點傷害。" : $"{who}擊敗了{whom}！");
        if (!boss.IsAlive && world.Tables.BossStages().Contains(stage + 1)) legion.FurthestBoss = Math.Max(legion.FurthestBoss, stage + 1);
        Tell(world, legion, stage);
        return damage;
    }

    public static bool MayReset(World world, Legion legion, int stage) =>
        legion.ResetsToday < world.Limits(legion).reset && legion.Funds >= world.Tables.BossResetPrice(stage);

    public static void Revive(World world, Legion legion, Member officer, int stage)
    {
        legion.ResetsToday++;
        legion.Funds -= world.Tables.BossResetPrice(stage);
        legion.Bosses.Remove(stage);
        world.Log(legion, LegionLogKind.Boss, $"{world.NameOf(officer)}重置了{world.Tables.GetCopyLevelByID(stage)!.name}。");
        world.TellBase(legion);
        Tell(world, legion, stage);
    }

    static long Subject(Legion legion, int stage) => (long)legion.Id << StageBits | (uint)stage;

    static void Unlock(Player player)
    {
        int stage = player.Service().Fighting;
        player.Service().Fighting = 0;
        if (stage != 0 && player.Legion() is { } legion) Tell(player.World, legion, stage);
    }

    static void Tell(World world, Legion legion, int stage)
    {
        foreach (var player in world.Present(legion))
            player.Send(MsgId.SCMD_CORPS_CHAPTER_STATE, Describe(player, legion, stage), 0, (uint)legion.FurthestBoss, legion.ResetsToday);
    }

    /// <summary>Nobody is locked out by a fight of his own that he never finished.</summary>
    static Msg.corpsChapterState Describe(Player reader, Legion legion, int stage)
    {
        var boss = BossOf(reader.World, legion, stage);
        return new()
        {
            LevelId = stage, IsOpen = boss.IsAlive, MonsterHp = { boss.Health.Select(uint.CreateSaturating) },
            State = Challenger(reader.World, legion, stage) is { IsOnline: true } other && other != reader ? other.Id : 0,
            HurtList = { boss.Damage.Select(hit => new Msg.corpsChapterHurt { Uid = hit.Key, Hurt = uint.CreateSaturating(hit.Value) }) },
        };
    }

    void List(Call call) => List(call.Player, call.AsMember().Legion);

    void List(Player player, Legion legion) => player.Send(MsgId.SCMD_CORPS_COPY_RES, new Msg.corpsChapter
    {
        Refresh = (uint)legion.ResetsToday, IsOpenIndex = (uint)legion.FurthestBoss,
        ChapterList = { tables.BossStages().Select(stage => Describe(player, legion, stage)) },
    });

    void Begin(Call call)
    {
        var (player, legion, stage) = (call.Player, call.AsMember().Legion, call.SubId);
        Refusal.Unless(Reached(call, legion).IsAlive, "這名首領已經被擊敗了。");
        Refusal.Unless(player.Service().BossFights < tables.BossFightsADay(), ErrorConst.挑戰次數不足);
        var other = Challenger(call.World, legion, stage);
        Refusal.Unless(other is not { IsOnline: true } || other == player, ErrorConst.正在挑戰);
        other?.CancelFight();
        player.GrantFight(TicketKind.LegionBoss, Subject(legion, stage), lasts: s_longestFight);
        Unlock(player);
        player.Service().Fighting = stage;
        Tell(call.World, legion, stage);
        call.Send(MsgId.SCMD_CORPS_COPYFIGHT_RES, subId: stage);
    }

    void End(Call call, Msg.corpsChapterMonsterHp report)
    {
        Refusal.Unless(call.Player.Legion() != null, "你已不在軍團之中，這一戰沒有記下。");
        var (player, world, (legion, me), stage) = (call.Player, call.World, call.AsMember(), report.ChapterId);
        player.RedeemFight(TicketKind.LegionBoss, Subject(legion, stage));
        var boss = BossOf(world, legion, stage);
        Refusal.Unless(report.MonsterHp.Count == boss.Health.Length, "戰報有誤，請重新挑戰。");
        player.Service().Fighting = 0;
        player.Service().BossFights++;

        float share = (float)Wound(world, legion, me, stage, report.MonsterHp) / tables.BossHealth(stage);
        int merit = Pay(ItemID.Contribution), copper = Pay(ItemID.Cash);
        world.Credit(legion, me, merit);
        if (!boss.IsAlive) ShareSpoils(player, legion, stage, boss);
        player.Did(DeedKind.LegionBossFought, stage);
        player.SendRecord();
        call.Send(MsgId.SCMD_CORPS_FIGHT_END_RES, subId: merit, param1: (uint)copper);

        int Pay(ItemID money)
        {
            int whole = tables.GetStageLoot(stage)!.drops.Where(drop => drop.item == (int)money).Sum(drop => drop.num);
            int paid = (int)(whole * float.Lerp(tables.Number(PayForTrying), 1, share));
            player.Give(money, paid);
            return paid;
        }
    }

    /// <summary>All who wounded him get his goods; his purse goes to the last blow.</summary>
    void ShareSpoils(Player victor, Legion legion, int stage, Boss boss)
    {
        var (world, name) = (victor.World, tables.GetCopyLevelByID(stage)!.name);
        foreach (var player in world.PlayersOf(legion).Where(player => boss.Damage.ContainsKey(player.Id)))
        {
            var spoils = tables.GetStageLoot(stage)!.drops
                .Where(drop => player == victor || (ItemID)drop.item is not (ItemID.Cash or ItemID.Contribution))
                .Where(drop => world.Random.NextSingle() * 100 < drop.chance).Select(drop => (drop.item, (long)drop.num));
            player.Mail(MailKind.Award, $"擊敗{name}", $"{victor.Name}給了{name}最後一擊。這是你分得的戰利品。", spoils, legion.Name);
        }
    }

    void Reset(Call call)
    {
        var (legion, stage) = (call.AsCommander(), call.SubId);
        Refusal.Unless(!Reached(call, legion).IsAlive, "首領還沒倒下，不必重置。");
        Refusal.Unless(legion.Funds >= tables.BossResetPrice(stage), ErrorConst.重置失敗);
        Refusal.Unless(MayReset(call.World, legion, stage), "軍團今日的重置次數已用完，明天再來。");
        Revive(call.World, legion, legion.Find(call.Player.Id)!, stage);
    }

    Boss Reached(Call call, Legion legion)
    {
        Refusal.Unless(tables.BossStages().Contains(call.SubId) && call.SubId <= legion.FurthestBoss, "要先擊敗前一名首領。");
        return BossOf(call.World, legion, call.SubId);
    }
}
