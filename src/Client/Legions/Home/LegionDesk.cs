using Qingshi.Tables;

namespace Qingshi.Client.Legions;

/// <summary>Where the leader changes one of the legion's texts.</summary>
public sealed class LegionDesk : LegionDeskBase
{
    public void Open(UIID screen, string? text, Action<string> save)
    {
        content_input.Limit = LegionRules.LongestText;
        content_input.Edit(text ?? "");
        content_input.Select();
        close_btn.Closes(screen);
        cancel_btn.Clicked = () =>
        {
            content_input.Text = text ?? "";
            UIFace.GetSingleton().Close(screen);
        };
        save_btn.Clicked = () =>
        {
            save(content_input.Text);
            UIFace.GetSingleton().Close(screen);
        };
    }
}
