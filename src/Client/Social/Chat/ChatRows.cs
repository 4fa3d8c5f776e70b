using Qingshi.Tables;

namespace Qingshi.Client.Social;

/// <summary>
/// What was said last, over a map: two short lines, or one that may take the place of both. When nobody has spoken yet, it says so.
/// </summary>
sealed class ChatRows(Label quiet, (Node Row, Picture Icon, Label Text) upper, (Node Row, Picture Icon, Label Text) lower)
{
    const int FirstChannelIcon = 20539;
    const float IconWidth = 44;

    /// <summary>Draws the newest lines of these channels.</summary>
    public void Show(params ReadOnlySpan<ChatType> channels)
    {
        var said = ChatSystemMgr.Instance.Heard(channels).Reverse().Select(line => (Text: ChatLine.Of(line.Message), line.Channel))
            .Where(line => line.Text != null).Take(2).ToArray();
        bool isPair = said.Length == 2 && IsShort(said[1].Text) && IsShort(said[0].Text);
        (quiet.Node.Active, upper.Row.Active, lower.Row.Active) = (said.Length == 0, said.Length > 0, isPair);
        upper.Row.Box.Height = isPair ? lower.Row.Box.Height : upper.Row.Parent!.Box.Height;
        if (said.Length > 0) Write(upper, said[isPair ? 1 : 0]);
        if (isPair) Write(lower, said[0]);
    }

    bool IsShort(string? line)
    {
        lower.Text.Text = line ?? ""; // it is measured here
        return lower.Text.WantedWidth <= lower.Row.Parent!.Box.Width - IconWidth;
    }

    static void Write((Node Row, Picture Icon, Label Text) place, (string? Text, ChatType Channel) line)
    {
        place.Icon.Show(FirstChannelIcon + line.Channel - ChatType.Chat);
        place.Text.Text = line.Text ?? "";
    }
}
