using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

/// <summary>The legions that may be joined, and the form to found one.</summary>
[Screen(UIID.CorpsJoin)]
public sealed class CorpsCtrl : UICtrlBase<CorpsView>
{
    static UIFace Face => UIFace.GetSingleton();

    public override void OnOpen()
    {
        Listen(EventConst.ONGETCORPSINFO, nameof(OnGetCorpsInfo));
        mView.Open();
    }

    public override void Ask() => Module.RefreshCorpsList();

    public override void OnClose() => Face.Close(UIID.Corps);

    /// <summary>The player belongs to a legion now. Whoever has gone on to another page meanwhile stays there.</summary>
    public void OnGetCorpsInfo()
    {
        Face.Close(UIID.FlagSelect);
        bool wasHere = Face.BackList is [.., UIID.CorpsJoin];
        Face.Close(UIID.CorpsJoin);
        if (wasHere) Face.Open(UIID.CorpsMain);
    }
}
