namespace Qingshi.Client.Players;

public sealed class CustomerServiceView : CustomerServiceViewBase
{
    public override void OnCreate() => exit_btn.Clicked = () => UIFace.GetSingleton().Close(UIID.CustomerService);
}
