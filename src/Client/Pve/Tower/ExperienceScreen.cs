using Qingshi.Client.Formations;
using Qingshi.Tables;

namespace Qingshi.Client.Pve;

/// <summary>The beacon tower: its tiers, the guardian of the next one and what he keeps.</summary>
[Screen(UIID.Tower)]
public sealed class ExperienceCtrl : UICtrlBase<ExperienceView>
{
    const int Rules = 1014, AskToSweep = 53, NothingToSweep = 2366;

    public override void OnInit()
    {
        mView.explain_btn.Clicked = () => UIFace.GetSingleton().Open(UIID.ArenaRule, Rules);
        mView.stub_btn.Clicked = () => UIFace.GetSingleton().Open(UIID.Stub, 0, StubType.PVE);
        mView.challenge_btn.Clicked = TowerModule.GetSiongleton().Challenge;
        mView.sweeping_btn.Clicked = Sweep;
    }

    public override void OnOpen()
    {
        Listen(EventConst.ONSTUBCHANGE, mView, nameof(mView.UpdateNowFC));
        mView.Change();
    }

    static void Sweep()
    {
        int highest = ExperienceMgr.Instance.Highest;
        if (highest == 0) CanvasView.Instance.AddNotice(NothingToSweep);
        else TipCtrl.Ask(AskToSweep, TowerModule.GetSiongleton().Sweep, null, $"{highest}");
    }

    [Scene("tower")]
    public static void Sample()
    {
        FormationScenes.SignIn();
        ExperienceMgr.Instance.Init(new() { Level = 16 });
        UIFace.GetSingleton().Open(UIID.Tower);
    }
}

public sealed class ExperienceView : ExperienceViewBase
{
    const float SlideHeight = 660, SlideTime = 1.6f;

    RowPool<TowerView> towerViews = null!;

    static ExperienceMgr Tower => ExperienceMgr.Instance;

    static JsonData.Tower Tier => JsonMgr.GetSingleton().GetTowerValue(Math.Min(Tower.NowTierNum, ExperienceMgr.MaxTierNum))!;

    public override void OnCreate() => towerViews = new(TowerBody);

    public void Change()
    {
        var tier = Tier;
        bool isTowerMax = Tower.NowTierNum > ExperienceMgr.MaxTierNum;
        (zhezhao_obj.Active, challenge_btn.Node.Active) = (isTowerMax, !isTowerMax);
        (tiernum_txt.Text, Name_txt.Text, FC_txt.Text) = ($"第 {tier.id} 層", $"守將　{tier.hero_name}", Util.Amount(tier.power));
        record_txt.Text = Tower.Highest == 0 ? "尚未登臺" : $"第 {Tower.Highest} 層";
        Image_img.Sprite = ResourceMgr.Instance.LoadSprite(tier.hero_dialogue);
        guardian.Show(tier.hero_model);
        rewards.Show(tier.first_reward.Select(award => new ItemData(award.item, award.num)));
        towerViews.Show(Tower.Towerid, (piece, id) => piece.NewRole(id));
        UpdateNowFC();
        if (Tower.isSliding) this.Tweened(SlideTime, share => parent_rect.Box.Position = new(0, SlideHeight * (1 - share)));
        Tower.isSliding = false;
    }

    public void UpdateNowFC()
    {
        int power = Role.Instance.GetStubFightPower(StubType.PVE);
        NowFC_txt.Text = Util.Amount(power);
        NowFC_txt.Style = Styles.Text(power < Tier.power ? "name unaffordable right" : "name gain right");
    }
}

/// <summary>One tier: its guardian until it is won, then its fire. The player stands on the highest that he has won.</summary>
public sealed class TowerView : TowerViewBase
{
    public void NewRole(int tierNum)
    {
        var (row, next) = (JsonMgr.GetSingleton().GetTowerValue(tierNum)!, ExperienceMgr.Instance.NowTierNum);
        bool isOwn = tierNum == next - 1;
        (tier_txt.Text, holder_txt.Text) = ($"第 {tierNum} 層", isOwn ? Role.Instance.RoleName : tierNum < next ? "烽火已燃" : row.hero_name);
        (lamplight_obj.Active, next_obj.Active, face_obj.Active) = (tierNum < next, tierNum == next, tierNum >= next - 1);
        int face = isOwn ? Role.Instance.HeadId : JsonMgr.GetSingleton().GetHeroByID(row.hero_model)!.headid;
        face_img.Sprite = ResourceMgr.Instance.LoadSprite(face);
    }
}
