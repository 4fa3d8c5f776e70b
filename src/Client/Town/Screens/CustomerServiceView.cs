namespace Qingshi.Client.Town;

public sealed class CustomerServiceView : CustomerServiceViewBase
{
    public override void OnCreate() => exit_btn.Closes(UIID.CustomerService);
}
