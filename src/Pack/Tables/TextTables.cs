/*
 * Builds the client's text tables from the sheets, in one pass through Add. The rows of the text
 * sheet are split by kind, and numbers, texts and activity hours are gathered before any rule is
 * written, because Filled puts them into the rules' placeholders. A rule's text lands in
 * GlobalStr, and its Rule row holds only a reference to it. The tooltips from the sheet share one
 * table with those that SkillTips makes.
 */
using System.Text.RegularExpressions;
using JsonData;
using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

/// <summary>Global numbers and texts, rules pages, message boxes, tooltips and loading hints.</summary>
static class TextTables
{
    /// <summary>
    /// Moves rule texts past the plain texts in GlobalStr: rule 3 is stored as 100003, the number
    /// its Rule row gives as res. Plain text ids must stay out of that range.
    /// </summary>
    const int RuleTexts = 100000;
    const int LineHeight = 56;

    public static void Add(SheetSet sheets, TableSet tables)
    {
        var texts = sheets.Texts.ToLookup(line => line["kind"]);
        // Numbers are quoted by their bare id and texts with a prefix, so text 7 is written
        // {text7}. A number id that occurs twice throws here.
        var quoted = texts["number"].ToDictionary(line => line["id"], line => line["value"]);
        foreach (var line in texts["text"]) quoted[$"text{line.Id}"] = line["value"];
        var hours = ActivityTables.Hours(sheets).ToLookup(daily => daily.kind);
        tables.Add("GlobalValue", texts["number"].Select(line => new GlobalValue { ID = line.Id, value = line.Number("value") }));
        tables.Add("GlobalStr", texts["text"].Select(line => new GlobalValue { ID = line.Id, desc = line["value"] })
            .Concat(texts["rule"].Select(line => new GlobalValue { ID = RuleTexts + line.Id, desc = Filled(line) })));
        tables.Add("Rule", texts["rule"].Select(line => new Rule
        {
            ID = line.Id,
            rule = [new RuleContent { res = RuleTexts + line.Id, type = 1, h = LineHeight * line["value"].Split('\n').Length }]
        }));

        // Numbers and texts win over activity hours of the same name. A kind with several hours
        // gets them joined, and an unknown name stops with an error at the rule's row.
        string Filled(Line rule) => Regex.Replace(rule["value"], @"\{(\w+)\}", place => place.Groups[1].Value switch
        {
            var id when quoted.TryGetValue(id, out string? value) => value,
            var kind when hours.Contains(kind) => string.Join("、", hours[kind]),
            var unknown => throw rule.Error($"there are no number, text and hours {unknown}"),
        });

        (string, string)[] bans =
        [
            ("ShieldWord", "banned_words.txt"), ("ShieldSpell", "banned_pinyin.txt"),
            ("ShieldNameWord", "banned_name_words.txt"), ("ShieldNameSpell", "banned_name_pinyin.txt"),
        ];
        // The filter splits its lists at Windows line ends.
        foreach (var (asset, file) in bans)
            tables.AddText(asset, string.Join("\r\n", File.ReadAllLines(Path.Combine(sheets.Folder, file))));
        tables.AddText(Pinyin.Asset, PinyinTable.Text);

        // Two columns change meaning with the kind: for a box they are its Left and Right texts,
        // for a tooltip its width and height, which must be numbers.
        var tips = sheets.Tips.ToLookup(line => line["kind"]);
        tables.Add("TipConfig", tips["box"].Select(line => new Tip
        {
            ID = line.Id, Content = line["content"], Left = line["left_or_width"], Right = line["right_or_height"]
        }));
        tables.Add("Tips", tips["tooltip"].Select(line => new Tips
        {
            ID = line.Id, content = line["content"], sizex = line.Number("left_or_width"), sizey = line.Number("right_or_height")
        }).Concat(SkillTips(sheets)));
        tables.Add("LoadTip", tips["loading"].Select(line => new GlobalValue { ID = line.Id, desc = line["content"] }));
    }

    /// <summary>The first recharge shows its hero's skills as plain tooltips.</summary>
    static IEnumerable<Tips> SkillTips(SheetSet sheets)
    {
        var gifts = sheets.Sheet("first_recharge").SelectMany(line => line.Items("award")).ToList();
        // Awards name a hero by its id plus HeroRules.AsItem. The first hero found counts; without
        // one there are no skill tooltips.
        var hero = sheets.Heroes.FirstOrDefault(line => gifts.Exists(gift => gift.Item == line.Id + HeroRules.AsItem));
        if (hero == null) yield break;
        foreach (string column in new[] { "basic", "active", "skill2", "skill3" })
        {
            var skill = sheets.Skills.Single(line => line["id"] == hero[column]);
            string text = SkillText.AtLevel(skill["text"], 1);
            // The height allows 18 characters a line: 40 characters give 40 / 18 + 1 = 3 lines, so
            // 90 + 34 * 3 = 192.
            yield return new Tips { ID = skill.Id, sizex = 520, sizey = 90 + 34 * (text.Length / 18 + 1),
                content = $"{skill["name"]}\n{text}" };
        }
    }
}
