using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

[Screen(UIID.CorpsNotice)]
public sealed class CorpsNoticeCtrl : UICtrlBase<CorpsNoticeView>
{
    public override void OnOpen() => mView.desk.Open(UIID.CorpsNotice, Corps.BaseData?.Notice, Module.CorpsNotice);
}

public sealed class CorpsNoticeView : CorpsNoticeViewBase;

[Screen(UIID.CorpsDeclaration)]
public sealed class CorpsDeclarationCtrl : UICtrlBase<CorpsDeclarationView>
{
    public override void OnOpen() => mView.desk.Open(UIID.CorpsDeclaration, Corps.BaseData?.Declare, Module.CorpsDeclaration);
}

public sealed class CorpsDeclarationView : CropsDeclarationViewBase;

/// <summary>Where the leader changes one of the legion's texts.</summary>
public sealed class LegionDesk : LegionDeskBase
{
    public void Open(UIID screen, string? text, Action<string> save)
    {
        content_input.Limit = LegionRules.LongestText;
        content_input.Text = text ?? "";
        close_btn.Closes(screen);
        cancel_btn.Closes(screen);
        save_btn.Clicked = () =>
        {
            save(content_input.Text);
            UIFace.GetSingleton().Close(screen);
        };
    }
}

[Screen(UIID.CorpsMail)]
public sealed class CorpsMailCtrl : UICtrlBase<CorpsMailView>
{
    const int FillBoth = 2183;

    static JsonMgr Tables => JsonMgr.GetSingleton();

    public override void OnInit()
    {
        (mView.tittle_input.Limit, mView.content_input.Limit) = (LegionRules.LongestMailTitle, LegionRules.LongestMail);
        mView.close_btn.Closes(UIID.CorpsMail);
        mView.send_btn.Clicked = Send;
    }

    public override void OnOpen() => mView.pay.Show((int)ItemID.Gold, Tables.LegionMailPrice());

    /// <summary>A letter that can't go stays on the desk.</summary>
    void Send()
    {
        var (title, text) = (mView.tittle_input.Text, mView.content_input.Text);
        if (string.IsNullOrWhiteSpace(title) || string.IsNullOrWhiteSpace(text)) CanvasView.Instance.AddNotice(FillBoth);
        else if (Holdings.ToPay(ItemID.Gold) < Tables.LegionMailPrice()) CanvasView.Instance.AddNotice(ErrorConst.金錠不足);
        else
        {
            Module.OnCorpsMail(title, text);
            UIFace.GetSingleton().Close(UIID.CorpsMail);
        }
    }
}

public sealed class CorpsMailView : CorpsMailViewBase;
