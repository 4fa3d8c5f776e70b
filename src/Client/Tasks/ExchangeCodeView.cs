using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tasks;

public sealed class ExchangeCodeView : ExchangeCodeViewBase
{
    const int NothingTyped = 2231;
    const double Pause = 5;

    double _nextAt;

    public override void OnCreate()
    {
        cancel_btn.Closes(UIID.ExchangeCode);
        reset_btn.Clicked = () =>
        {
            exnumber_input.Text = "";
            exnumber_input.Select();
        };
        exchange_btn.Clicked = () => Exchange(exnumber_input.Text);
        exnumber_input.Submitted = Exchange;
    }

    void Exchange(string code)
    {
        if (code == "") CanvasView.Instance.AddNotice(NothingTyped);
        else if (code == JsonMgr.GetSingleton().GetClientCfg().DeveloperAccessCode) SwitchDeveloperMode();
        else if (Clock.RealNow >= _nextAt)
        {
            _nextAt = Clock.RealNow + Pause;
            Client.GetSiongleton().Send(MsgId.CCMD_EXCHANGECODE_APPLY, new acticeCodeStr { Code = code }, openWait: false);
        }
    }

    static void SwitchDeveloperMode()
    {
        EDebug.EnableDebug = !EDebug.EnableDebug;
        Preferences.Set("EDEBUG", EDebug.EnableDebug ? 1 : 0);
        CanvasView.Instance.AddNotice($"已{(EDebug.EnableDebug ? "进入" : "退出")}开发者模式", 0);
    }
}
