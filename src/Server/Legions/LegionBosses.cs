using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Legions;

/// <summary>
/// Bosses whose health the members share. One fights at a time, unless he takes too long. An attempt counts when it is reported, so who
/// loses his line loses nothing.
/// </summary>
sealed class LegionBosses(JsonMgr tables) : Feature
{
    const int PayForTrying = 9254, StageBits = 32;

    protected internal override void Register(Requests requests)
    {
        requests.On(MsgId.CCMD_CORPS_COPY_REQ, List);
        requests.On(MsgId.CCMD_CORPS_COPYFIGHT_REQ, Begin);
        requests.On<Msg.corpsChapterMonsterHp>(MsgId.CCMD_CORPS_FIGHT_END_REQ, End);
        requests.On(MsgId.CCMD_CORPS_COPY_REFRESH, Reset);
    }

    protected internal override void NewDay(Player player, DateOnly last, DateOnly day)
    {
        player.Service().BossFights = 0;
        if (player.IsOnline && player.Legion() is { } legion) List(player, legion);
    }

    protected internal override void Complete(Player player, Msg.RoleMsg record) =>
        record.CorpsChapterRef = (uint)player.Service().BossFights;

    protected internal override void SignedOut(Player player) => Unlock(player);

    protected internal override void Refresh(Player player)
    {
        if (player.Service().Fighting is not 0 and var stage
            && (player.Legion() is not { } legion || Challenger(player.World, legion, stage) != player)) Unlock(player);
    }

    /// <summary>The player leaves his legion, and with it the fight for it.</summary>
    public static void CallOff(Player player)
    {
        if (player.Ticket()?.Kind == TicketKind.LegionBoss) player.CancelFight();
        Unlock(player);
    }

    public static Boss BossOf(World world, Legion legion, int stage) => legion.Bosses.GetValueOrDefault(stage)
        ?? (legion.Bosses[stage] = new() { Health = [.. world.Tables.BossMonsters(stage).Select(monster => monster.maxhp)] });

    /// <summary>Who keeps the others from this boss.</summary>
    public static Player? Challenger(World world, Legion legion, int stage) =>
        world.Fighting(TicketKind.LegionBoss, Subject(legion, stage));

    /// <summary>Takes from each monster what the member has done to it. True when that was the end of the last one.</summary>
    public static bool Wound(World world, Legion legion, Member member, int stage, long[] harm)
    {
        var (boss, damage) = (BossOf(world, legion, stage), harm.Sum());
        bool wasAlive = boss.IsAlive;
        boss.Health = [.. boss.Health.Zip(harm, (had, lost) => Math.Max(0, had - lost))];
        bool isEnd = wasAlive && !boss.IsAlive;
        if (damage > 0) boss.Damage[member.Id] = boss.Damage.GetValueOrDefault(member.Id) + damage;
        var (who, whom) = (world.NameOf(member), world.Tables.GetCopyLevelByID(stage)!.name);
        world.Log(legion, LegionLogKind.Boss, isEnd ? $"{who}擊敗了{whom}！" : $"{who}挑戰{whom}，造成{damage:N0}點傷害。");
        if (isEnd && world.Tables.BossStages().Contains(stage + 1)) legion.FurthestBoss = Math.Max(legion.FurthestBoss, stage + 1);
        Tell(world, legion, stage);
        return isEnd;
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

    static Msg.corpsChapterState Describe(Player reader, Legion legion, int stage)
    {
        var boss = BossOf(reader.World, legion, stage);
        return new()
        {
            LevelId = stage, IsOpen = boss.IsAlive, MonsterHp = { boss.Health.Select(uint.CreateSaturating) },
            State = Challenger(reader.World, legion, stage) is { } other && other != reader ? other.Id : 0,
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
        var boss = Reached(call, legion);
        Refusal.Unless(boss.IsAlive, "這名首領已經被擊敗了。");
        Refusal.Unless(player.Service().BossFights < tables.BossFightsADay(), ErrorConst.挑戰次數不足);
        Refusal.Unless((Challenger(call.World, legion, stage) ?? player) == player, ErrorConst.正在挑戰);
        player.GrantFight(TicketKind.LegionBoss, Subject(legion, stage));
        Unlock(player);
        (player.Service().Fighting, player.Service().Met) = (stage, boss.Health);
        Tell(call.World, legion, stage);
        call.Send(MsgId.SCMD_CORPS_COPYFIGHT_RES, subId: stage);
    }

    void End(Call call, Msg.corpsChapterMonsterHp report)
    {
        Refusal.Unless(call.Player.Legion() != null, "你已不在軍團之中，這一戰沒有記下。");
        var (player, world, (legion, me), stage) = (call.Player, call.World, call.AsMember(), report.ChapterId);
        player.RedeemFight(TicketKind.LegionBoss, Subject(legion, stage));
        var (boss, met) = (BossOf(world, legion, stage), player.Service().Met);
        Refusal.Unless(report.MonsterHp.Count == met.Length, "戰報有誤，請重新挑戰。");
        player.Service().Fighting = 0;
        player.Service().BossFights++;

        // Others may have wounded him meanwhile, or finished him: each is paid for what he has done himself.
        long[] harm = [.. met.Zip(report.MonsterHp, (had, has) => had - Math.Clamp(has, 0, had))];
        bool isLate = !boss.IsAlive && !boss.Damage.ContainsKey(me.Id);
        if (Wound(world, legion, me, stage, harm)) ShareSpoils(player, legion, stage, boss);
        else if (isLate && harm.Sum() > 0) MailSpoils(player, legion, stage, "你收兵時，他已經倒在同袍手裡", isVictor: false);
        float share = (float)harm.Sum() / tables.BossHealth(stage);
        int merit = Pay(ItemID.Contribution), copper = Pay(ItemID.Cash);
        world.Credit(legion, me, merit);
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
        foreach (var player in victor.World.PlayersOf(legion).Where(player => boss.Damage.ContainsKey(player.Id)))
            MailSpoils(player, legion, stage, $"{victor.Name}給了他最後一擊", isVictor: player == victor);
    }

    void MailSpoils(Player player, Legion legion, int stage, string how, bool isVictor)
    {
        var spoils = tables.GetStageLoot(stage)!.drops
            .Where(drop => isVictor || (ItemID)drop.item is not (ItemID.Cash or ItemID.Contribution))
            .Where(drop => player.World.Random.NextSingle() * 100 < drop.chance).Select(drop => (drop.item, (long)drop.num));
        string title = $"擊敗{tables.GetCopyLevelByID(stage)!.name}";
        player.Tell($"{title}的戰利品，已寄到郵件。");
        player.Mail(MailKind.Award, title, $"{how}。這是你分得的戰利品。", spoils, legion.Name);
    }

    void Reset(Call call)
    {
        var (legion, stage) = (call.AsCommander(), call.SubId);
        Refusal.Unless(!Reached(call, legion).IsAlive, "首領還沒倒下，不必重置。");
        Refusal.Unless(legion.Funds >= tables.BossResetPrice(stage), ErrorConst.重置失敗);
        Refusal.Unless(MayReset(call.World, legion, stage), LegionRules.NoResetsLeft);
        Revive(call.World, legion, legion.Find(call.Player.Id)!, stage);
    }

    Boss Reached(Call call, Legion legion)
    {
        Refusal.Unless(tables.BossStages().Contains(call.SubId) && call.SubId <= legion.FurthestBoss, "要先擊敗前一名首領。");
        return BossOf(call.World, legion, call.SubId);
    }
}
