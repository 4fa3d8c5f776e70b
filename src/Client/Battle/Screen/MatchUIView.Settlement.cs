using System.Collections;
using System.Numerics;
using Qingshi.Art.Shows;
using Qingshi.Battle;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Tables;
using ControlState = Qingshi.Engine.ControlState;

namespace Qingshi.Client.Battle;

// The crest that is raised over the field, and the result that comes in below it.
partial class MatchUIView
{
    const int MostStars = 3, SmallStage = 2, StarBurst = 10520, StarSound = 100605;
    const float CrestOverField = 250, CrestOverResult = 345, CrestWithoutStars = 285;
    const float Neglect = 8; // seconds; whoever taps is sooner, even when he chooses his moment
    const float CrestShrinks = .8f, MiddleStar = 1.25f, ResultTime = .35f, WakingTime = .8f;

    readonly Wait _starGap = new(.2);
    Verdict? _verdict;

    /// <summary>The fight is over: nothing can be ordered any more.</summary>
    public void HideControls()
    {
        pause_btn.Node.Active = speed_btn.Node.Active = auto_fight_btn.Node.Active = false;
        Focus = FocusState.Disable;
    }

    public void HideBars() => Top_obj.Active = Bottom_obj.Active = Info_obj.Active = ActiveSkill_obj.Active = Treasure_rect.Active = false;

    public void ShowWaking()
    {
        waking_obj.Active = true;
        waking_obj.Add(new AlphaTween { from = 0, to = 1, duration = WakingTime, ignoreTimeScale = true }).PlayForward();
    }

    public void ShowVerdict(Verdict verdict)
    {
        if (_verdict == verdict) return;
        _verdict = verdict;
        crest_obj.Get<EffectPicture>()?.Remove();
        crest_obj.Box.Position = new(0, CrestOverField);
        crest_obj.Add(new EffectPicture { Show = Show.Find($"{verdict}_crest".ToLowerInvariant()) });
    }

    public void OpenSettlement(bool win, IReadOnlyList<FightUnit> fighters, SettlementParam param)
    {
        ShowVerdict(Fights.Instance.Kind.VerdictOf(win));
        HideBars();
        Unanswered_obj.Active = false;
        var panel = win ? victory.Node : Fail_obj;
        Result_obj.Active = panel.Active = true;
        bool stars = win && (param.Type == SettlementType.Activity || param.Type == SettlementType.PVE && IsLarge(_plan.StageId));
        float height = stars ? CrestOverResult : CrestWithoutStars, size = stars ? CrestShrinks : (1 + CrestShrinks) / 2;
        this.Tweened(ResultTime, share =>
        {
            Result_obj.Get<Fade>()!.Alpha = panel.Get<Fade>()!.Alpha = share;
            crest_obj.Box.Position = new(0, float.Lerp(CrestOverField, height, share));
            crest_obj.Scale = new(float.Lerp(1, size, share));
        });
        (news_txt.Node.Active, news_txt.Text) = (param.News != "", param.News);
        UpGradeBg.Active = !Logic.ReplayFight;
        Advise();
        if (!win) return;
        victory.Show(fighters, param);
        ButtonsOf(param.Type).Active = true;
        (PVENext_btn.Node.Active, PVEActivity_btn.Node.Active) = (param.Type == SettlementType.PVE, param.Type == SettlementType.Activity);
        PVERetry_btn.Node.Active = stars;
        // Somebody waits for him at home: then there is no other way.
        if (Fights.Instance.LeadsHome(PVEBack_btn.Node)) PVENext_btn.Node.Active = PVERetry_btn.Node.Active = false;
        if (stars) Run(Star(param.Star));
    }

    /// <summary>What would have turned the defeat, as long as the player hasn't done it.</summary>
    void Advise()
    {
        var kind = Fights.Instance.Kind;
        string? advice = kind.Advice;
        advice_txt.Text = advice ?? LineUps.Lack(kind.LineUp, kind.Recommended, kind.VictoriesToLevel)
            ?? (Heads.Values.Any(head => head.LongestWait > Neglect)
                ? "有武將士氣已滿，卻沒等到號令：點亮起的頭像，或開啟「自動」" : "勝敗乃兵家常事，整軍再戰");
        // What doesn't help, or isn't open yet, can't be the way out of a defeat.
        UpgradeHero_btn.Node.Active = advice == null;
        foreach (var (way, function) in new[] { (UpgradeEquip_btn, GameFunction.Forge), (UpgradeWorship_btn, GameFunction.Divination) })
            way.Node.Active = advice == null && Role.Instance.HasOpen(function);
    }

    /// <summary>A small stage has no stars, and is fought only once.</summary>
    static bool IsLarge(int stage) => JsonMgr.GetSingleton().GetCopyLevelByID(stage)?.type != SmallStage;

    Node ButtonsOf(SettlementType type) => type switch
    {
        SettlementType.PVE or SettlementType.Activity => PVESuccess_obj,
        SettlementType.Rob or SettlementType.Tower or SettlementType.Invasion => RobSuccess_obj,
        _ => PVPSuccess_obj,
    };

    /// <summary>Three empty stars, of which those that were won are struck in one by one.</summary>
    IEnumerator Star(int num)
    {
        stars_obj.Active = true;
        var stars = Enumerable.Range(0, MostStars).Select(_ => star.Clone(stars_obj)).ToArray();
        foreach (var empty in stars) (empty.Active, empty.Get<Surface>()!.State) = (true, ControlState.Empty);
        stars[MostStars / 2].Box.Size *= MiddleStar;
        foreach (var won in stars.Take(num))
        {
            yield return _starGap;
            won.Get<Surface>()!.State = ControlState.Normal;
            ResourceMgr.Instance.Place(StarBurst, won);
            SoundMgr.Instance.PlaySound(StarSound);
            this.Tweened(.3, share => won.Scale = new Vector3(2 - share), Ease.Overshoot);
        }
        missing_txt.Node.Active = num < MostStars;
        missing_txt.Text = $"倒下 {Logic.Fighters.Count(unit => unit.IsDead)} 人\n無人倒下，才得三星";
    }
}
