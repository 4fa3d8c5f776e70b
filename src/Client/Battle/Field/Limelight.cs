using Qingshi.Art.Shows;

namespace Qingshi.Client.Battle;

/// <summary>
/// The moment of an active skill: night falls on the field and a light stands behind the caster. Both linger a little after
/// the fight goes on, so that the blows land in the dark.
/// </summary>
sealed class Limelight(EffectMgr effects, CamMgr camera)
{
    const int Veil = 10529, Light = 10530;
    const float FadeIn = .12f, Lingers = .3f, FadeOut = .25f;

    readonly Dictionary<FightUnitView, Node?> _lights = [];
    readonly HashSet<FightUnitView> _casters = [];
    Node? _veil;
    float _darkness, _since;
    long _changedAt;

    public void OnRequestUnitPause(FightUnitView caster, bool start)
    {
        if (!(start ? _casters.Add(caster) : _casters.Remove(caster))) return;
        caster.OnRequestUnitPause(start);
        camera.OnUnitPause(_casters.Count > 0);
        (camera.Holds, _changedAt, _since) = (false, Clock.FrameCount, 0);
        if (!start) return;
        _veil ??= effects.CreateEffect(null, Veil, default, loop: true);
        foreach (var done in _lights.Keys.Except(_casters).ToArray())
            if (_lights.Remove(done, out var light)) effects.RemoveEffect(light);
        if (!_lights.ContainsKey(caster)) _lights[caster] = effects.CreateEffect(null, Light, caster.Node.Position, loop: true);
        Update(0);
    }

    /// <summary>The wave is over, whoever was casting.</summary>
    public void Release()
    {
        foreach (var caster in _casters.ToArray()) OnRequestUnitPause(caster, false);
    }

    public void Update(float delta)
    {
        if (_veil == null) return;
        bool casting = _casters.Count > 0;
        _since += delta;
        // The field is drawn without the caster before its picture is kept; a slow machine draws every second frame.
        camera.Holds = casting && Fights.Instance.Logic.UnitPause && Clock.FrameCount > _changedAt + 2;
        if (casting || _since > Lingers) _darkness = Ways.Towards(_darkness, casting ? 1 : 0, delta / (casting ? FadeIn : FadeOut));
        _veil.Get<EffectModel>()?.Alpha = _darkness;
        foreach (var light in _lights.Values) light?.Get<EffectModel>()?.Alpha = _darkness;
        if (casting || _darkness > 0) return;
        effects.RemoveEffect(_veil);
        foreach (var light in _lights.Values) effects.RemoveEffect(light);
        _lights.Clear();
        _veil = null;
    }
}
