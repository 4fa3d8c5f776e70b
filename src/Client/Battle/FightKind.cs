using Google.Protobuf;
using Qingshi.Battle;
using Qingshi.Battle.Record;
using Qingshi.Client.Players;
using Qingshi.Protocol;

namespace Qingshi.Client.Battle;

/// <summary>Merit is earned whether the fight was won or lost.</summary>
public enum Verdict { Defeat, Merit, Victory }

/// <summary>
/// One row of the table of fight kinds: how a fight of this type is reported, and where the player goes afterwards. A mode
/// derives one in its own folder, where it is found by itself.
/// <code>
/// sealed class RobFight() : FightKind(EFightType.Rob)
/// {
///     public override void Report(FightOutcome outcome) => Send(…, openWait: true);
/// }
/// </code>
/// The mode begins with <see cref="Fights.Start"/> once the server has granted the fight, and hands the answer to its
/// report to <see cref="Fights.Settle"/>. A kind keeps no state: what the fight was about is in <see cref="Plan"/>.
/// </summary>
public abstract class FightKind(EFightType type)
{
    static readonly Dictionary<EFightType, FightKind> s_kinds = typeof(FightKind).Assembly.GetTypes()
        .Where(found => found.IsSubclassOf(typeof(FightKind)) && !found.IsAbstract && found != typeof(Unreported))
        .Select(found => (FightKind)Activator.CreateInstance(found)!).ToDictionary(kind => kind.Type);

    public static FightKind Of(EFightType type) => s_kinds.GetValueOrDefault(type) ?? new Unreported(type);

    public EFightType Type => type;

    /// <summary>The fight on the screen; for a replay, one without units.</summary>
    protected static FightPlan Plan => Fights.Instance.Plan;

    /// <summary>What the crest says from the last blow on. It must suit the result, which follows.</summary>
    public virtual Verdict VerdictOf(bool won) => won ? Verdict.Victory : Verdict.Defeat;

    /// <summary>False for a fight that ends without a result panel.</summary>
    public virtual bool HasResult => true;

    /// <summary>The line-up that the player fights with.</summary>
    public virtual StubType LineUp => StubType.PVE;

    /// <summary>What turns a defeat into a victory; null where it is heroes who have grown.</summary>
    public virtual string? Advice => null;

    /// <summary>The power that is recommended for the place of this fight; 0 without one.</summary>
    public virtual long Recommended => 0;

    /// <summary>So many victories like one that the player has won here bring his next level; null when that isn't the way.</summary>
    public virtual int? VictoriesToLevel => null;

    /// <summary>The field dissolves when the fight is decided.</summary>
    public virtual bool Dissolves => false;

    /// <summary>What the analytics call this fight.</summary>
    public virtual int Mission => Plan.StageId;

    /// <summary>The fight is decided, though a dialogue may still stand before its end.</summary>
    public virtual void Terminate(bool win) { }

    /// <summary>Tells the server how the fight ended, by <see cref="Send"/>. Called once a fight, and never for a replay.</summary>
    public abstract void Report(FightOutcome outcome);

    /// <summary>Sends the report. If it is lost with the line, it goes again on the next; it counts once.</summary>
    protected static void Send(MsgId id, IMessage? body = null, int subId = 0, uint param1 = 0, int param2 = 0, bool openWait = false) =>
        Fights.Instance.ReportNumber = NumberedRequests.GetSiongleton().Ask(id, body, subId, param1, param2, openWait: openWait);

    /// <summary>A replay has run to its end. Nothing is won by it.</summary>
    public virtual void EndReplay(RecordData record) =>
        Fights.Instance.Settle(Fights.Instance.HasWin, new() { Type = SettlementType.PVP });

    /// <summary>The player gives the fight up from the pause panel; <see cref="Leave"/> follows.</summary>
    public virtual void Abandon() { }

    /// <summary>Leads from the battle to where the fight was begun. Only a kind that leads elsewhere says so.</summary>
    public virtual void Leave() => ToCity(Way);

    /// <summary>The button of a stage's result panel that fights it again.</summary>
    public virtual void Retry() { }

    /// <summary>The button of a stage's result panel that leads on: to the next stage, or back to the activity copies.</summary>
    public virtual void Next() => Leave();

    /// <summary>The way on which the fight was begun. The windows at its end have offered it, and are over with it.</summary>
    protected static IEnumerable<OpenScreen> Way =>
        UIFace.GetSingleton().Way.Reverse().SkipWhile(static screen => screen.IsWindow).Reverse();

    protected static void ToCity(params IEnumerable<OpenScreen> way) => SceneMgr.Instance.ReturnToCity(way);

    /// <summary>A type without a row of its own is fought for its own sake. Nothing ends with it, so no window does either.</summary>
    sealed class Unreported(EFightType type) : FightKind(type)
    {
        public override void Leave() => ToCity(UIFace.GetSingleton().Way);

        public override void Report(FightOutcome outcome) => Fights.Instance.Settle(outcome.Win, new() { Type = SettlementType.PVP });
    }
}
