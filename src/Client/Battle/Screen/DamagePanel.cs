using Qingshi.Battle;

namespace Qingshi.Client.Battle;

/// <summary>The damage that each unit has dealt, beside the largest of the fight.</summary>
public sealed class DamagePanel : DamagePanelBase
{
    public void SetDataAnalyze(IReadOnlyList<FightUnit> fighters, IReadOnlyList<FightUnit> enemies)
    {
        DataAnalyzeBg_btn.Clicked = DataAnalyzeClose_btn.Clicked = () => OpenDataAnalyze(false);
        long most = fighters.Concat(enemies).Max(unit => unit.HarmCount);
        var best = fighters.Where(unit => unit.HarmCount > 0).MaxBy(unit => unit.HarmCount);
        foreach (var unit in fighters) DataAnalyzeViewLeft.Copy().SetInfo(unit, most, unit == best);
        foreach (var unit in enemies) DataAnalyzeViewRight.Copy().SetInfo(unit, most, false);
    }

    public void OpenDataAnalyze(bool open) => Node.Active = open;
}

public sealed class DataAnalyzeView : DataAnalyzeViewBase
{
    public void SetInfo(FightUnit unit, long most, bool isBest)
    {
        head.SetHeroInfo(unit.HeadID, unit.Rare, unit.Star, unit.Level);
        head.DisableClick();
        (name_txt.Text, data_text.Text, best_obj.Active) = (unit.HeroName, $"{unit.HarmCount:N0}", isBest);
        harm_pro_img.Share = most >= 1 ? (float)unit.HarmCount / most : 1;
    }
}
