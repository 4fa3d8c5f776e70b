using System.Collections;
using System.Numerics;
using JsonData;
using Qingshi.Art.Shows;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

/// <summary>The card comes with its back up and turns; then the hero steps out of it. The rarer he is, the more light there is.</summary>
public sealed class ShowHeroView : ShowHeroViewBase
{
    const int CardSound = 100623, StarSound = 100616, CardBack = 12401, Ground = 10523, PiecesLine = 2378;
    const int RingEffect = 10515, PetalEffect = 10516, StarEffect = 10517;
    const double CardTime = 3.2, ButtonAfter = .75, Turning = .2;

    static readonly Vector3 s_onPodium = new(1, .66f, 1), s_aroundHer = new(1.3f), s_sparkle = new(2);

    Routine? _show;

    public static Node MakeCard(string name)
    {
        if (!int.TryParse(name, out int hero)) return Layouts.Make("HeroCardBack", null);
        var card = Layouts.Make<HeroCard>(null);
        card.Show(JsonMgr.GetSingleton().GetHeroByID(hero)!);
        return card.Node;
    }

    public static Node MakeGround(string _) => Layouts.Make("ShowcaseGround", null);

    public override void OnCreate() => Place(Ground, bg_obj);

    public void ShowHero(Hero row)
    {
        Stop();
        _show = Run(Steps(row));
    }

    public void Stop()
    {
        _show?.Stop();
        figure.Clear();
        card_obj.DestroyChildren();
        sure_btn.Node.Active = model_obj.Active = burst_obj.Active = sparks_obj.Active = rays_img.Node.Active = false;
    }

    IEnumerator Steps(Hero row)
    {
        double start = Clock.RealNow;
        SoundMgr.Instance.PlaySound(CardSound);
        veil_obj.Get<Surface>()!.Alpha = 1;
        Place(CardBack, card_obj);
        yield return this.Tweened(.5, share => card_obj.Scale = new(.3f + .7f * share), Ease.Overshoot);
        yield return TurnAway();
        card_obj.DestroyChildren();
        var card = Place(row.effect, card_obj)?.Get<HeroCard>();
        card?.SetStars(0);
        Shine(row);
        yield return this.Tweened(.3, share => card_obj.Scale = new(share, 1, 1), Ease.Overshoot);
        if (card != null) yield return Run(Star(card, row.initstar));
        while (Clock.RealNow - start < CardTime - Turning) yield return null;
        yield return TurnAway();
        Guarded.Call(() => ResLoad(row));
        yield return this.Tweened(ButtonAfter, StepOut);
        sure_btn.Node.Active = true;
    }

    IEnumerator Star(HeroCard card, int num)
    {
        for (int star = 1; star <= num; star++)
        {
            card.SetStars(star);
            if (Place(StarEffect, card.Stars.Last()) is { } sparkle) sparkle.Scale = s_sparkle;
            SoundMgr.Instance.PlaySound(StarSound);
            yield return this.Tweened(.1, share => card_obj.Scale = new(1.03f - .03f * share));
        }
    }

    Routine TurnAway() => this.Tweened(Turning, share => card_obj.Scale = new(1 - share, 1 + .06f * share, 1), Ease.In);

    void Shine(Hero row)
    {
        int grade = HeroRules.Grade(row);
        (rays_img.Node.Active, rays_img.Colour) = (true, HeroCard.LightOf(row));
        rays_img.Alpha = .4f + .15f * grade;
        this.Tweened(.6, share => rays_img.Node.Scale = new(share * (.7f + .2f * grade)));
        sparks_obj.Get<Particles>()!.Rate = 2 * grade * grade;
        burst_obj.Get<Particles>()!.Burst = 20 * grade;
        sparks_obj.Active = burst_obj.Active = true;
    }

    void ResLoad(Hero row)
    {
        card_obj.DestroyChildren();
        model_obj.Active = true;
        burst_obj.Get<Particles>()!.Play();
        plate.Show(row, row.initstar);
        motto_txt.Text = HeroPlate.Motto(row);
        var hero = HeroMgr.Instance.GetHeroData(row.ID);
        piece_obj.Active = hero is { isPiece: true };
        piece_txt.Text = JsonMgr.GetSingleton().Text(PiecesLine, hero?.StarGrow.sellnum);
        figure.Show(row.ID);
        figure.Call(0);
        // Painted flat, the effect lies behind him.
        if ((ResourceMgr.Instance.LoadResource(row.sex >= 1 ? RingEffect : PetalEffect) as Node)?.Get<EffectModel>() is { } effect)
            effect_obj.GetOrAdd<EffectPicture>().Show = effect.Show;
        effect_obj.Scale = row.sex >= 1 ? s_onPodium : s_aroundHer;
    }

    void StepOut(float share)
    {
        figure.Node.Scale = new(.6f + .4f * share);
        model_obj.GetOrAdd<Fade>().Alpha = Math.Min(1, 2 * share);
        veil_obj.Get<Surface>()!.Alpha = 1 - .6f * share;
    }

    static Node? Place(int resource, Node parent)
    {
        var node = ResourceMgr.Instance.Place(resource, parent);
        node?.Box.Fill();
        return node;
    }
}
