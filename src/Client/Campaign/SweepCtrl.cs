using Qingshi.Client.Items;

namespace Qingshi.Client.Campaign;

/// <summary>What was swept. It decides what an entry's figures mean.</summary>
public enum SweepKind { Stage, Tower, Raid }

/// <summary>
/// The results of sweeps. Open it with the server's list, the number of its entries and, unless they are a stage's, their
/// <see cref="SweepKind"/>.
/// </summary>
[Screen(UIID.Sweep)]
public sealed class SweepCtrl() : UICtrlBase<SweepView, (Msg.sweep_list sweep, int Count, SweepKind Kind)>((new(), 0, SweepKind.Stage))
{
    public static void Open(Msg.sweep_list results, SweepKind kind) => Open(UIID.Sweep, (results, results.Objs.Count, kind));

    public override void OnInit() => mView.Quit_btn.Clicked = CloseSweep;

    public override void OnOpen() => mView.Init(Arguments.sweep, Arguments.Kind);

    public override void OnClose()
    {
        mView.Clont();
        if (Arguments.Kind == SweepKind.Tower && !SceneMgr.Instance.IsLoadingScene) SetEcperience();
    }

    static void CloseSweep() => UIFace.GetSingleton().Close(UIID.Sweep);

    /// <summary>All that the tower gave, once more in a sum.</summary>
    void SetEcperience() => ItemMgr.Instance.OpenAcquisition(Util.ArrangeItems(Arguments.sweep.Objs.SelectMany(SweepPrefabView.TierGains)));
}
