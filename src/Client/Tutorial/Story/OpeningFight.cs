using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Tables;

namespace Qingshi.Client.Tutorial;

/// <summary>The dream that the story opens with. Nothing is won in it; the dialogue that follows it leads to the city.</summary>
sealed class OpeningFight() : FightKind(EFightType.Opera)
{
    const int Stage = 100;

    /// <summary>Seconds in which the field dissolves.</summary>
    const float Waking = 2;

    /// <summary>Without the dream the story goes on in the city.</summary>
    public static void Start()
    {
        if (Dream() is not { } plan || !Fights.Instance.Start(plan)) ToCity();
    }

    internal static FightPlan? Dream()
    {
        var tables = JsonMgr.GetSingleton();
        if (tables.GetCopyLevelByID(Stage) is not { } row || UnitStart.Waves(tables, [Stage]) is not [var own]) return null;
        return new(EFightType.Opera, own, UnitStart.Waves(tables, row.monster), new(row.scene, row.fog, row.sound))
        {
            StageId = Stage,
            Stories = [.. row.monster.Select(wave => tables.GetMonstersByID(wave)?.storyid ?? [])],
        };
    }

    public override bool HasResult => false;

    public override bool Dissolves => true;

    public override void Terminate(bool win) => OpeningStory.Instance.Told(StoryMilestone.DreamOver);

    /// <summary>After a victory a beat of the story has woken the dreamer already.</summary>
    public override void Report(FightOutcome outcome)
    {
        if (!outcome.Win) NodeTree.Scene.GetBelow<FightField>()?.After(Waking, static () => UIDialogCtrl.Open(OpeningStory.Awakening));
    }
}
