using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Campaign;

// The way into a stage: asked for, granted, held for its dialogue, entered. And sweeps.
partial class BattleMgr
{
    const int AskToSweep = 59;

    sealed record Grant(Section Stage, long FightId, int Treasure);

    /// <summary>The fight that begins when its dialogue has been read.</summary>
    Grant? _held;

    /// <summary>Dialogues that the player has read. Who has lost and tries again isn't told them once more.</summary>
    readonly HashSet<int> _told = [];

    public void BeginCombat(int stage)
    {
        if (Role.Instance.GetStubData(StubType.PVE).Count == 0) CanvasView.Instance.AddNotice(ErrorConst.請先布置陣容);
        else if (!Shortage.LeadOn(new Price(ItemID.Power, GetSection(stage)?.Row.power ?? 0))) StartFight(stage);
    }

    public static void StartFight(int stage) => Client.GetSiongleton().Send(MsgId.CCMD_BATTLE_BEGIN, stage, openWait: true);

    public void OnStartFight(int stageId, long fightId, int treasure)
    {
        if (GetSection(stageId) is not { } stage) return;
        var grant = new Grant(stage, fightId, treasure);
        ZEventSystem.Register(EventConst.CLOSEDIALOGUE, this, nameof(CloseDialogue));
        if (stage.Row.dialogue == 0 || stage.Completed || _told.Contains(stage.Row.dialogue))
        {
            Enter(grant);
            return;
        }
        _held = grant;
        UIFace.GetSingleton().Close(UIID.Customs);
        UIFace.GetSingleton().Open(UIID.Dialog, stage.Row.dialogue);
    }

    public void CloseDialogue(int dialogue)
    {
        _told.Add(dialogue);
        if (_held is not { } grant || grant.Stage.Row.dialogue != dialogue) return;
        _held = null;
        Enter(grant);
    }

    /// <summary>Shows a stage that the player has reached on its map, and its panel. Null for any other.</summary>
    public IUICtrl? OpenLevel(int stage)
    {
        if (!IsReached(stage) || getTpe(stage) is not (ChapterType.Normal or ChapterType.Elite)) return null;
        var map = BattleCtrl.Open(getChapter(stage));
        if (map != null) OpenCustoms(stage);
        return map;
    }

    /// <summary>Opens a stage's panel if the player's level allows it.</summary>
    public void OpenCustoms(int stage)
    {
        if (GetSection(stage)?.Row is not { } row) return;
        if (Role.Instance.Level < row.level) CanvasView.Instance.AddNotice(Tables.StageOpensAt(row.level), 0);
        else CustomsPassCtrl.Open(stage);
    }

    /// <summary>How often the player has to win a large stage again for his next level; null when there is none.</summary>
    public int? VictoriesToLevel
    {
        get
        {
            var me = Role.Instance;
            int gain = CopysContainer.Values.SelectMany(chapter => chapter.SectionList)
                .Where(stage => stage.Completed && stage.Row.IsLarge() && AttemptsLeft(stage.Id) > 0)
                .Max(stage => Tables.GetStageLoot(stage.Id)?.roleexp) ?? 0;
            return gain > 0 && me.NeedRole > 0 ? (me.NeedRole - me.Exp + gain - 1) / gain : null;
        }
    }

    /// <summary>As many as the day's attempts and the stamina allow.</summary>
    public int SweepsAtOnce(Section stage)
    {
        int most = Math.Min(CampaignRules.MostSweeps, AttemptsLeft(stage.Id));
        return stage.Row.power > 0 ? Math.Min(most, Role.Instance.Power / stage.Row.power) : most;
    }

    /// <summary>Makes a button offer sweeps of a stage: it says why there are none, or leads to stamina.</summary>
    public void OfferSweep(Button button, Section stage, SweepType type) =>
        button.Offer(WhyNoSweep(stage, type), new Price(ItemID.Power, stage.Row.power));

    /// <summary>Whatever the stamina is; null when nothing speaks against it.</summary>
    string? WhyNoSweep(Section stage, SweepType type)
    {
        var me = Role.Instance;
        bool isMany = type == SweepType.Many;
        float manyFrom = Tables.Number(CampaignRules.ManySweepsLevel);
        return isMany && me.Level < manyFrom ? Tables.OpensAt(manyFrom, CampaignRules.ManySweeps)
            : !me.HasOpen(GameFunction.Sweeps) ? Tables.Text(ErrorConst.掃蕩尚未開啟)
            : stage.Stars < CampaignRules.MostStars ? Tables.Text(ErrorConst.三星才能掃蕩)
            : isMany && me.Vip < 1 ? Tables.Text(ErrorConst.VIP才能連續掃蕩)
            : AttemptsLeft(stage.Id) < 1 ? Tables.Text(ErrorConst.今日挑戰次數已用完) : null;
    }

    /// <summary>With <see cref="SweepType.ForItem"/> the sweeps end once so many of the item have dropped.</summary>
    public void OpenSweep(int stageId, SweepType type, int item = 0, int count = 1)
    {
        if (GetSection(stageId) is not { } stage) return;
        var wish = new sweepItem { Type = (uint)type, ItemId = (uint)item, Count = (uint)Math.Max(1, count) };
        if (WhyNoSweep(stage, type) is { } why) CanvasView.Instance.AddNotice(why, 0);
        else if (Shortage.LeadOn(new Price(ItemID.Power, stage.Row.power))) return;
        else if (type == SweepType.ForItem)
        {
            int most = SweepsAtOnce(stage);
            TipCtrl.Ask(AskToSweep, Send, null, $"{most}", $"{most * stage.Row.power}");
        }
        else Send();

        void Send() => Client.GetSiongleton().Send(MsgId.CCMD_BATTLE_SWEEP, wish, stageId, openWait: true);
    }

    /// <summary>The story's beats are played until the stage was won once.</summary>
    void Enter(Grant grant)
    {
        var row = grant.Stage.Row;
        var type = getTpe(row.ID) == ChapterType.Weekday ? EFightType.Activity : EFightType.Pve;
        var plan = new FightPlan(type, LineUps.Own(StubType.PVE), UnitStart.Waves(Tables, row.monster), new(row.scene, row.fog, row.sound))
        {
            StageId = row.ID, Ticket = grant.FightId, Treasures = grant.Treasure,
            Stories = grant.Stage.Completed ? [] : [.. row.monster.Select(BeatsOf)],
        };
        NowLevelID = row.ID;
        Fights.Instance.Start(plan);
    }

    /// <summary>A leader's speech bears the number of his wave. It alone is left out once it was heard: other beats do more.</summary>
    int[] BeatsOf(int wave)
    {
        int[] beats = Tables.GetMonstersByID(wave)?.storyid ?? [];
        return _told.Contains(wave) ? [.. beats.Where(beat => Tables.GetStoryByID(beat)?.actparam != wave)] : beats;
    }
}
