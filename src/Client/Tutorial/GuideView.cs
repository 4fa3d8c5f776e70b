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

    /// <summary>Seconds in which a scene may still be opening the screens that lie over each other.</summary>
    const double Settling = .3;

    enum Ending { None, Advanced, Skipped, ScreenGone, TargetMissing }

    UIViewBase uvb = null!;
    GuideGroupData group = null!;
    Ending _ending;
    bool _isTalking, _holdsFight, _hasMarked, _isKnown, _hasPointed, _isThrough, _isReported;
    string _hero = "";

    public int guideId { get; private set; }

    GuideConfig gc => JsonMgr.GetSingleton().GetGuideCofingByID(guideId)!;

    /// <summary>Only the marked widget can be used. Otherwise the player is free, and the lesson ends when he goes elsewhere.</summary>
    bool IsVeiled => !group.LeavesFree && gc.fingerTc.Length > 0;

    /// <summary>The step begins the work again for the next hero. Once nobody is left, the one behind it comes in its place.</summary>
    bool LeadsBack => Array.IndexOf(group.Guide, gc.followUp) is >= 0 and var to && to < Array.IndexOf(group.Guide, guideId);

    /// <summary>The player has done the work himself before the finger came.</summary>
    bool IsForestalled => !_isThrough && !group.EndsWithVictory && !group.HasOccasion;

    /// <summary>He has gone from the finger to another page. He is reminded when he is back; other lessons may come first.</summary>
    bool IsElsewhere => _hasPointed && group.LeavesFree && GuidePaths.Front() is { } front && front.GetView() != uvb
        && front == UIFace.GetSingleton().Top;

    bool IsOnScreen => uvb.IsOpen() && !IsElsewhere;

    Node PathRoot => gc.isUI != 0 ? CanvasView.CanvasRoot : uvb.Node;

    public void Open(UIViewBase target, GuideGroupData lesson)
    {
        (uvb, group, _isKnown) = (target, lesson, lesson.IsReminder);
        ChooseHero();
        Run(Guide(lesson.Guide[0]));
    }

    /// <summary>Not at each step, since the work changes who is furthest behind.</summary>
    void ChooseHero() => _hero = $"{group.Hero?.HeroId}";

    public IEnumerator Guide(int id)
    {
        (guideId, _ending, _hasPointed) = (id, Ending.None, false);
        if (gc.delay > 0) yield return new Wait(gc.delay);
        if (LeadsBack && !group.HasWork) guideId = group.Guide[Array.IndexOf(group.Guide, guideId) + 1];
        if (uvb.isInGuide)
        {
            Node.DestroyNow();
            yield break;
        }
        uvb.isInGuide = _hasMarked = true;
        _holdsFight |= gc.isPause != 0;
        while (uvb.IsOpen() && !uvb.IsInReach()) yield return null;
        if (IsForestalled)
        {
            _isKnown = true;
            Leave();
            yield break;
        }
        if (gc is { dialogue: not 0, fob: 0 } && uvb.IsOpen() && !GuideBehaviour.Instance.HasTold(gc.dialogue)) yield return Talk();
        while (_ending == Ending.None) yield return Point();
        End();
    }

    /// <summary>
    /// Waits for the screen to which the click leads. When another one comes instead, or none, the lesson ends. A question comes at
    /// once: a later one isn't the lesson's.
    /// </summary>
    public IEnumerator CheckFlow()
    {
        var next = JsonMgr.GetSingleton().GetGuideCofingByID(gc.followUp)!;
        var ctrl = UIFace.GetSingleton().GetCtrl((UIID)next.panelID);
        double arrived = Clock.RealNow;
        while (true)
        {
            yield return null;
            if (ctrl?.IsOpen() == true) break;
            var front = GuidePaths.Front()?.GetView();
            if (front?.IsInReach() != true) arrived = Clock.RealNow;
            else if (Clock.RealNow - arrived >= (front == uvb && next.panelID != (int)UIID.Tip ? Patience : Settling))
            {
                Leave();
                yield break;
            }
        }
        uvb = ctrl.GetView()!;
        if (LeadsBack) ChooseHero();
        Run(Guide(next.ID));
    }

    public void OnCloseDialog(bool open) => _isTalking = open;

    public void OnStubUp() => _ending = Ending.Advanced;

    protected override void Created()
    {
        EventListener.Get(item_trf).OnClick = _ => StepAside();
        item_trf.Get<HoldsEscape>()!.Pressed = StepAside;
    }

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
        _isKnown = true;
        ZEventSystem.Register(EventConst.ONSHOWDIALOG, this, nameof(OnCloseDialog));
        UIDialogCtrl.Open(gc.dialogue);
        while (_isTalking) yield return null;
        ZEventSystem.DeRegister(EventConst.ONSHOWDIALOG, this);
        GuideBehaviour.Instance.Told(gc.dialogue);
    }

    /// <summary>Finds the target and points at it, until the step ends or the target is out of reach for now.</summary>
    IEnumerator Point()
    {
        Node? target = null;
        for (int attempts = gc.isUI != 0 ? 1 : MostAttempts; IsOnScreen && attempts > 0;)
        {
            yield return null;
            if (!uvb.IsInReach()) continue;
            if ((target = Find(gc.clickItem[0])) != null) break;
            // Later he may be looking at something else on this screen. A fight that stands still brings nothing back.
            if (_holdsFight || !_hasPointed && guideId == group.Guide[0]) attempts--;
        }
        if (target == null || !Show(target))
        {
            _ending = IsOnScreen ? Ending.TargetMissing : Ending.ScreenGone;
            yield break;
        }
        _isKnown = _hasPointed = true;
        // A list that is filled anew gives its cells to others.
        string meant = target.Name;
        while (_ending == Ending.None && target.Live && target.Name == meant && uvb.IsInReach())
        {
            Follow(target);
            yield return null;
        }
        PutBack();
    }

    /// <summary>The player has clicked beside the item, or pressed Escape.</summary>
    void StepAside()
    {
        if (gc.isHaveTo == 0) _ending = Ending.Skipped;
        else CanvasView.Instance.AddNotice(Goal == null ? "先點手指指著的地方。" : "按住亮著的頭像，拖到手指去的那一格。", 0);
    }

    void End()
    {
        Unmark();
        bool isMissing = _ending == Ending.TargetMissing, leadsOn = _ending == Ending.Advanced && gc.followUp != 0;
        _isThrough |= guideId == group.finishedId;
        Report();
        int afterwords = gc.fob == 1 && !isMissing ? gc.dialogue : 0;
        if (leadsOn) Run(CheckFlow());
        else Leave();
        if (afterwords != 0) UIDialogCtrl.Open(afterwords);
    }

    /// <summary>
    /// The click alone finishes nothing as long as the work is still to be done: it may have been refused, or the player has left.
    /// </summary>
    void Report()
    {
        bool isOver = _ending == Ending.TargetMissing || _isThrough && (_ending == Ending.Skipped || !group.HasWork);
        if (!isOver || _isReported) return;
        _isReported = true;
        MiscModule.GetSiongleton().OnGuideFinished(group.GroupID);
    }

    /// <summary>A lesson that isn't finished comes again: as it was, or as a mere reminder when the player knows it.</summary>
    void Leave()
    {
        Report();
        group.isFinished = true;
        if (!_isReported) GuideBehaviour.Instance.NewGuideGroup(group.GroupID, isReminder: _isKnown);
        Node.DestroyNow();
        GuideBehaviour.Instance.LookAtFront();
    }

    void Unmark()
    {
        if (_hasMarked) uvb.isInGuide = _hasMarked = false;
    }
}
