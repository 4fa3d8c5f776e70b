namespace Qingshi.Client.Social;

/// <summary>Finds players by a part of their name or by their number.</summary>
[Screen(UIID.Search)]
public sealed class SearchCtrl : UICtrlBase<SearchView>
{
    public override void OnInit() => mView.close_btn.Closes(UIID.Search);

    public override void OnOpen()
    {
        Listen(EventConst.RECEPTION, mView, nameof(mView.Reception));
        mView.Init();
        mView.Search_input.Select();
    }
}
