using JsonData;

namespace Qingshi.Client.UI;

/// <summary>
/// A screen that the player has come to, until he is done with it. <see cref="UIMgr"/> keeps them in one list, the foremost last, and reads
/// from it whatever anybody asks about open screens.
/// </summary>
sealed class Opening(UIID id, IUICtrl ctrl, UIConfig row)
{
    /// <summary>What a screen's row says of the bar: it lies over a page, stays behind a window, or is hidden.</summary>
    public const int BarInFront = 0, BarBehind = 1, BarHidden = 2;

    public UIID Id => id;
    public IUICtrl Ctrl => ctrl;
    public UIConfig Row => row;
    public bool IsWindow => row.Order == BarBehind;

    public ScreenState State;

    public BackWay Way;

    /// <summary>What it was opened with; opened with it again, it shows the same.</summary>
    public object?[] Arguments = [];

    /// <summary>
    /// The screen to which this one gives an answer. It never closes before this one has, so an answer always finds it there.
    /// </summary>
    public IUICtrl? Asker;

    /// <summary>The news that its widgets show, and the line on which the server was asked for them.</summary>
    public (long News, int Line) Seen;
}

enum ScreenState
{
    /// <summary>It opens when the player comes back to it.</summary>
    Closed,

    /// <summary>It will lie over whatever it closes meanwhile, so that leads back to nothing.</summary>
    Opening,

    Open,

    /// <summary>Only hidden: when the player comes back to it, he finds it as it was.</summary>
    Asleep,
}

/// <summary>Which way back leads to a screen.</summary>
enum BackWay
{
    None,
    Here,

    /// <summary>The one that the player left with his city.</summary>
    City,
}
