using Qingshi.Tables;

namespace Qingshi.Client.Social;

/// <summary>Shows the last lines of the chat over a map, or that nobody has spoken yet.</summary>
sealed class ChatRows
{
    const float IconWidth = 44;

    ChatStrip _strip = new();
    readonly Label _quiet;
    readonly (Node Row, Picture Icon, Label Text) _upper, _lower;

    public ChatRows(Label quiet, (Node, Picture, Label) upper, (Node, Picture, Label) lower)
    {
        (_quiet, _upper, _lower) = (quiet, upper, lower);
        Show();
    }

    /// <param name="message">What was said.</param>
    /// <param name="icon">The sprite of its channel.</param>
    public void Add(ChatData message, int icon)
    {
        if (ChatLine.Of(message) is not { } line) return;
        _upper.Text.Text = line; // it is measured here
        _strip.Add(new(line, icon), _upper.Text.WantedWidth > _upper.Row.Box.Width - IconWidth);
        Show();
    }

    /// <summary>Shows what was said last in a channel.</summary>
    public void Recall(ChatType channel, int icon)
    {
        _strip = new();
        foreach (var message in ChatSystemMgr.ChatSystem.Heard(channel).TakeLast(ChatStrip.Places)) Add(message, icon);
        Show();
    }

    void Show()
    {
        _upper.Row.Box.Height = _strip.Lower == null ? _upper.Row.Parent!.Box.Height : _lower.Row.Box.Height;
        _quiet.Node.Active = _strip.Upper == null;
        Show(_upper, _strip.Upper);
        Show(_lower, _strip.Lower);
    }

    static void Show((Node Row, Picture Icon, Label Text) place, ChatStrip.Line? line)
    {
        place.Row.Active = line != null;
        if (line == null) return;
        place.Icon.Show(line.Icon);
        place.Text.Text = line.Text;
    }
}
