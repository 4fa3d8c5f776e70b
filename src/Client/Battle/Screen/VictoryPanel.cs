using System.Collections;
using System.Numerics;
using Qingshi.Battle;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;

namespace Qingshi.Client.Battle;

/// <summary>What a victory has brought: sums, the heroes with their experience, and the spoils one by one.</summary>
public sealed class VictoryPanel : VictoryPanelBase
{
    const int ItemSound = 100616;
    const float Margin = 40;

    public void Show(IReadOnlyList<FightUnit> fighters, SettlementParam param)
    {
        var plan = Fights.Instance.Plan;
        if (!Fights.Instance.Logic.ReplayFight) gain.Copy().ShowLevel(Role.Instance.Level);
        else if ((plan.IsDefence ? plan.Title : plan.OwnTitle) is { } winner) gain.Copy().ShowWinner(winner);
        if (param.Type == SettlementType.CorpsCopy) gain.Copy().ShowHarm(Fights.Instance.HarmDone);
        foreach (var (what, amount) in Sums(param).Where(sum => sum.Amount > 0)) gain.Copy().Show(what, amount);
        bool learns = param.Type is SettlementType.PVE or SettlementType.Challenge or SettlementType.Tower or SettlementType.Invasion;
        foreach (var unit in fighters) ShowHead(head.Copy(), unit, learns ? param.HeroExp : null);
        awards_obj.Active = param.Type
            is not (SettlementType.PVP or SettlementType.March or SettlementType.CorpsCopy or SettlementType.Challenge);
        if (awards_obj.Active) Run(Dropitem([.. param.Items.GroupBy(item => item.Id, (id, all) => (id, all.Sum(item => item.Count)))]));
        else Node.Box.Height -= awards_obj.Box.Height - Margin;
    }

    static (ItemID What, int Amount)[] Sums(SettlementParam param) =>
    [
        (ItemID.Exp, param.Exp), (ItemID.ExpPool, param.PoolExp), (ItemID.Honor, param.Honor), (ItemID.Contribution, param.CorpsCoin),
        (ItemID.Cash, param.Cash),
    ];

    static void ShowHead(HeroHeadView head, FightUnit unit, int? experience)
    {
        head.DisableClick();
        if (experience is > 0 and int gained && HeroMgr.Instance.GetHeroData(unit.HeroId) is { } hero
            && Fights.Instance.HeroExpBuffer.TryGetValue(unit.HeroId, out var before))
        {
            // Whoever stands as high as his lord learns only until his level is full.
            if (hero.Level == (int)before.X) gained = Math.Min(gained, (int)MathF.Round((hero.LevelShare - before.Y) * hero.NeedHero));
            head.SetHeroInfo(unit.HeadID, hero.Rare, hero.Star, hero.Level, gained, before.Y, hero.LevelShare, hero.Level - (int)before.X);
        }
        else head.SetHeroInfo(unit.HeadID, unit.Rare, unit.Star, unit.Level);
    }

    IEnumerator Dropitem((int Id, int Count)[] items)
    {
        get_nothing_obj.Active = items.Length == 0;
        foreach (var (id, count) in items)
        {
            yield return ProcessCtrl.Instance.WaitForItem;
            var icon = Spoils.Copy();
            icon.SetInfo(id, count);
            (icon.ShowsName, icon.itemname_txt.Style) = (true, Styles.Text("over 22 centred"));
            icon.itemname_obj.Box.Width = icon.Node.Box.Width + Margin;
            SoundMgr.Instance.PlaySound(ItemSound);
            icon.Tweened(.22, share => icon.Node.Scale = new Vector3(.6f + .4f * share), Ease.Overshoot);
            yield return null;
            Awards_sr.Show(icon.Node);
        }
    }
}

/// <summary>One sum that counts up.</summary>
public sealed class GainLine : GainLineBase
{
    const float CountTime = .6f;

    public void ShowLevel(int level) => (icon_img.Node.Active, what_txt.Text, amount_txt.Text) = (false, "主公等級", $"{level}");

    public void ShowWinner(string name) => (icon_img.Node.Active, what_txt.Text, amount_txt.Text) = (false, "勝者", name);

    public void ShowHarm(long harm)
    {
        (icon_img.Node.Active, what_txt.Text) = (false, "造成傷害");
        Count(harm, "");
    }

    public void Show(ItemID what, int amount)
    {
        var row = ItemData.ConfigOf((int)what);
        icon_img.Show(row.icon);
        what_txt.Text = row.name;
        Count(amount, "+");
    }

    void Count(long amount, string sign) =>
        this.Tweened(CountTime, share => amount_txt.Text = sign + Util.Amount((long)Math.Round((double)amount * share)));
}
