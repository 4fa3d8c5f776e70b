using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Tower;

public sealed class ExperienceView : ExperienceViewBase
{
    const int LowSky = 20421, HighSky = 20422, MiddleSky = 20423;

    /// <summary>From one floor to the next: usually, above the foot, and below the summit.</summary>
    const float Interval = 230, FootHeight = 310, SummitRise = 250;

    /// <summary>Heights on the screen: of the player's floor, and the least of the highest floor that is drawn and of the summit.</summary>
    const float OwnFloor = 170, TopFloor = 770, SummitFloor = 470;

    const float SkySlide = 920, SlideSpeed = 200;

    /// <summary>The tier for which the tower stands.</summary>
    int _shown;

    /// <summary>The pieces of the tower, lowest first.</summary>
    public List<TowerView> towerViews { get; } = [];

    static ExperienceMgr Tower => ExperienceMgr.Instance;

    static int MaxTierNum => ExperienceMgr.MaxTierNum;

    static bool isTowerMax => Tower.NowTierNum > MaxTierNum;

    /// <summary>The tier that the sheet tells of.</summary>
    static JsonData.Tower Tier => JsonMgr.GetSingleton().GetTowerValue(Math.Min(Tower.NowTierNum, MaxTierNum))!;

    public override void Redraw()
    {
        if (_shown != Tower.NowTierNum) Change();
        sweeping_obj.Get<Button>()!.Hindrance = Tower.Highest == 0 ? JsonMgr.GetSingleton().Text(ErrorConst.還沒有打贏烽火臺)
            : Tower.HasSwept ? TowerRules.SweptToday : null;
        UpdateNowFC();
    }

    public void Change()
    {
        var tier = Tier;
        _shown = Tower.NowTierNum;
        (zhezhao_obj.Active, challenge_obj.Active) = (isTowerMax, !isTowerMax);
        (tiernum_txt.Text, Name_txt.Text, motto_txt.Text) = ($"第 {tier.id} 層", tier.hero_name, tier.motto);
        (FC_txt.Text, record_txt.Text) = (Util.Amount(tier.power), Tower.Highest == 0 ? "尚未登臺" : $"第 {Tower.Highest} 層");
        Image_img.Show(tier.hero_dialogue);
        SetItemView(tier.first_reward);
        InitTower(Tower.GetTowerID(tier.id));
        SetBJImg(GetBJImgID());
        float rest = HeightFor(OwnFloor);
        parent_rect.Box.Position = parent_rect.Box.Position with { Y = rest };
        if (Tower.isSliding) Slide(HeightFor(TopFloor), rest);
    }

    public void UpdateNowFC()
    {
        int power = Role.Instance.GetStubFightPower(StubType.PVE);
        NowFC_txt.Text = Util.Amount(power);
        NowFC_txt.Style = Styles.Text(power < Tier.power ? "name unaffordable right" : "name gain right");
    }

    /// <summary>The sky behind the tower, and the one above it that a slide brings down.</summary>
    public (int Lower, int Upper) GetBJImgID() => (towerViews[^1].isTheTop, towerViews[0].TierNum) switch
    {
        (true, var lowest) when lowest == MaxTierNum - ExperienceMgr.Group => (HighSky, MiddleSky),
        (true, _) => (MiddleSky, HighSky),
        (_, 1) => (LowSky, MiddleSky),
        _ => (MiddleSky, MiddleSky),
    };

    void SetBJImg((int Lower, int Upper) skies)
    {
        experienceBJ_img.Show(skies.Lower);
        experienceBJ1_img.Show(skies.Upper);
        experienceBJ_img.Node.Box.Position = default;
        experienceBJ1_img.Node.Active = Tower.isSliding;
    }

    /// <summary>The sky is painted for the usual shape of a window, and reaches the edges of a higher one.</summary>
    protected override void Frame() => experienceBJ_img.Node.Scale = new(Math.Max(1, Node.Box.Height / AppMgr.DesignHeight));

    void SetItemView(JsonData.BattleAward[] awards)
    {
        rewards.Show(awards.Select(award => new ItemData(award.item, award.num)));
        foreach (var icon in rewards.Icons) (icon.First_time_obj.Active, icon.IsTaken) = (!isTowerMax, isTowerMax);
    }

    /// <summary>One piece more than the window leads down into the clouds; below the summit, as many as fill the screen.</summary>
    void InitTower(List<int> window)
    {
        towerViews.ForEach(piece => piece.Node.DestroyNow());
        towerViews.Clear();
        int highest = Math.Min(window[0], MaxTierNum), lowest = window[^1] > 2 ? window[^1] - 1 : window[^1];
        if (highest == MaxTierNum) lowest = Math.Clamp(highest - ExperienceMgr.Group, 1, lowest);
        float floor = 0;
        for (int tier = lowest; tier <= highest; tier++)
        {
            var piece = (tier == MaxTierNum ? TowerTheTop : tier == 1 ? TowerBottom : TowerBody).Copy();
            (piece.Node.Active, piece.Node.Box.Position) = (true, new(0, floor));
            piece.NewRole(tier);
            towerViews.Add(piece);
            floor += tier == 1 ? FootHeight : tier + 1 == MaxTierNum ? SummitRise : Interval;
        }
    }

    /// <summary>Where the tower stands when the player's floor is at a height, unless one of its cut ends would then show.</summary>
    float HeightFor(float ownFloor)
    {
        var (own, top) = (towerViews.Find(piece => piece.TierNum == Tower.Highest) ?? towerViews[0], towerViews[^1]);
        // Above the summit is sky; any other piece goes on beyond the upper edge, also in a high window.
        float least = (top.isTheTop ? SummitFloor : TopFloor + Node.Box.Height - AppMgr.DesignHeight) - top.Node.Box.Position.Y;
        return Math.Min(OwnFloor, Math.Max(least, ownFloor - own.Node.Box.Position.Y));
    }

    void Slide(float from, float to)
    {
        this.Tweened(SkySlide / SlideSpeed, Move, share => share * share * (3 - 2 * share), Tower.EndSliding);

        void Move(float share)
        {
            experienceBJ_img.Node.Box.Position = new(0, -SkySlide * share);
            parent_rect.Box.Position = parent_rect.Box.Position with { Y = float.Lerp(from, to, share) };
        }
    }
}
