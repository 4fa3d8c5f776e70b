using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Formations;

public sealed class StubOverviewView : StubOverviewViewBase
{
    RowPool<StubBonusRow> _previewText = null!;
    RowPool<StubSumRow> _overview = null!;

    public override void OnCreate()
    {
        (_previewText, _overview) = (new(Node1), new(Node2));
        close_btn.Closes(UIID.StubOverview);
    }

    /// <summary>What the first place gives, the second, and so on.</summary>
    static IEnumerable<Pro> Terms => JsonMgr.GetSingleton().GetStubDatas().Select(row => row.attrerty[0]);

    public override void Redraw()
    {
        int stubCnt = Role.Instance.GetStubCnt();
        stub_cnt_txt.Text = $"{stubCnt}";
        setPreviewInfo(stubCnt);
        setOverviewInfo(stubCnt);
    }

    void setPreviewInfo(int stubCnt) =>
        _previewText.Show(Terms.Index(), (row, term) => row.Show(term.Index + 1, term.Item, term.Index < stubCnt));

    void setOverviewInfo(int stubCnt) => _overview.Show(Terms.Take(stubCnt).GroupBy(term => (Attr)term.attr), (row, same) =>
    {
        row.attribute_txt.Text = AttrUtil.GetAttribute(same.Key);
        row.sum_txt.Text = $"+{AttrUtil.ShowText(same.Key, same.Sum(term => term.num), same.Sum(term => term.per))}";
    });
}

public sealed class StubBonusRow : StubBonusRowBase
{
    public void Show(int number, Pro term, bool isOpen)
    {
        (number_txt.Text, bonus_txt.Text, state_txt.Text) = ($"陣位{number}", StubTexts.Bonus(term), isOpen ? "已開啟" : "未開啟");
        bonus_txt.Style = Styles.Text(isOpen ? "name amount" : "body faint");
        state_txt.Style = Styles.Text(isOpen ? "label gain right" : "label faint right");
    }
}

public sealed class StubSumRow : StubSumRowBase;
