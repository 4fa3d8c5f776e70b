using Qingshi.Tables;

namespace Qingshi.Client.Social;

/// <summary>The emoticons, to be picked into a field. A click beside them puts them away.</summary>
public sealed class EmoticonPanel : EmoticonPanelBase
{
    RowPool<Button>? _cells;

    public IEnumerable<Button> Cells => _cells?.Rows ?? [];

    public void Open(InputField field)
    {
        Node.Active = true;
        Close_btn.Clicked = Close;
        ExpressionInit(field);
    }

    void ExpressionInit(InputField field)
    {
        (_cells ??= new(cell_btn)).Show(JsonMgr.GetSingleton().GetExpressionArray(), (cell, row) =>
        {
            cell.Node.GetBelow<Picture>()!.Show(row.ExpressionID);
            cell.Clicked = () => Pick(field, row.Placeholder);
        });
    }

    public void Close() => Node.Active = false;

    void Pick(InputField field, string tag)
    {
        if (ChatRules.Length(field.Text) < ChatRules.MaxNum) field.Text += tag;
        else InputField.Overfilled?.Invoke(ChatRules.MaxNum);
        Close();
        field.Select();
    }
}
