using System.Collections;
using Qingshi.Client.Battle;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tutorial;

/// <summary>Keeps the pending lessons by their screens, and starts the one that is due when its screen comes on top.</summary>
public sealed class GuideBehaviour : Singleton<GuideBehaviour>
{
    const string RootName = "GuideRoot";

    readonly Dictionary<UIID, List<GuideGroupData>> panel = [];

    /// <summary>What the server has named or was told: lessons, and below 0 the dialogues and the milestones of the story.</summary>
    readonly HashSet<int> _known = [];

    GuideView? guideGo;

    /// <summary>The lesson that runs; its overlay is out of sight between two steps.</summary>
    public GuideView? Overlay => guideGo.Exists() ? guideGo : null;

    public IEnumerable<int> Pending =>
        panel.Values.SelectMany(groups => groups).Where(group => !group.IsOutgrown).Select(group => group.GroupID);

    /// <summary>The stage of the campaign whose fight was the last and was lost.</summary>
    public int LostStage { get; set; }

    public void NewGuideGroup(int id, bool isReminder = false)
    {
        if (JsonMgr.GetSingleton().GetGuideGroupByID(id) == null) return;
        var group = new GuideGroupData(id) { IsReminder = isReminder };
        if (group.IsOutgrown) return;
        panel.TryAdd(group.panel, []);
        panel[group.panel].Add(group);
    }

    /// <summary>What a lesson has said once isn't said again, however often the lesson comes.</summary>
    public bool HasTold(int dialogue) => _known.Contains(-dialogue);

    public void Told(int dialogue)
    {
        Learn(-dialogue);
        Client.GetSiongleton().Send(MsgId.CCMD_GUIDE_FINISHED, -dialogue);
    }

    /// <returns>False for what is known: on each new line the server names again whatever it hasn't heard the end of.</returns>
    public bool Learn(int id) => _known.Add(id);

    public void Clear()
    {
        panel.Clear();
        _known.Clear();
        LostStage = 0;
        Overlay?.Node.DestroyNow();
    }

    public void Execution(IUICtrl ctrl)
    {
        if (ctrl.GetView() is { } view && view.Exists() && (TellsStory(view) || panel.ContainsKey((UIID)view.config.ID)))
            Routines.Start(Go(view));
    }

    /// <summary>The lessons have changed under a screen that stays.</summary>
    public void LookAtFront()
    {
        if (GuidePaths.Front() is { } front) Execution(front);
    }

    /// <summary>Waits for its turn and chooses anew then: much may have happened under a popup or during another lesson.</summary>
    public IEnumerator Go(UIViewBase vb)
    {
        do
        {
            yield return null;
            if (!vb.IsOpen() || vb.isInGuide) yield break;
        } while (Overlay != null || !vb.IsInReach());
        if (TellsStory(vb))
        {
            OpeningStory.Instance.GoOn();
            yield break;
        }
        if (Choose(vb) is not { } execute) yield break;
        Remove(execute);
        guideGo = Layouts.Make<GuideView>(Root());
        guideGo.Open(vb, execute);
    }

    /// <summary>Whether the lesson that is due on a screen begins with this widget.</summary>
    public bool IsAbout(UIViewBase screen, Node widget) => Choose(screen)?.BeginsWith(screen, widget) == true;

    static bool TellsStory(UIViewBase view) => OpeningStory.Instance.Missed != null && view.config.ID == (int)UIID.Main;

    /// <summary>The lowest priority wins; among equals the later, and what is new to the player before what he has left.</summary>
    GuideGroupData? Choose(UIViewBase view)
    {
        var screen = (UIID)view.config.ID;
        if (!panel.TryGetValue(screen, out var groups) || screen == UIID.Match && Fights.Instance.Kind is OpeningFight) return null;
        foreach (var needless in groups.Where(group => group.IsNeedless).ToArray())
        {
            Client.GetSiongleton().Send(MsgId.CCMD_GUIDE_FINISHED, needless.GroupID);
            Remove(needless);
        }
        return Enumerable.Reverse(groups).Where(group => group.IsDueOn(view)).MinBy(group => (group.priority, group.IsReminder));
    }

    void Remove(GuideGroupData group)
    {
        panel[group.panel].Remove(group);
        if (panel[group.panel].Count == 0) panel.Remove(group.panel);
    }

    static Node Root()
    {
        var root = CanvasView.CanvasRoot.Find(RootName) ?? new Node(RootName, CanvasView.CanvasRoot) { Layer = Layers.UI };
        root.Box.Fill();
        return root;
    }
}
