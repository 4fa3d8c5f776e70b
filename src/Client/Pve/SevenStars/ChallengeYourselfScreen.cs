using System.Numerics;
using Qingshi.Client.Formations;
using Qingshi.Tables;
using static Qingshi.Tables.SevenStarRules;

namespace Qingshi.Client.Pve;

/// <summary>The altar under the Dipper, where each star is a fight against the player's own shadow.</summary>
[Screen(UIID.Sevenstar)]
public sealed class ChallengeYourselfCtrl : UICtrlBase<ChallengeYourselfView>
{
    const int Rules = 1006, AskToReset = 18, LitAlready = 2181, NotYet = 2182;

    static SevenStarModule Altar => SevenStarModule.GetSiongleton();

    public override void OnInit()
    {
        mView.Tell_btn.Clicked = () => UIFace.GetSingleton().Open(UIID.ArenaRule, Rules);
        mView.Replace_btn.Clicked = () => TipCtrl.Ask(AskToReset, Altar.Replace);
        mView.begin_btn.Clicked = () => openJMS(Role.Instance.SevenStar);
        mView.Weaken_btn.Clicked = () => mView.OnWeaken(true);
        mView.cancle_btn.Clicked = mView.WakenClose_btn.Clicked = mView.shade_btn.Clicked = () => mView.OnWeaken(false);
        mView.sure_btn.Clicked = Altar.Weaken;
    }

    public override void OnOpen()
    {
        Listen(EventConst.CHALLENGE, nameof(Challenge));
        Listen(EventConst.CHALLENGERESET, mView, nameof(mView.Init));
        Listen(EventConst.CHALLENGEBOXUPDATE, mView, nameof(mView.BoxUpdate));
        mView.Init(weakened: false);
    }

    public void Challenge() => Altar.Challenge();

    internal static void openJMS(int star)
    {
        var role = Role.Instance;
        if (star != role.SevenStar)
        {
            CanvasView.Instance.AddNotice(star < role.SevenStar ? LitAlready : NotYet);
            return;
        }
        var shadow = new Matchup(
            StubType.SevenStar, role.RoleId, null, role.HeadId, role.HeadCaseId, role.Level, role.RoleName, 0, role.CoprsName);
        UIFace.GetSingleton().Open(UIID.JourneyMonsterStub, shadow with { PowerRate = SevenStarModule.Difficulty });
    }

    [Scene("seven-stars")]
    public static void Sample()
    {
        FormationScenes.SignIn();
        var role = Role.Instance;
        (role.SevenStar, role.SevenStarWeakenTime, role.SevenStarReset, role.SevenStarBox) = (3, 2, 1, [Opened, Opened, Earned, 0, 0, 0, 0]);
        UIFace.GetSingleton().Open(UIID.Sevenstar);
    }

    [Scene("seven-stars-weaken")]
    public static void Weakening()
    {
        Sample();
        ZEventSystem.Dispatch(EventConst.CHALLENGERESET, true);
    }
}

public sealed class ChallengeYourselfView : ChallengeYourselfViewBase
{
    const int WeakeningTip = 1002;
    const float FinaleTime = 3;

    /// <summary>Where the backdrop has its stars, from the middle and upwards.</summary>
    static readonly Vector2[] s_dipper =
        [new(-440, 210), new(-300, 300), new(-170, 290), new(-10, 274), new(80, 172), new(260, 188), new(302, 308)];

    static readonly string[] s_weakened = ["攻擊", "防禦", "生命"];

    RowPool<DipperStar> _stars = null!;
    RowPool<StarChest> _chests = null!;

    public IEnumerable<StarChest> Chests => _chests.Rows;

    static Role Me => Role.Instance;

    static int Weakness => Me.SevenStarWeakenTime * PercentPerWeakening;

    public override void OnCreate()
    {
        (_stars, _chests) = (new(dipperStar), new(chest));
        EventListener.Get(weaken_rect).Press = () => BoostTip.Beside(weaken_rect, WeakeningTip, Weakness);
    }

    public void Init(bool weakened)
    {
        var altar = SevenStarModule.GetSiongleton();
        bool isDone = Me.SevenStar >= Stars;
        _stars.Show(s_dipper.Index(), (star, place) => star.Show(place.Index, place.Item));
        Cable_img.Share = JsonMgr.GetSingleton().GetSevenstarByID(Math.Min(Me.SevenStar + 1, Stars))!.cable;
        state_txt.Text = isDone ? "七星俱明" : $"{SevenStarModule.Names[Me.SevenStar]}幻影　實力為我軍的 {SevenStarModule.Difficulty * 100:0}%";
        (begin_btn.Usable, resets_txt.Text) = (!isDone, $"重置 {Me.SevenStarReset}");
        (weaken_rect.Active, weakness_txt.Text) = (Weakness > 0, $"幻影已削弱 {Weakness}%");
        shadow.Node.Active = !isDone;
        shadow.Show(Me.GetStubData(StubType.SevenStar).Concat(Me.GetStubData(StubType.PVE)).FirstOrDefault().Hero);
        BoxUpdate();
        OnWeaken(weakened);
        if (altar.isOpenChallengeYourself) this.Tweened(FinaleTime, Shine, share => share);
        altar.isOpenChallengeYourself = false;
    }

    public void BoxUpdate() => _chests.Show(Me.SevenStarBox.Take(Stars).Index(), (box, star) => box.Show(
        SevenStarModule.Names[star.Index], star.Item == Opened, star.Item == Earned,
        JsonMgr.GetSingleton().StarChest(Me.Level, star.Index), () => SevenStarModule.GetSiongleton().GetBox(star.Index)));

    public void OnWeaken(bool shown)
    {
        Weaken_obj.Active = shown;
        if (!shown) return;
        var changes = s_weakened.Select(name => ($"幻影{name}", $"-{Weakness}%", $"-{Weakness + PercentPerWeakening}%"));
        boost.Show(changes, WeakeningPrice(Me.SevenStarWeakenTime));
    }

    void Shine(float share) => (Long_obj.Get<Fade>()!.Alpha, Long_obj.Scale) = (MathF.Sin(share * MathF.PI), new(1 + share / 5));
}

public sealed class DipperStar : DipperStarBase
{
    public void Show(int star, Vector2 place)
    {
        int next = Role.Instance.SevenStar;
        (Node.Box.Position, name_txt.Text) = (place, SevenStarModule.Names[star]);
        (lit_obj.Active, Shade_rect.Active, name_txt.Node.Active) = (star < next, star == next, star <= next);
        Node.Get<Button>()!.Clicked = () => ChallengeYourselfCtrl.openJMS(star);
    }
}
