using System.Collections;
using Qingshi.Client.Battle;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Tutorial;

/// <summary>
/// Runs one lesson, step by step: it veils the screen, lifts the step's target out of the veil and points at it. Whenever
/// something else comes over the screen, it steps aside until that has gone.
/// </summary>
public sealed partial class GuideView : GuideViewBase
{
    const int MostAttempts = 100;

    /// <summary>Seconds after which a click that was refused counts as the lesson's end.</summary>
    const double Patience = 3;

    enum Ending { None, Advanced, Skipped, ScreenGone, TargetMissing }

    UIViewBase uvb = null!;
    GuideGroupData group = null!;
    Ending _ending;
    bool _isTalking, _holdsFight, _hasMarked;
    string _hero = "";

    public int guideId { get; private set; }

    GuideConfig gc => JsonMgr.GetSingleton().GetGuideCofingByID(guideId)!;

    /// <summary>Only the marked widget can be used. Otherwise the player is free, and the lesson ends when he goes elsewhere.</summary>
    bool IsVeiled => !group.IsReminder && gc.fingerTc.Length > 0;

    Node PathRoot => gc.isUI != 0 ? CanvasView.CanvasRoot : uvb.Node;

    public void Open(UIViewBase target, GuideGroupData lesson)
    {
        (uvb, group, _hero) = (target, lesson, $"{lesson.Hero?.HeroId}"); // a lesson changes who is furthest behind
        Run(Guide(lesson.Guide[0]));
    }

    public IEnumerator Guide(int id)
    {
        (guideId, _ending) = (id, Ending.None);
        if (gc.delay > 0) yield return new Wait(gc.delay);
        if (uvb.isInGuide)
        {
            Node.DestroyNow();
            yield break;
        }
        uvb.isInGuide = _hasMarked = true;
        _holdsFight |= gc.isPause != 0;
        if (gc is { dialogue: not 0, fob: 0 } && !group.IsReminder) yield return Talk();
        while (_ending == Ending.None) yield return Point();
        End();
    }

    public IEnumerator CheckFlow()
    {
        var next = JsonMgr.GetSingleton().GetGuideCofingByID(gc.followUp)!;
        var ctrl = UIFace.GetSingleton().GetCtrl((UIID)next.panelID);
        double left = Clock.RealNow;
        do
        {
            yield return null;
            if (!uvb.IsInReach()) left = Clock.RealNow;
            if (Clock.RealNow - left < Patience) continue;
            group.isFinished = true;
            Node.DestroyNow();
            GuideBehaviour.Instance.LookAtFront();
            yield break;
        } while (ctrl?.IsOpen() != true);
        uvb = ctrl.GetView()!;
        Run(Guide(next.ID));
    }

    public void OnCloseDialog(bool open) => _isTalking = open;

    public void OnStubUp() => _ending = Ending.Advanced;

    protected override void Created() => EventListener.Get(item_trf).OnClick = Skip;

    /// <summary>A dialogue that closes lets the fight go on, so the hold is renewed.</summary>
    protected override void Frame()
    {
        if (_holdsFight) Fights.Instance.Logic.FightPause = true;
    }

    /// <summary>However the lesson ends, the screen is left as it was found.</summary>
    protected override void Destroyed()
    {
        PutBack();
        Unmark();
        if (_holdsFight) Fights.Instance.Logic.FightPause = false;
    }

    IEnumerator Talk()
    {
        while (uvb.IsOpen() && !uvb.IsInReach()) yield return null;
        if (!uvb.IsOpen()) yield break;
        ZEventSystem.Register(EventConst.ONSHOWDIALOG, this, nameof(OnCloseDialog));
        UIDialogCtrl.Open(gc.dialogue);
        while (_isTalking) yield return null;
        ZEventSystem.DeRegister(EventConst.ONSHOWDIALOG, this);
    }

    /// <summary>Finds the target and points at it, until the step ends or the target is out of reach for now.</summary>
    IEnumerator Point()
    {
        Node? target = null;
        for (int attempts = gc.isUI != 0 ? 1 : MostAttempts; uvb.IsOpen() && attempts > 0;)
        {
            yield return null;
            if (!uvb.IsInReach()) continue;
            if ((target = Find(gc.clickItem[0])) != null) break;
            attempts--;
        }
        if (target == null || !Show(target))
        {
            _ending = uvb.IsOpen() ? Ending.TargetMissing : Ending.ScreenGone;
            yield break;
        }
        // A list that is filled anew gives its cells to others.
        string meant = target.Name;
        while (_ending == Ending.None && target.Live && target.Name == meant && uvb.IsInReach())
        {
            Follow(target);
            yield return null;
        }
        // Who has gone elsewhere is reminded when he is back, and may have other lessons meanwhile.
        if (group.IsReminder && _ending == Ending.None && UIFace.GetSingleton().BackList is [.., var last] && (int)last != uvb.config.ID)
            _ending = Ending.ScreenGone;
        PutBack();
    }

    void Skip(Node _)
    {
        if (gc.isHaveTo == 0) _ending = Ending.Skipped;
    }

    void End()
    {
        Unmark();
        if (guideId == group.finishedId || _ending == Ending.TargetMissing) MiscModule.GetSiongleton().OnGuideFinished(group.GroupID);
        int afterwords = gc.fob == 1 && _ending != Ending.TargetMissing ? gc.dialogue : 0;
        group.isFinished = _ending != Ending.Advanced || gc.followUp == 0;
        bool comesBack = group is { isFinished: true, EndsWithVictory: true } && _ending != Ending.TargetMissing;
        if (comesBack) GuideBehaviour.Instance.NewGuideGroup(group.GroupID, isReminder: true);
        if (group.isFinished) Node.DestroyNow();
        else Run(CheckFlow());
        if (afterwords != 0) UIDialogCtrl.Open(afterwords);
        if (group.isFinished) GuideBehaviour.Instance.LookAtFront();
    }

    void Unmark()
    {
        if (_hasMarked) uvb.isInGuide = _hasMarked = false;
    }
}
