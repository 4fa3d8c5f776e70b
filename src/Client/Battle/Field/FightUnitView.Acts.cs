using System.Numerics;
using JsonData;
using Qingshi.Art.Figures;
using Qingshi.Battle;
using Qingshi.Tables;

namespace Qingshi.Client.Battle;

// Motions, effects and voices.
partial class FightUnitView
{
    const int BlockSound = 100220, DodgeSound = 100661, CriticalSound = 100662;
    const float MountedCast = 1.25f, MinorHit = .62f, FocusAbove = .25f, FocusSize = 1.6f, HitBlend = .04f, HitFlash = .55f;

    /// <summary>A figure's sounds have its id times ten plus this.</summary>
    enum Voice { Attack = 1, Skill, ActiveSkill, Death = 5 }

    string _cast = "";
    int _lastStartEffect;
    Node? _activeSkillEffect;

    public void OnFightUnitMove(bool moving)
    {
        if (Unit.IsDead || _cheers) return;
        Actor.Moving = moving;
        _effects.RemoveEffect(Unit, MOVE_EFFECT);
        if (!moving) return;
        _effects.CreateEffect(Unit, MOVE_EFFECT, default, Node, loop: true);
        // A great skill that has ended the wave is still seen to its end.
        if (Unit.Fight.State == FightState.Fight) StopStartEffect();
    }

    /// <param name="factor">How much longer than its row says the cast takes.</param>
    public void OnFightUnitSkill(Skill skill, float factor, FightUnitView? target)
    {
        var (type, at) = ((SkillType)skill.type, target?.Node.Position);
        if (type == SkillType.NORMAL && Unit.Arange <= Unit.Fight.Rules.Numbers.SpoofArange) _foe = target;
        float speed = factor > 0 ? 1 / factor : 1;
        if (MotionOf(type) is { } motion)
        {
            // Whatever the weapon, it strikes when the skill takes effect.
            (_cast, _pace) = (motion, skill.cradle > 0 ? speed * (float)Actor.StrikeOf(motion) / skill.cradle : speed);
            Actor.Play(motion);
        }
        if ((SkillTarget)skill.target is SkillTarget.CUR or SkillTarget.ENEMY && at is { } foe) Face(foe);
        if (type == SkillType.ACTIVE) Say(Voice.ActiveSkill);
        if (skill.starteffect != 0)
        {
            var effect = _effects.CreateEffect(Unit, _lastStartEffect = skill.starteffect, default, Node, speed: speed);
            effect?.Scale = new(Unit.HorseId > 0 ? MountedCast : 1);
            if (type == SkillType.ACTIVE) (_activeSkillEffect = effect)?.Layer = Node.Layer;
        }
        if (skill.fulleffect != 0) ShowOnField(skill.fulleffect, MapMgr.Instance.GetMapPos(), 1, Unit.IsEnemy);
        else if (skill.attackeffect != 0 && at is { } place) ShowOnField(skill.attackeffect, place, speed, place.X < Node.Position.X);
    }

    /// <param name="id">A negative one is the same effect, never turned.</param>
    void ShowOnField(int id, Vector3 place, float speed, bool turned) =>
        Mirror(_effects.CreateEffect(Unit, Math.Abs(id), place, speed: speed), turned && id > 0);

    static string? MotionOf(SkillType type) => type switch
    {
        SkillType.NORMAL => "Attack",
        SkillType.AUTO => "Skill",
        SkillType.ACTIVE => "Skill2",
        SkillType.SPECIAL => "Special",
        _ => null,
    };

    static void Mirror(Node? effect, bool turned)
    {
        if (turned) effect?.Turn = new(0, 180, 0);
    }

