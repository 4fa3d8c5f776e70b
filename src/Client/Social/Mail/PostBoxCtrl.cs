namespace Qingshi.Client.Social;

[Screen(UIID.Mail)]
public sealed class PostBoxCtrl : UICtrlBase<PostBoxView>
{
    public override void OnOpen()
    {
        mView.totala_tog.SetSilently(true);
        mView.GetMail(MailTyper.zero);
    }
}
