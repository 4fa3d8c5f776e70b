namespace Qingshi.Client.UI;

/// <summary>The top bar of a page, with the title of the screen's row unless the layout or the code gives another.</summary>
public sealed class PageFrame : PageFrameBase
{
    public string Title
    {
        get => pageTitle_txt.Text;
        set => pageTitle_txt.Text = value;
    }
}
