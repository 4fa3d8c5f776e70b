using Qingshi.Client.Items;

namespace Qingshi.Client.Campaign;

/// <summary>What was swept. It decides what an entry's figures mean.</summary>
public enum SweepKind { Stage, Tower, Raid }

/// <summary>The results of sweeps. Open it with the server's list and, unless they are a stage's, their <see cref="SweepKind"/>.</summary>
[Screen(UIID.Sweep)]
public sealed class SweepCtrl : UICtrlBase<SweepView>
{
    Msg.sweep_list sweep = new();
    SweepKind _kind;

    public static void Open(Msg.sweep_list results, SweepKind kind) => UIFace.GetSingleton().Open(UIID.Sweep, results, kind);

    public override void SetParameters(object?[] args)
    {
        if (args is [Msg.sweep_list list, ..]) sweep = list;
        _kind = args is [_, SweepKind kind] ? kind : SweepKind.Stage;
    }

    public override void OnInit() => mView.Quit_btn.Clicked = CloseSweep;

    public override void OnOpen() => mView.Init(sweep, _kind);

    public override void OnClose()
    {
        mView.Clont();
        if (_kind == SweepKind.Tower && !SceneMgr.Instance.IsLoadingScene) SetEcperience();
    }

    static void CloseSweep() => UIFace.GetSingleton().Close(UIID.Sweep);

    /// <summary>All that the tower gave, once more in a sum.</summary>
    void SetEcperience() => ItemMgr.Instance.OpenAcquisition(Util.ArrangeItems(sweep.Objs.SelectMany(SweepPrefabView.TierGains)));
}
