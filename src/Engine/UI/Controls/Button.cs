using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

public sealed class Button : Control
{
    double _lastClick = double.NegativeInfinity;

    /// <summary>Clicks that follow each other sooner than so many seconds count as one: for buttons that spend something.</summary>
    public float Pause { get; set; }

    /// <summary>What a click does; add, remove, or set null to empty the list.</summary>
    public Action? Clicked { get; set; }

    /// <summary>
    /// Why the button can't do its work now, in words for the player; null when it can. It looks off then, and a click tells why.
    /// </summary>
    public string? Hindrance
    {
        get;
        set
        {
            field = value;
            Usable = value == null;
        }
    }

    /// <summary>How the game tells a <see cref="Hindrance"/>.</summary>
    public static Action<string>? Refused { get; set; }

    /// <summary>Asked at each click of a usable button. True when it has led the player elsewhere, and the work has to wait.</summary>
    public Func<bool>? Detour { get; set; }

    /// <summary>Shown by the picture on the same node while the button is pressed.</summary>
    public Sprite? PressedSprite { get; set; }

    /// <summary>Shown while the button is not usable.</summary>
    public Sprite? DisabledSprite { get; set; }

    /// <summary>As a click of the player would, if the button is usable.</summary>
    public void Click()
    {
        if (Usable && Running && Detour?.Invoke() != true) Clicked?.Invoke();
    }

    protected override void Click(Pointer pointer)
    {
        bool hasty = Pause > 0 && Clock.RealNow - _lastClick < Pause;
        _lastClick = Clock.RealNow;
        if (!hasty) Click();
    }

    protected override void Refuse()
    {
        if (Hindrance != null) Refused?.Invoke(Hindrance);
    }

    protected override void StateChanged()
    {
        if ((PressedSprite ?? DisabledSprite) == null || Node?.Get<Picture>() is not { } picture) return;
        picture.Instead = !Usable ? DisabledSprite : State.HasFlag(ControlState.Pressed) ? PressedSprite : null;
    }
}
