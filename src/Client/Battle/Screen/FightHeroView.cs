using System.Numerics;
using Qingshi.Battle;
using Qingshi.Tables;

namespace Qingshi.Client.Battle;

/// <summary>A hero's head in the bottom row. It glows when his vigour is full; a click then fires his active skill.</summary>
public sealed class FightHeroView : FightHeroViewBase
{
    const int ReadySound = 100663;
    const float GlowTime = 1.4f, VigourSpeed = 3;

    HealthBar _health;
    float _ready;

    public FightUnit Unit { get; private set; } = null!;

    public bool IsActiveSkillEnable
    {
        get;
        private set
        {
            if (field == value) return;
            field = fire_obj.Active = value;
            ui_heroheadview.SetSelect(value);
            if (!value) return;
            SoundMgr.Instance.PlayOnce(ReadySound);
            this.Tweened(.25, share => Node.Scale = new Vector3(1.15f - .15f * share));
            Fights.Instance.SkillReady?.Invoke();
        }
    }

    /// <summary>The most seconds for which his skill has stood ready until the player tapped him, or never did.</summary>
    public float LongestWait { get; private set; }

    public void InitHero(FightUnit unit)
    {
        Unit = unit;
        ui_heroheadview.SetHeroInfo(unit.HeadID, unit.Rare, unit.Star, unit.Level);
        ui_heroheadview.DisableClick();
        if (unit.SkillMgrObj.ActiveSkill != 0 && JsonMgr.GetSingleton().GetSkillByID(unit.SkillMgrObj.ActiveSkill) is { } skill)
            skill_img.Show(skill.icon);
        (_health, vigour_img.Share) = (new(hp_img, unit), unit.VigourRate);
        Frame();
    }

    protected override void Frame()
    {
        if (Unit == null) return;
        float vigour = Unit.IsDead ? 0 : Unit.VigourRate;
        _health.Show(Unit.IsDead ? 0 : Unit.HpRate);
        vigour_img.Share = Ways.Towards(vigour_img.Share, vigour, VigourSpeed * Clock.Delta);
        ui_heroheadview.SetDie(Unit.IsDead);
        ui_heroheadview.Head_img.Grey = Unit.IsDead;
        VigourEffect_obj.Active = vigour >= 1;
        if (vigour >= 1) VigourEffect_obj.Get<Surface>()!.Alpha = .8f + .2f * (float)Math.Sin(Math.Tau * Clock.RealNow / GlowTime);
        IsActiveSkillEnable = Unit.SkillMgrObj.IsActiveSkillEnable();
        if (vigour < 1) _ready = 0;
        else if (IsActiveSkillEnable && !Unit.Fight.FightPause) LongestWait = Math.Max(LongestWait, _ready += Clock.Delta);
    }
}
