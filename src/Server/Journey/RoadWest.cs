using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Formations;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Server.Journey;

/// <summary>Fifteen opponents in a row, with a chest after each. Wounds carry from fight to fight, on both sides.</summary>
sealed class RoadWest(JsonMgr tables) : Feature
{
    const int HardRewards = 9121;

    protected internal override void Register(Requests requests) =>
        requests.From(GameFunction.Journey).On<Msg.ResidueList>(MsgId.CCMD_JOURNEY, Step);

    protected internal override void NewDay(Player player, DateOnly last, DateOnly day) => player.Role.BeheadCount = 0;

    protected internal override void AfterRecord(Player player)
    {
        if (player.Part<JourneyRun>().Progress == 0)
        {
            if (!player.HasOpen(GameFunction.Journey)) return;
            SetOut(player, isHard: false);
        }
        Sync(player);
    }

    /// <summary>The first journey is free, and lies ready as soon as the road opens.</summary>
    protected internal override void OnDeed(Player player, Deed deed)
    {
        if (deed.Kind == DeedKind.LevelReached && player.Part<JourneyRun>().Progress == 0) AfterRecord(player);
    }

    void Step(Call call, Msg.ResidueList report)
    {
        var run = call.Player.Part<JourneyRun>();
        switch ((JourneyStep)call.SubId)
        {
            case JourneyStep.Restart: Restart(call, run); break;
            case JourneyStep.Encourage: Encourage(call, run); break;
            case JourneyStep.Fight: Fight(call, run); break;
            case JourneyStep.Report: Report(call, run, report); break;
            case JourneyStep.Chest: OpenChest(call, run); break;
            case JourneyStep.Revive: Revive(call, run); break;
            default: throw new Refusal("遠征沒有這道軍令。");
        }
    }

    void Restart(Call call, JourneyRun run)
    {
        var player = call.Player;
        Refusal.Unless(call.Param2 is JourneyRules.Normal or JourneyRules.Hard, "沒有這條路線。");
        Refusal.Unless(!run.AwaitsChest, JourneyRules.ChestWaits);
        Refusal.Unless(player.Role.BeheadCount++ < tables.JourneysADay(player.VipLevel), JourneyRules.NoMoreToday);
        if (player.Ticket()?.Kind == TicketKind.Journey) player.CancelFight();
        if (run.Own.Remains.Count > 0 && run.FirstLineUp.Count > 0) CallBack(player, run);
        SetOut(player, call.Param2 == JourneyRules.Hard);
        player.SendRecord();
        Sync(player);
    }

    /// <summary>Whom wounds have kept away takes his place again, unless those who stand there now are the stronger ones.</summary>
    static void CallBack(Player player, JourneyRun run)
    {
        var (lineUp, lieutenants) = (player.LineUps().March, player.Heroes().Deputies.March);
        Msg.StubNode[] heroes = [.. lineUp];
        LieutenantData[] served = [.. lieutenants];
        int power = player.Power(LineUpKind.March);
        Place(run.FirstLineUp, run.FirstLieutenants);
        if (player.Power(LineUpKind.March) <= power) Place(heroes, served);
        player.Send(MsgId.SCMD_ROLE_FORMATION, player.LineUps());
        player.Send(MsgId.SCMD_STUB_EXT_SYNC, player.Heroes().Deputies);

        void Place(IEnumerable<Msg.StubNode> heroes, IEnumerable<LieutenantData> served)
        {
            lineUp.Clear();
            lineUp.Add(heroes);
            lieutenants.Clear();
            lieutenants.Add(served);
        }
    }

    /// <summary>Each stage wants a share of the power of the player's best team, and takes the nearest who has no stage yet.</summary>
    void SetOut(Player player, bool isHard)
    {
        var run = player.Part<JourneyRun>();
        (run.Progress, run.IsHard, run.Encouragements, run.Own, run.Foes) = (1, isHard, 0, new(), new());
        long power = player.OwnedHeroes.Select(hero => (long)hero.Fighting).OrderDescending().Take(FormationRules.MostHeroes).Sum();
        var free = player.World.Contenders.Where(other => other != player && other.OwnedHeroes.Any())
            .ToDictionary(other => other, other => other.Power(LineUpKind.Defence));
        var chosen = new List<IContender>();
        foreach (var stage in tables.GetJourneyArray())
        {
            chosen.Add(free.MinBy(other => Math.Abs(other.Value - power * stage.fightpower)).Key);
            free.Remove(chosen[^1]);
        }
        player.Part<Guards>().ByStage = [.. chosen.OrderBy(other => other.Power(LineUpKind.Defence))
            .Zip(tables.GetJourneyArray(), (other, stage) => Guard.Of(other, power * stage.fightpower))];
    }

