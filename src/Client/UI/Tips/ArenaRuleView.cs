using Qingshi.Tables;

namespace Qingshi.Client.UI;

public sealed class ArenaRuleView : ArenaRuleViewBase
{
    const float BlockGap = 12;

    readonly List<Node> _ruleBuffer = [];

    /// <summary>Texts and pictures below each other; a text that needs more room than its row gives gets it.</summary>
    public void OpenRule(int id)
    {
        foreach (var block in _ruleBuffer) block.DestroyNow();
        _ruleBuffer.Clear();
        rule_sr.Share = new(0, 1);
        if (JsonMgr.GetSingleton().GetRuleById(id) is not { } row)
        {
            Log.Warning($"invalid rule id {id}");
            return;
        }
        foreach (var content in row.rule)
        {
            var block = (content.type == 0 ? RuleImg : RuleText).Clone(rule_obj);
            _ruleBuffer.Add(block);
            float height = content.h;
            if (content.type == 0) block["block_img"].Get<Picture>()!.Show(content.res);
            else
            {
                var text = block["block_txt"].Get<Label>()!;
                text.Text = JsonMgr.GetSingleton().Text(content.res);
                height = Math.Max(height, text.HeightFor(rule_sr.Node.Box.Width));
            }
            block.Box.Height = height;
        }
        Reading.Fit(Node, rule_sr, _ruleBuffer.Sum(block => block.Box.Height + BlockGap));
    }
}
