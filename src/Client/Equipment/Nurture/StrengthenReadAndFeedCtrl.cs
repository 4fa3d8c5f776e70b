namespace Qingshi.Client.Equipment;

/// <summary>The study and the stable. Its arguments are true for a book or false for a horse, and the number of the piece.</summary>
[Screen(UIID.StrengthenReadAndFeed)]
public sealed class StrengthenReadAndFeedCtrl : UICtrlBase<StrengthenReadAndFeedView>
{
    object?[] parameter = [];

    public static void Open(Nurture way, long piece) =>
        UIFace.GetSingleton().Open(UIID.StrengthenReadAndFeed, way.IsReading, piece);

    public override void SetParameters(object?[] args) => parameter = args;

    public override void OnOpen()
    {
        Listen(EventConst.READBOOKEVENT, mView, nameof(mView.OnReadBookEvent));
        Listen(EventConst.FEEDHORSEEVENT, mView, nameof(mView.OnFeedHorseEvent));
        mView.Open(parameter is [false, ..] ? Nurture.Feeding : Nurture.Reading, Convert.ToInt64(parameter.ElementAtOrDefault(1)));
    }

    public override void OnClose() => mView.Close();
}
