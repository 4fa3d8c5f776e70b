using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Legions;

/// <summary>How many points to give to one hall, and in what. It is opened with the id of the kind of donation.</summary>
[Screen(UIID.CoprsDonateType)]
public sealed class CorpsDonateTypeCtrl() : UICtrlBase<CorpsDonateTypeView, int>(1), IForMembers
{
    int jsonId => Arguments;

    public static void Open(JsonData.Donate kind) => Open(UIID.CoprsDonateType, kind.ID);

    public override void OnOpen()
    {
        Listen(EventConst.ONDATEPROPERTY, mView, nameof(mView.OnMsg));
        mView.Open(JsonMgr.GetSingleton().GetDonateByID(jsonId)!);
    }
}
