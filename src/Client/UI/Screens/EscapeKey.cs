using System.Numerics;

namespace Qingshi.Client.UI;

/// <summary>Escape clicks the button on its node. One of the style "close" needs no such mark.</summary>
public sealed class WayOut : Component
{
    /// <summary>It lies in front of its page, but the panels that are open on the page go first.</summary>
    public bool Last { get; set; }
}

/// <summary>While its node is shown, Escape does nothing else than tell it.</summary>
public sealed class HoldsEscape : Component
{
    public Action? Pressed { get; set; }
}

/// <summary>
/// Escape takes the frontmost way out that the mouse could take as well, so it never reaches through a question or skips
/// what a close button does. Where there is none, it asks whether to quit, unless a fight or a show that ends by itself is in front.
/// </summary>
public sealed class EscapeKey : Component
{
    const string CloseStyle = "button close";

    protected override void Enabled() => Input.KeyDown += Hear;

    protected override void Disabled() => Input.KeyDown -= Hear;

    void Hear(KeyPressed press)
    {
        if (press.Key != Key.Escape || press.Repeated || SceneMgr.Instance is { SceneName: Scene.None } or { IsLoadingScene: true }) return;
        if (Input.Mouse.IsDown) return;
        if (Node.GetAll<HoldsEscape>().FindAll(hold => hold.Running) is [_, ..] holds) holds.ForEach(hold => hold.Pressed?.Invoke());
        else if (FrontmostWayOut() is { } button) Input.Mouse.Click(button.Node);
        else if (ScreenInFront() is not { mask: not null } window)
        {
            if (SceneMgr.Instance.SceneName != Scene.Game) ProcessCtrl.Instance.ExitGame();
        }
        else if (window.config.Mask == UIViewBase.ClosingMask) UIFace.GetSingleton().Close((UIID)window.config.ID);
    }

    Button? FrontmostWayOut() => Node.GetAll<Button>()
        .Where(button => button is { Running: true, Usable: true } && LeadsOut(button) && HitTester.Reaches(button.Node))
        .OrderBy(button => button.Node.Get<WayOut>() is not { Last: true })
        .ThenBy(button => button.Node.GetAbove<Canvas>() is { } canvas ? (canvas.Rank, canvas.Order) : default)
        .LastOrDefault();

    /// <summary>What only floats by, as the running line does, is nothing that the player is in.</summary>
    static bool LeadsOut(Button button) => button.Node.Get<WayOut>() != null
        || button.Node.Get<Surface>()?.Style == Styles.Get(CloseStyle) && button.Node.GetAbove<ClearOfWindows>() == null;

    /// <summary>Whose ground a click in the corner would meet.</summary>
    UIViewBase? ScreenInFront() => HitTester.Front(Vector2.One - Node.Box.Size / 2)?.GetAbove<UIViewBase>();
}
