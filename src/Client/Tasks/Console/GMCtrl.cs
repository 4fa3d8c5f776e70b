namespace Qingshi.Client.Tasks;

/// <summary>The developers' console. A server obeys it only when it was started to.</summary>
[Screen(UIID.GM)]
public sealed class GMCtrl : UICtrlBase<GMView>
{
    /// <summary>From now on the key opens the console, wherever the player is in his city.</summary>
    public static void OpenWith(Key chosen) => Input.KeyDown += key =>
    {
        if (key.Key == chosen && SceneMgr.Instance is { SceneName: Scene.Main, IsLoadingScene: false }) UIFace.GetSingleton().Open(UIID.GM);
    };

    public override void OnInit() => mView.Init();
}
