namespace Qingshi.Client.Legions;

/// <summary>The last battle for the city, duel by duel. It is opened with the record.</summary>
[Screen(UIID.CoprsRobRecord)]
public sealed class CorpsRobRecordCtrl : UICtrlBase<CorpsRobRecordView>
{
    Msg.CorpsRobRecord data = new();

    public static void Open(Msg.CorpsRobRecord record) => UIFace.GetSingleton().Open(UIID.CoprsRobRecord, record);

    public override void SetParameters(object?[] args) => data = args is [Msg.CorpsRobRecord record, ..] ? record : data;

    public override void OnOpen() => mView.Open(data);
}
