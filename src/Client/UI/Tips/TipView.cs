namespace Qingshi.Client.UI;

public sealed class TipView : TipViewBase
{
    /// <summary>Whether the question still stands; null for one that always does.</summary>
    public Func<bool>? Holds { get; set; }

    public void Show(JsonData.Tip? row, int id, object?[] values)
    {
        Holds = null;
        right_btn.StandAnew();
        left_txt.Text = row?.Left ?? "取消";
        right_txt.Text = row?.Right ?? "確定";
        left_txt.Markup = right_txt.Markup = row is { Rich: false } ? Markup.None : Markup.Full;
        content_txt.Text = row == null ? $"{id}" : Fill(row.Content, values);
    }

    public void StandOn(string layer) => canvas!.Layer = mask!.Canvas.Layer = layer;

    protected override void Frame()
    {
        if (Holds?.Invoke() == false) UIFace.GetSingleton().Close(UIID.Tip);
    }

    static string Fill(string text, object?[] values)
    {
        try { return string.Format(text, values); }
        catch (FormatException) { return text; }
    }
}
