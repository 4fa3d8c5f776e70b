namespace Qingshi.Client.UI;

/// <summary>
/// The logic and state of one screen. There is one object for each screen number, made by the registry and kept for the
/// whole run; its view comes and goes. <see cref="UIFace"/> calls the hooks.
/// </summary>
public abstract class IUICtrl
{
    /// <summary>Whether the registry regards the screen as open; one that sleeps is, too.</summary>
    public virtual bool isOpen => Opened is { State: not ScreenState.Opening };

    /// <inheritdoc cref="UIMgr.OpeningOf"/>
    internal Opening? Opened => UIFace.GetSingleton().OpeningOf(this);

    /// <summary>After the view was made, before its first opening.</summary>
    public abstract void OnInit();

    /// <summary>Takes what the opener passes. A screen with arguments gets them typed, by its base class.</summary>
    public virtual void SetParameters(object?[] args) { }

    /// <summary>The screen is on top again and the navigation bar was laid out for it.</summary>
    public virtual void UpdateNavigation() { }

    /// <summary>
    /// Opened again while open. With arguments a screen closes and begins anew instead, unless it <see cref="TakesOver"/>.
    /// </summary>
    public virtual void OnRepeat() { }

    /// <summary>While open it takes other arguments in place, in <see cref="OnRepeat"/>.</summary>
    public virtual bool TakesOver => false;

    public abstract void OnOpen();

    /// <summary>Its opening shows what a fight has changed: it doesn't sleep through one, but opens again.</summary>
    public virtual bool OpensAnew => false;

    /// <summary>Asks the server for what the screen shows: when it opens, and again on each new line.</summary>
    public virtual void Ask() { }

    /// <summary>False keeps the screen open.</summary>
    public abstract bool CheckClose();
    public abstract void OnClose();
    public abstract void OnDestroy();
    public abstract bool IsOpen();
    public abstract void LoadUI();
    public abstract UIViewBase? GetView();
    public abstract void SetView(UIViewBase? view);

    /// <summary>The class of the view that belongs to this screen.</summary>
    public abstract Type ViewType { get; }
}

public abstract class UICtrlBase<T> : IUICtrl where T : UIViewBase
{
    protected T mView = null!;

    public override Type ViewType => typeof(T);
    public override void OnInit() { }
    public override void OnOpen() { }
    public override bool CheckClose() => true;
    public override void OnClose() { }

    public override void OnDestroy()
    {
        if (mView.Exists()) mView.Node.DestroyNow();
        mView = null!;
    }

    public override bool IsOpen() => isOpen;
    public override void LoadUI() { }
    public override UIViewBase? GetView() => mView;
    public override void SetView(UIViewBase? view) => mView = (T)view!;
    public T GetViewEntity() => mView;

    /// <inheritdoc cref="UIViewBase.Listen(string, object, string)"/>
    protected void Listen(string eventName, object target, string method) => mView.Listen(eventName, target, method);

    protected void Listen(string eventName, string method) => Listen(eventName, this, method);
}

/// <summary>
/// A screen with arguments: one value or a tuple. Its own static <c>Open</c> passes them typed; see <see cref="ScreenArguments"/> for rows
/// and scripts. What they leave out is what the class names as usual or, where it names nothing, what the screen had last.
/// </summary>
public abstract class UICtrlBase<TView, TArguments> : UICtrlBase<TView> where TView : UIViewBase
{
    readonly bool _hasUsual;
    readonly TArguments _usual = default!;

    protected UICtrlBase() { }

    protected UICtrlBase(TArguments usual) => (Arguments, _usual, _hasUsual) = (usual, usual, true);

    protected TArguments Arguments { get; set; } = default!;

    protected static IUICtrl? Open(UIID id, TArguments arguments) => UIFace.GetSingleton().Open(id, [arguments]);

    public override void SetParameters(object?[] args) =>
        Arguments = new ScreenArguments(GetType(), args).As(_hasUsual ? _usual : Arguments);
}

/// <summary>
/// Marks a screen's controller with the number that opens it. The registry finds all marked classes by itself: a feature
/// that isn't there leaves no gap but the notice that it is coming.
/// </summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class ScreenAttribute(UIID id) : Attribute
{
    public UIID Id { get; } = id;
}
