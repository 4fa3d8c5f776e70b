namespace Qingshi.Client.Tasks;

/// <summary>Where a gift code is typed. The gift itself closes the window.</summary>
[Screen(UIID.ExchangeCode)]
public sealed class ExchangeCodeCtrl : UICtrlBase<ExchangeCodeView>
{
    public override void OnOpen()
    {
        mView.exnumber_input.Text = "";
        mView.exnumber_input.Select();
    }
}
