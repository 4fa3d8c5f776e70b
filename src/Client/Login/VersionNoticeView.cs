using Qingshi.Tables;
using SkiaSharp;

namespace Qingshi.Client.Login;

public sealed class VersionNoticeView : VersionNoticeViewBase
{
    const float RULE_WIDTH = 1100, PreferWidth = 1040;

    /// <summary>From the middle upwards: below stands the notice that the account has been made.</summary>
    const float Lifted = 52;

    static readonly SKColor s_ink = new(8, 8, 8);

    readonly List<Node> _rows = [];

    public override void OnCreate() => ok_btn.Closes(UIID.VersionNotice);

    public void OpenNotice(string text)
    {
        NoticeTxt.Text = text;
        NoticeTxt.Node.Box.Height = NoticeTxt.HeightFor(PreferWidth);
        rule_obj.Box.Size = new(RULE_WIDTH, NoticeTxt.Node.Box.Height);
        Reading.Fit(Node, ScrollView, NoticeTxt.Node.Box.Height);
        Node.Box.Position = new(0, Lifted);
    }

    /// <summary>A page of texts and pictures below each other.</summary>
    public void OpenRule(int id)
    {
        foreach (var row in _rows)
            if (row.Exists()) row.DestroyNow();
        _rows.Clear();
        if (JsonMgr.GetSingleton().GetRuleById(id) is not { } rule)
        {
            Log.Error($"invalid rule id {id}");
            return;
        }
        foreach (var content in rule.rule)
        {
            bool isText = content.type != 0;
            var row = (isText ? RuleText : RuleImg).Clone(rule_obj);
            row.Active = true;
            _rows.Add(row);
            row.Box.Size = new(RULE_WIDTH, content.h);
            var label = row.GetBelow<Label>()!;
            label.Colour = s_ink;
            if (isText) label.Text = JsonMgr.GetSingleton().Text(content.res);
            else row.GetBelow<Picture>()!.Show(content.res);
        }
        rule_obj.Box.Size = new(RULE_WIDTH, rule.rule.Sum(content => content.h));
    }
}
