namespace Qingshi.Client.Equipment;

/// <summary>The study and the stable. Its arguments are true for a book or false for a horse, and the number of the piece.</summary>
[Screen(UIID.StrengthenReadAndFeed)]
public sealed class StrengthenReadAndFeedCtrl() : UICtrlBase<StrengthenReadAndFeedView, (bool IsReading, long Piece)>((true, 0))
{
    public static void Open(Nurture way, long piece) =>
        Open(UIID.StrengthenReadAndFeed, (way.IsReading, piece));

    public override void OnOpen()
    {
        Listen(EventConst.READBOOKEVENT, mView, nameof(mView.OnReadBookEvent));
        Listen(EventConst.FEEDHORSEEVENT, mView, nameof(mView.OnFeedHorseEvent));
        mView.Open(Arguments.IsReading ? Nurture.Reading : Nurture.Feeding, Arguments.Piece);
    }

    public override void OnClose() => mView.Close();
}