    /// <summary>The weapon is heard when it lands, not when it is raised.</summary>
    public void OnSkillTakeEffect(Skill skill)
    {
        if (skill.type == (int)SkillType.NORMAL) Say(Voice.Attack);
        else if (skill.type == (int)SkillType.AUTO) Say(Voice.Skill);
        if (skill.casteffect == 0) return;
        Mirror(_effects.CreateFlyEffect(Unit, skill.casteffect, Node.Position, MapMgr.Instance.GetMapPos(), skill.casttime), Unit.IsEnemy);
    }

    /// <summary>The hit stands beside the body, which may be gone before it.</summary>
    /// <param name="loud">It is that of an active skill; those of other skills are smaller and leave the figure in sight.</param>
    public void OnFightUnitTakenEffect(SkillEffect effect, bool loud)
    {
        if (effect.hiteffect == 0) return;
        var hit = _effects.CreateEffect(Unit, effect.hiteffect, Node.Position);
        if (!loud && effect.isnormal == 0) hit?.Scale = new(MinorHit);
        Mirror(hit, _side < 0);
    }

    public void OnPlayHitAnim()
    {
        // Who is hit on his way runs on: he would glide if he flinched.
        if (Unit.IsDead || Actor.IsUnderWay) return;
        Actor.Play("Hit", HitBlend);
        StopStartEffect();
    }

    public void OnFightUnitPop(Pop pop)
    {
        if (pop.Amount < 0 && pop.Kind != EffectState.VigourDown) _figure.Flash = HitFlash;
        int sound = pop.Kind switch
        {
            EffectState.Block => BlockSound,
            EffectState.Dodge => DodgeSound,
            EffectState.Crit => CriticalSound,
            _ => 0,
        };
        if (sound != 0) SoundMgr.Instance.PlayOnce(sound);
    }

    public void OnFightUnitDie()
    {
        Actor.Play("Die", HitBlend);
        StopStartEffect();
        Say(Voice.Death);
        _effects.RemoveEffect(Unit);
        Mirror(_effects.CreateEffect(Unit, DEATH_EFFECT, Node.Position), _side < 0);
    }

    public void OnFightUnitInterrupt()
    {
        if (Unit.IsUsingActiveSkill || Unit.IsDead || _cheers) return;
        StopStartEffect();
        Actor.Play(Movements.Idle);
    }

    public void OnFightOver(bool won)
    {
        if (Unit.IsDead) return;
        OnFightUnitMove(false);
        _effects.RemoveEffect(Unit);
        _cheers = won != Unit.IsEnemy;
        if (_cheers) Actor.Play("Win");
    }

    public void OnFightUnitAddBuff(int visual, bool atFeet, bool add)
    {
        _effects.RemoveEffect(Unit, visual);
        if (add && !Unit.IsDead) _effects.CreateEffect(Unit, visual, new(0, atFeet ? 0 : Height, 0), Node, loop: true);
    }

    /// <summary>The marker stands over one enemy at a time.</summary>
    public void OnFightFocus(FightUnit target)
    {
        _effects.RemoveEffect(Unit, FOCUS_EFFECT);
        if (target != Unit) return;
        _effects.CreateEffect(Unit, FOCUS_EFFECT, new(0, Height + FocusAbove, 0), Node, loop: true)?.Scale = new(FocusSize);
    }

    /// <summary>Steps into the light of the second camera for an active skill, or out of it.</summary>
    public void OnRequestUnitPause(bool start)
    {
        (Node.Layer, _figure.Fine) = (start ? CamMgr.ActiveSkillLayer : Layers.Default, start);
        if (start) return;
        _activeSkillEffect?.Layer = Layers.Default;
        _activeSkillEffect = null;
    }

    void StopStartEffect()
    {
        if (_lastStartEffect != 0) _effects.RemoveEffect(Unit, _lastStartEffect);
        _lastStartEffect = 0;
    }

    /// <summary>Who isn't on the field yet is silent.</summary>
    void Say(Voice voice)
    {
        if (Node.Active) SoundMgr.Instance.PlayOnce(Unit.ResId * 10 + (int)voice);
    }
}
