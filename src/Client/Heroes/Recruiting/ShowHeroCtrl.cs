using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

/// <summary>Presents a hero who was just won. Heroes who come while it is open wait for their turn.</summary>
[Screen(UIID.ShowHero)]
public sealed class ShowHeroCtrl() : UICtrlBase<ShowHeroView, (int Hero, Action? Afterwards)>(default)
{
    readonly Queue<int> _waiting = [];
    Action? cb;

    public static void Open(int hero, Action? afterwards = null) => Open(UIID.ShowHero, (hero, afterwards));

    public override bool TakesOver => true;

    public override void SetParameters(object?[] args)
    {
        base.SetParameters(args);
        if (Arguments.Hero != 0) _waiting.Enqueue(Arguments.Hero);
        cb += Arguments.Afterwards;
    }

    public override void OnInit() => mView.sure_btn.Clicked = ShowNext;

    public override void OnOpen() => ShowNext();

    void ShowNext()
    {
        while (_waiting.TryDequeue(out int id))
        {
            if (JsonMgr.GetSingleton().GetHeroByID(id) is { } row)
            {
                mView.ShowHero(row);
                return;
            }
            CanvasView.Instance.AddNotice($"不存在該武將{id}", 0);
        }
        if (IsOpen()) GoOn();
        else NodeTree.AtFrameEnd(GoOn);
    }

    /// <summary>Only the player's own click leads on: nothing follows when the screen is closed over his head.</summary>
    void GoOn()
    {
        var afterwards = cb;
        UIFace.GetSingleton().Close(UIID.ShowHero);
        afterwards?.Invoke();
    }

    public override void OnClose()
    {
        mView.Stop();
        _waiting.Clear();
        UIFace.GetSingleton().Close(UIID.Dialog);
        cb = null;
    }
}
