using System.Collections;
using System.Numerics;
using Qingshi.Art.Models;
using Qingshi.Client.Campaign;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Tables;
using static Qingshi.Tables.SevenStarRules;

namespace Qingshi.Client.SevenStars;

public sealed class ChallengeYourselfView : ChallengeYourselfViewBase
{
    const int WeakeningTip = 1002;

    /// <summary>The dragon in the sky: how faint it is at rest, how large at its brightest, and the seconds there and back.</summary>
    const float Faint = .23f, Swollen = 1.2f, RiseTime = .85f, FadeTime = 2;
    const float DragonTilt = 16, DragonRoom = 2.6f, DragonFar = 12;

    /// <summary>The shadows stand in a bow before the altar: so far apart, and so much nearer with each step outwards.</summary>
    const float ShadowsApart = 200, ShadowsForward = 18;

    /// <summary>Where the backdrop has its stars, from the middle and upwards.</summary>
    static readonly Vector2[] s_dipper =
        [new(-440, 210), new(-300, 300), new(-170, 290), new(-10, 274), new(80, 172), new(260, 188), new(302, 308)];

    static readonly string[] s_weakened = ["攻擊", "防禦", "生命"];

    RowPool<DipperStar> _stars = null!;
    RowPool<StarChest> BoxArray = null!;
    RowPool<HeroFigure> _shadows = null!;
    Node? _dragon;

    public IEnumerable<StarChest> Chests => BoxArray.Rows;

    static Role Me => Role.Instance;

    /// <summary>Of the shadows, in hundredths.</summary>
    internal static int Weakness => Me.SevenStarWeakenTime * PercentPerWeakening;

    public override void OnCreate()
    {
        (_stars, BoxArray, _shadows) = (new(dipperStar), new(chest), new(shadow));
        EventListener.Get(weaken_rect).Press = () => BoostTip.Beside(weaken_rect, WeakeningTip, Weakness);
    }

    public override void Redraw()
    {
        var altar = ChallengeYourselfMgr.Instance;
        bool isDone = Me.SevenStar >= Stars;
        _stars.Show(s_dipper.Index(), (star, place) => star.Show(place.Index, place.Item));
        Cable_img.Share = JsonMgr.GetSingleton().GetSevenstarByID(Math.Min(Me.SevenStar + 1, Stars))!.cable;
        state_txt.Text = isDone ? "七星俱明" : $"{SevenStarModule.Names[Me.SevenStar]}幻影　實力為我軍的 {SevenStarModule.Difficulty * 100:0}%";
        (begin_btn.Hindrance, resets_txt.Text) = (isDone ? "七星已全部點亮，重置後再來。" : null, $"重置 {Me.SevenStarReset}");
        Replace_btn.Hindrance = SevenStarModule.WhyNoReset;
        (begin_dot.Node.Active, reset_dot.Node.Active) = (!isDone, isDone && Replace_btn.Usable);
        Weaken_btn.Hindrance = SevenStarModule.WhyNoWeakening;
        (weaken_rect.Active, weakness_txt.Text) = (Weakness > 0, $"幻影已削弱 {Weakness}%");
        ShowShadows();
        BoxUpdate();
        OnWeaken(Weaken_obj.Active);
        ShowDragon(isDone);
        if (isDone && altar.isOpenChallengeYourself) Run(Finale());
        altar.isOpenChallengeYourself = false;
    }

    /// <summary>Those whom the player will meet: his own line-up for the altar, and until he has one, that of the campaign.</summary>
    public void ShowShadows()
    {
        var lineUp = Me.LineUp(StubType.SevenStar);
        _shadows.Show(lineUp.Take(Me.SevenStar < Stars ? lineUp.Count : 0).Index(), (figure, seat) =>
        {
            float aside = seat.Index - (lineUp.Count - 1) / 2f;
            figure.Node.Box.Position = new(ShadowsApart * aside, -ShadowsForward * Math.Abs(aside));
            figure.Show(seat.Item.Hero);
        });
    }

    public void BoxUpdate() => BoxArray.Show(Me.SevenStarBox.Take(Stars).Index(), (box, star) => box.Show(
        SevenStarModule.Names[star.Index], star.Item == Opened, star.Item == Earned,
        JsonMgr.GetSingleton().StarChest(Me.Level, star.Index), () => SevenStarModule.GetSiongleton().GetBox(star.Index)));

    public void OnWeaken(bool shown)
    {
        Weaken_obj.Active = shown;
        if (!shown) return;
        var changes = s_weakened.Select(name => ($"幻影{name}", $"-{Weakness}%", $"-{Weakness + PercentPerWeakening}%"));
        boost.Offer(SevenStarModule.WhyNoWeakening, changes, WeakeningPrice(Me.SevenStarWeakenTime), sure_btn);
    }

    /// <summary>The backdrop covers a window of any shape, and the stars stay on it.</summary>
    protected override void Frame()
    {
        var room = Display.Units / new Vector2(AppMgr.DesignWidth, AppMgr.DesignHeight);
        SevenStar.Scale = new(Math.Max(room.X, room.Y));
    }

    protected override void Destroyed()
    {
        if (_dragon.Exists()) _dragon.DestroyNow();
        base.Destroyed();
    }

    /// <summary>Once all seven stars are lit, a dragon circles below them.</summary>
    void ShowDragon(bool shown)
    {
        Long_bb.Node.Active = shown;
        if (!shown || _dragon.Exists()) return;
        _dragon = new("dragon", NodeTree.Scene) { Turn = new(-DragonTilt, 0, 0) };
        _dragon.Add(new CreatureModel(new Dragon()));
        Long_bb.OrthoSize = DragonRoom;
        Long_bb.Stand(_dragon, new(0, 0, DragonFar));
        Shine(0);
    }

    IEnumerator Finale()
    {
        yield return this.Tweened(RiseTime, Shine, share => share);
        yield return this.Tweened(FadeTime, share => Shine(1 - share), share => share);
    }

    void Shine(float share) => (Long_bb.Alpha, Long_bb.Node.Scale) = (float.Lerp(Faint, 1, share), new(float.Lerp(1, Swollen, share)));
}

public sealed class DipperStar : DipperStarBase
{
    public void Show(int star, Vector2 place)
    {
        int next = Role.Instance.SevenStar;
        (Node.Name, Node.Box.Position, name_txt.Text) = ($"{(DipperStarName)star}", place, SevenStarModule.Names[star]);
        Shade_rect.Turn = new(0, 0, 90); // from the side: above the highest star is the title of a wide window
        (lit_obj.Active, Shade_rect.Active, name_txt.Node.Active) = (star < next, star == next, star <= next);
        Node.Get<Button>()!.Clicked = () => ChallengeYourselfCtrl.openJMS(star);
    }
}
