namespace Qingshi.Client.Players;

public sealed class CustomerServiceView : CustomerServiceViewBase
{
    public override void OnCreate() => exit_btn.Closes(UIID.CustomerService);
}