    void Encourage(Call call, JourneyRun run)
    {
        Refusal.Unless(run.Progress < JourneyRules.Finished - 1, JourneyRules.NobodyLeft);
        Refusal.Unless(run.Encouragements < JourneyRules.MostEncouragements, JourneyRules.FullyEncouraged);
        call.Player.Take(ItemID.Gold, tables.EncouragementPrice(run.Encouragements++));
        call.Send(MsgId.SCMD_ENCOURAGERES, param1: (uint)run.Encouragements);
    }

    void Fight(Call call, JourneyRun run)
    {
        var player = call.Player;
        Refusal.Unless(run.AwaitsFight, "眼前沒有守將擋路。");
        var guard = player.Part<Guards>().ByStage[run.Stage - 1];
        Refusal.Unless(guard.Card.Uid == (uint)call.Param2, "這一關的守將已經換人了。");
        Refusal.Unless(player.LineUps().March.Count > 0, ErrorConst.請先布置陣容);
        var own = run.Own.Field(player.Fighters(LineUpKind.March).Select(unit => Encouraged(unit, run.Encouragements)));
        Refusal.Unless(own.Count > 0, "上陣的武將都已陣亡，請重新布陣。");
        if (run.Own.Remains.Count == 0)
            (run.FirstLineUp, run.FirstLieutenants) = ([.. player.LineUps().March], [.. player.Heroes().Deputies.March]);
        player.GrantFight(TicketKind.Journey, run.Progress);
        var sides = new Msg.ArenaFightList { OwnFighters = { own }, Fighters = { run.Foes.Field(guard.Fighters) } };
        call.Send(MsgId.SCMD_JOURNEYBATTLE_START, sides);
    }

    Msg.FightUnit Encouraged(Msg.FightUnit plain, int times)
    {
        var unit = plain.Clone();
        float Raised(Attr attr, float value) => tables.Encouragement().attrerty.Where(bonus => bonus.attr == (int)attr)
            .Aggregate(value, (sum, bonus) => sum + times * (bonus.num + value * bonus.per / 100));
        (unit.Atk, unit.MAtk) = (Raised(Attr.Atk, unit.Atk), Raised(Attr.Matk, unit.MAtk));
        (unit.Def, unit.MDef) = (Raised(Attr.Def, unit.Def), Raised(Attr.MDef, unit.MDef));
        unit.MaxHp = (long)Raised(Attr.MaxHp, (float)unit.MaxHp);
        return unit;
    }

    /// <summary>A stage is won when nobody is left to hold it.</summary>
    static void Report(Call call, JourneyRun run, Msg.ResidueList report)
    {
        call.Player.RedeemFight(TicketKind.Journey, run.Progress);
        run.Own.Carry(report.HeroRemain);
        run.Foes.Carry(report.MonsterRemain);
        bool won = run.Foes.IsBeaten;
        if (won)
        {
            (run.Progress, run.Foes) = (run.Progress + 1, new());
            call.Player.Did(DeedKind.JourneyFightWon, run.Stage);
            if (run.Stage == JourneyRules.Stages) call.Player.Did(DeedKind.JourneyFinished);
        }
        call.Send(MsgId.SCMD_JOURNEYBATTLE_END, run.Info(), won ? 1 : 0);
    }

    void OpenChest(Call call, JourneyRun run)
    {
        Refusal.Unless(run.AwaitsChest, "眼前沒有寶箱可領。");
        var (awards, factor) = (tables.GetJourneyByID(run.Stage)!.award, run.IsHard ? tables.Number(HardRewards) : 1);
        call.Send(MsgId.SCMD_JOURNEY_REWARD, param1: (uint)++run.Progress);
        call.Player.Reward(awards.Select(award => (award.drop, (int)(award.num * factor))));
    }

    void Revive(Call call, JourneyRun run)
    {
        Refusal.Unless(run.Progress < JourneyRules.Finished - 1, JourneyRules.NobodyLeft);
        Refusal.Unless(run.Own.HasFallen(call.Param2), "這名武將沒有陣亡。");
        call.Player.Take(ItemID.Gold, (long)tables.Number(JourneyRules.RevivalPrice));
        var left = run.Own.Remains[call.Param2];
        (left.Hp, left.IsDied) = (left.MaxHp, JourneyRules.Revived);
        Sync(call.Player, MsgId.SCMD_JOURNEY_RELIVE);
    }

    static void Sync(Player player, MsgId id = MsgId.SCMD_JOURNEY_SYNC)
    {
        var info = player.Part<JourneyRun>().Info();
        info.Objs.Add(player.Part<Guards>().ByStage.Select(guard => guard.Card));
        player.Send(id, info);
    }
}
