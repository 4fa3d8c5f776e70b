using JsonData;
using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

// The tab with the hero's skills.
partial class HeroDetailView
{
    const int LevelsAtOnce = 2116, AutoSkill = 3, ActiveSkill = 4;

    RowPool<SkillChoice> _skills = null!;
    int currentSkill;

    static int MostLevels => (int)Tables.Number(LevelsAtOnce);

    SkillUp SkillPrice => Tables.GetSkillUpByID(LevelOf(currentSkill)) ?? new();

    int LevelOf(int id) => Hero.SkillLevel.GetValueOrDefault(id, 1);

    void CreateSkill()
    {
        _skills = new(skill);
        lvup_btn.Clicked = () => Module.OnUpSkill(heroID, currentSkill, 1);
        lvup10_btn.Clicked = () => Module.OnUpSkill(heroID, currentSkill, MostLevels);
    }

    // The first of a hero's skills is his plain attack.
    void ShowSkill() => SkillChose(currentSkill != 0 ? currentSkill : Hero.JsonData.skills[1]);

    public void SkillChose(int id)
    {
        currentSkill = id;
        _skills.Show(Hero.JsonData.skills.Skip(1), (choice, own) => choice.Show(own, LevelOf(own), own == id, SkillChose));
        var (row, price) = (Tables.GetSkillByID(id)!, SkillPrice);
        (skillname_txt.Text, skilllv_txt.Text) = (row.name, $"等級 {LevelOf(id)}");
        condition_txt.Text = row.type switch { AutoSkill => "自動", ActiveSkill => "主動", _ => "被動" };
        tell_txt.Text = SkillText.AtLevel(row.desc, LevelOf(id));
        bool isTop = LevelOf(id) >= HeroMgr.MaxHeroLevel;
        string higher = SkillText.AtLevel(row.desc, LevelOf(id) + 1);
        nextTell_txt.Text = isTop || higher == tell_txt.Text ? "" : $"下一級：{higher}";
        spend_txt.Text = isTop ? Offers.TopLevel : "升級消耗";
        int wanted = Math.Max(LevelOf(id) + 1, Math.Min(Hero.Level, LevelOf(id) + MostLevels));
        var (reached, exp, copper) = Tables.RaisedSkill(LevelOf(id), wanted, Holdings.Of(ItemID.ExpPool), Holdings.Of(ItemID.Cash));
        lvup10_txt.Text = isTop ? "連升" : $"連升 {reached - LevelOf(id)} 級";
        string? end = isTop ? Offers.TopLevel : null;
        lvup_btn.Offer(end, expcost.Show(ItemID.ExpPool, price.Exp), moneycost.Show(ItemID.Cash, price.Money));
        lvup10_btn.Offer(end, allexpcost.Show(ItemID.ExpPool, exp), allmoneycost.Show(ItemID.Cash, copper));
        lvup_btn.Hindrance ??= _whyIdle ?? (LevelOf(id) >= Hero.Level ? Tables.Text(ErrorConst.技能等級已達到上限) : null);
        lvup10_btn.Hindrance = lvup_btn.Hindrance;
    }
}

public sealed class SkillChoice : SkillChoiceBase
{
    public void Show(int id, int level, bool isChosen, Action<int> clicked)
    {
        skill_img.Show(id);
        (name_txt.Text, level_txt.Text) = (JsonMgr.GetSingleton().GetSkillByID(id)?.name ?? "", $"{level}");
        name_txt.Style = Styles.Text(isChosen ? "name 24 chosen centred" : "name 24 centred");
        (click_trf.Active, Node.Get<Button>()!.Clicked) = (isChosen, () => clicked(id));
    }
}
