namespace Qingshi.Client.UI;

/// <summary>
/// A text with little pictures in its lines, written as &lt;quad name=SPRITE /&gt;. In what other players write nothing else
/// counts as markup.
/// </summary>
public sealed class FaceText : Component
{
    Label? _label;

    public string Text
    {
        get => Shown.Text;
        set
        {
            if (Shown.Text == value) return;
            Shown.Text = value;
            ZEventSystem.Dispatch(EventConst.SETCHATTEXT);
        }
    }

    Label Shown => _label ??= Node.Get<Label>() ?? Node.Add<Label>();
}
