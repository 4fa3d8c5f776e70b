using Qingshi.Art.Figures;
using Qingshi.Client.Shop;
using Qingshi.Tables;

namespace Qingshi.Client.Pve;

/// <summary>The road west, with the opponent who bars it or the chest that he left.</summary>
[Screen(UIID.Journey)]
public sealed class JourneyCtrl : UICtrlBase<JourneyView>
{
    const int Rules = 1002;

    public override void OnInit()
    {
        var face = UIFace.GetSingleton();
        mView.tell_btn.Clicked = () => face.Open(UIID.ArenaRule, Rules);
        mView.redeem_btn.Clicked = () => ShopMgr.Instance.OpenUnitShop((int)ShopType.passbarriershop);
        mView.encourage_btn.Clicked = () => face.Open(UIID.JourneyEncourage);
        mView.replace_btn.Clicked = () => face.Open(UIID.JourneyReplace);
        mView.begin_btn.Clicked = Preview;
        EventListener.Get(mView.posmain_trf).OnClick = _ => Preview();
    }

    public override void OnOpen()
    {
        Listen(EventConst.JOURNEYREPLACE, mView, nameof(mView.ShowView));
        Listen(EventConst.JOURNEYENCOURAGE, mView, nameof(mView.SetEncourageIcon));
        mView.ShowView();
    }

    static void Preview()
    {
        if (Role.Instance.Journey?.Opponent is { } guard) UIFace.GetSingleton().Open(UIID.JourneyMonsterStub, guard.Matchup);
    }
}

public sealed class JourneyView : JourneyViewBase
{
    const int EncouragementTip = 1001, PercentPerEncouragement = 10;

    RowPool<JourneyGuard> positions = null!;

    static int Encouragement => (Role.Instance.Journey?.BuffID ?? 0) * PercentPerEncouragement;

    public override void OnCreate()
    {
        positions = new(guard);
        get_btn.Clicked = box_obj.Get<Button>()!.Clicked = chest.Open;
        EventListener.Get(encourage_obj).Press = () => BoostTip.Beside(encourage_obj, EncouragementTip, Encouragement);
    }

    public void ShowView()
    {
        if (Role.Instance.Journey is not { } journey)
        {
            EDebug.LogError("过关斩将数据是空的");
            return;
        }
        int left = BattleModule.RestartsLeft;
        replace_txt.Text = $"今日可重新出發 {left}/{JsonMgr.GetSingleton().JourneysADay(Role.Instance.Vip)}";
        replace_txt.Style = Styles.Text(left < 1 ? "label lacquer unaffordable centred" : "label lacquer centred");
        state_txt.Text = $"第 {journey.Stage}/{JourneyRules.Stages} 關";
        name_img.Sprite = ResourceMgr.Instance.LoadSprite(journey.JsonData.ground);
        name_img.TakeOwnSize();
        (normal_obj.Active, hard_obj.Active) = (journey.IsNormal, !journey.IsNormal);
        SetEncourageIcon();
        road.Show(journey);

        get_btn.Node.Active = box_obj.Active = journey.HasChest;
        (begin_btn.Node.Active, begin_btn.Usable) = (!journey.HasChest, journey.Opponent != null);
        (foe_obj.Active, done_txt.Node.Active) = (journey.Opponent != null, journey.Level >= JourneyRules.Finished);
        if (journey.HasChest) chest.Shut();
        if (journey.Opponent is { } opponent) ShowOpponent(opponent, journey.MonsterRemain);
    }

    public void SetEncourageIcon() => (encourage_obj.Active, bonus_txt.Text) = (Encouragement > 0, $"全軍激勵 +{Encouragement}%");

    void ShowOpponent(JourneyMonster opponent, List<JourneyResidue> residues)
    {
        (foe_txt.Text, power_txt.Text) = (opponent.Card.Nickname, $"戰力 {Util.Amount(opponent.Power)}");
        var figure = ResourceMgr.Instance.LoadResource((int)opponent.Card.ImageId) as Node;
        if (figure?.Get<FigureModel>()?.Spec is { } spec) posmain_trf.Get<FigureStand>()!.Show(spec);
        var heroes = opponent.LineUp.ConvertAll(seat => seat.Hero);
        var standing = heroes.Select(hero => (Hero: hero, Left: residues.Find(left => left.heroID == hero.HeroId)))
            .Where(one => one.Left?.Hp != 0);
        positions.Show(standing, (place, one) => place.Show(heroes, one.Hero, one.Left));
    }
}

/// <summary>One of the opponent's heroes, with the health that he has left.</summary>
public sealed class JourneyGuard : JourneyGuardBase
{
    public void Show(List<HeroData> lineUp, HeroData hero, JourneyResidue? left)
    {
        figure.Show(hero.HeroId);
        health_img.Node.Get<Surface>()!.Traits = new() { Kingdom = Kingdom.Shu };
        (name_txt.Text, health_img.Share) = (hero.JsonData.name, left == null ? 1 : (float)left.Hp / Math.Max(1, left.MaxHp));
        EventListener.Get(figure).OnClick = _ => UIFace.GetSingleton().Open(UIID.JourneyMatchInfo, lineUp, lineUp.IndexOf(hero));
    }
}

/// <summary>The painted scroll, rolled to where the player stands.</summary>
public sealed class JourneyRoad : JourneyRoadBase
{
    /// <summary>How far the scroll can move either way before its end shows.</summary>
    const float Reach = 1920, RollTime = 1.2f;

    RowPool<JourneyStop>? _stops;

    public void Show(JourneyData journey)
    {
        float to = Math.Clamp(-journey.JsonData.position[0], -Reach, Reach), from = _stops == null ? to : scroll_obj.Box.Position.X;
        (_stops ??= new(stop)).Show(JsonMgr.GetSingleton().GetJourneyArray(), (mark, stage) => mark.Show(stage, journey.Level));
        scroll_obj.Box.Position = new(from, 0);
        if (from != to) this.Tweened(RollTime, share => scroll_obj.Box.Position = new(float.Lerp(from, to, share), 0));
    }
}

public sealed class JourneyStop : JourneyStopBase
{
    public void Show(JsonData.Journey stage, int progress)
    {
        int fight = 2 * stage.ID - 1;
        (Node.Box.Position, name_txt.Text) = (new(stage.position[0], stage.position[1]), $"{stage.ID} {stage.name}");
        foreach (var (mark, shown) in new[] { (ahead_img, progress < fight), (open_img, progress == fight), (won_img, progress > fight) })
        {
            mark.TakeOwnSize();
            mark.Node.Active = shown;
        }
        arrow_obj.Active = JourneyRules.StageOf(progress) == stage.ID;
    }
}

/// <summary>It rattles open, and only then is its content asked for.</summary>
public sealed class JourneyChest : JourneyChestBase
{
    const int OpeningSound = 100621;
    const float OpeningTime = .7f, Swings = 6, Degrees = 14;

    double _openedAt = double.NegativeInfinity;

    public void Shut() => kong.Active = true;

    public void Open()
    {
        if (Clock.RealNow < _openedAt + 2 * OpeningTime) return;
        (_openedAt, kong.Active) = (Clock.RealNow, false);
        SoundMgr.Instance.PlaySound(OpeningSound);
        this.Tweened(OpeningTime, share => chest_img.Node.Turn = new(0, 0, Degrees * MathF.Sin(share * Swings * MathF.PI)),
            done: () => BattleModule.GetSiongleton().OnJourneyRequest(JourneyStep.Chest));
    }
}
