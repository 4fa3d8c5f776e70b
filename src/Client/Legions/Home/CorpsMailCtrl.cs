/*
 * Writes a letter to the legion, paid for in gold. OnInit sets the length limits and the clicks,
 * and OnOpen clears both fields and shows the price. Send passes title and text to
 * Module.OnCorpsMail, then empties the fields and closes without waiting for an answer.
 */
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

[Screen(UIID.CorpsMail)]
public sealed class CorpsMailCtrl : UICtrlBase<CorpsMailView>, IForMembers
{
    static JsonMgr Tables => JsonMgr.GetSingleton();

    public override void OnInit()
    {
        (mView.tittle_input.Limit, mView.content_input.Limit) = (LegionRules.LongestMailTitle, LegionRules.LongestMail);
        mView.close_btn.Closes(UIID.CorpsMail);
        mView.send_btn.Clicked = Send;
    }

    public override void OnOpen()
    {
        mView.tittle_input.Edit("");
        mView.content_input.Edit("");
        mView.tittle_input.Select();
        mView.send_btn.Offer(null, mView.pay.Show(ItemID.Gold, Tables.LegionMailPrice()));
    }

    /// <summary>A letter that can't go stays on the desk.</summary>
    void Send()
    {
        var (title, text) = (mView.tittle_input.Text, mView.content_input.Text);
        // Spaces alone count as empty, yet a text that passes is sent as typed, untrimmed.
        if (string.IsNullOrWhiteSpace(title) || string.IsNullOrWhiteSpace(text)) CanvasView.Instance.AddNotice(ErrorConst.標題與內容都要填寫);
        else
        {
            Module.OnCorpsMail(title, text);
            mView.tittle_input.Text = mView.content_input.Text = "";
            UIFace.GetSingleton().Close(UIID.CorpsMail);
        }
    }
}
