namespace Qingshi.Client.Login;

/// <summary>Plays a list of cut-scenes over everything; ONCLOSEMOVIE tells that it is over.</summary>
[Screen(UIID.Movie)]
public sealed class MovieCtrl() : UICtrlBase<MovieView, List<MovieParam>>([])
{
    List<MovieParam> movies => Arguments;

    public static void Open(params MovieParam[] films) => Open(UIID.Movie, [.. films]);

    public override void OnInit() => mView.close_btn.Clicked = mView.OnMovieOver;

    public override void OnOpen()
    {
        Focus.Set(null); // no field below goes on taking keys
        Listen(EventConst.ONSHOWDIALOG, nameof(OnShowDialog));
        mView.PlayMovie(movies);
    }

    public override void OnClose()
    {
        mView.End();
        ZEventSystem.Dispatch(EventConst.ONCLOSEMOVIE);
    }

    public void OnShowDialog(bool show)
    {
        if (!show) mView.OnDialogOver();
    }
}
