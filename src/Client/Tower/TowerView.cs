using Qingshi.Art.Figures;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Tower;

/// <summary>One tier: its guardian until it is won, then its fires. The player stands on the highest that he has won.</summary>
public sealed class TowerView : TowerViewBase
{
    public int TierNum { get; private set; }

    public bool isTheTop => TierNum == ExperienceMgr.MaxTierNum;

    public void NewRole(int tierNum)
    {
        var (row, next) = (JsonMgr.GetSingleton().GetTowerValue(tierNum)!, ExperienceMgr.Instance.NowTierNum);
        bool isWon = tierNum < next, isOwn = tierNum == next - 1;
        (TierNum, tier.Text) = (tierNum, string.Format(tier.Text, tierNum));
        (lamplight_obj.Active, next_obj.Active, RawImage.Node.Active) = (isWon, tierNum == next, isOwn || !isWon);
        holder_txt.Text = isOwn ? Role.Instance.RoleName : isWon ? "烽火已燃" : row.hero_name;
        if (isOwn) StePlayer();
        else if (!isWon) RawImage.Show(row.hero_model);
    }

    void StePlayer()
    {
        var look = ResourceMgr.Instance.LoadResource(Role.Instance.Imageid) as Node;
        if (look?.Get<FigureModel>()?.Spec is { } spec) RawImage.Node.Get<FigureStand>()!.Show(spec);
    }
}
