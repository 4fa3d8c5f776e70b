using Qingshi.Client.Players;

namespace Qingshi.Client.Legions;

/// <summary>The last battle for the city, duel by duel. It is opened with the record.</summary>
[Screen(UIID.CoprsRobRecord)]
public sealed class CorpsRobRecordCtrl : UICtrlBase<CorpsRobRecordView, Msg.CorpsRobRecord?>, IForMembers
{
    public static void Open(Msg.CorpsRobRecord record) => Open(UIID.CoprsRobRecord, record);

    public override void OnOpen() => mView.Open(Arguments ?? new());
}
