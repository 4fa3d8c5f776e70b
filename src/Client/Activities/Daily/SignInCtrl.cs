using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;

namespace Qingshi.Client.Activities;

/// <summary>The month's calendar. Who hasn't signed in today is handed his gift as it opens; missed days are made up for gold.</summary>
[Screen(UIID.SignIn)]
public sealed class SignInCtrl : UICtrlBase<SignInView>
{
    const int Rules = 1025, AskToMakeUp = 7, Signed = 100616;
    const int Today = 0, MakeUp = 1;

    int SignInType;

    static Role Me => Role.Instance;

    public override void OnInit()
    {
        mView.close_btn.Closes(UIID.SignIn);
        mView.Specifier_btn.Clicked = () => ArenaRuleCtrl.Open(Rules);
        mView.Ensure_btn.Clicked = mView.zhezhao_obj.Get<Button>()!.Clicked = Send;
        mView.Replenish_btn.Clicked = Re;
    }

    public override void OnOpen()
    {
        Listen(EventConst.ONSIGNIC, nameof(NeedUpdate));
        mView.GetAward_obj.Active = false;
        if (!Me.isSignIn) Offer(Today);
    }

    public void NeedUpdate()
    {
        SoundMgr.Instance.PlaySound(Signed);
        CanvasView.Instance.AddNotice(SignInType == Today ? "簽到成功" : "補簽成功", 0);
    }

    void Offer(int type)
    {
        SignInType = type;
        if (SignInView.Next != null) mView.SignIn();
    }

    void Send()
    {
        if (!mView.GetAward_obj.Active) return;
        mView.GetAward_obj.Active = false;
        if (!Me.isSignIn) SignInType = Today; // a new day has begun before a missed one was made up
        Client.GetSiongleton().Send(MsgId.CCMD_ROLE_SINGNIN, SignInType, openWait: true);
    }

    void Re()
    {
        if (!Me.isSignIn) Offer(Today);
        else if (SignInView.Gift(Me.ReplSign + 1)?.spend is { } price) TipCtrl.Ask(AskToMakeUp, () => Repair(price), null, $"{price}");
    }

    void Repair(int price)
    {
        if (!Shortage.LeadOn(new Price((int)ItemID.Gold, price, FromOnePurse: true))) Offer(MakeUp);
    }
}
