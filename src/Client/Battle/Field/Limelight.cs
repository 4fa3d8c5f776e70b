using Qingshi.Art.Shows;

namespace Qingshi.Client.Battle;

/// <summary>
/// The moment of an active skill: night falls on the field and a light stands behind the caster. Both lift as the
/// blows land, for then he is back under them.
/// </summary>
sealed class Limelight(EffectMgr effects, CamMgr camera)
{
    const int Veil = 10529, Light = 10530;
    const float FadeIn = .12f, FadeOut = .25f;

    readonly Dictionary<FightUnitView, Node?> _lights = [];
    Node? _veil;
    float _darkness;
    long _redrawn;

    /// <summary>Shows at once how a caster stands in it, until it is released.</summary>
    public void Rehearse(FightUnitView caster)
    {
        OnRequestUnitPause(caster, true);
        _darkness = 1;
        Update(0);
    }

    /// <summary>It was only shown, and goes without fading.</summary>
    public void EndRehearsal()
    {
        Release();
        _darkness = 0;
        Update(0);
    }

    public void OnRequestUnitPause(FightUnitView caster, bool start)
    {
        if (start == _lights.ContainsKey(caster)) return;
        if (start)
        {
            _veil ??= effects.CreateEffect(null, Veil, default, loop: true);
            _lights[caster] = effects.CreateEffect(null, Light, caster.Node.Position, loop: true);
        }
        else if (_lights.Remove(caster, out var light)) effects.RemoveEffect(light);
        caster.OnRequestUnitPause(start);
        camera.OnUnitPause(_lights.Count > 0);
        // Who steps into the light covers himself in the last picture of the field, so that this can wait for the next frame.
        _redrawn = Clock.FrameCount + (start ? 1 : 0);
        Update(0);
    }

    /// <summary>The wave is over, whoever was casting.</summary>
    public void Release()
    {
        foreach (var caster in _lights.Keys.ToArray()) OnRequestUnitPause(caster, false);
    }

    public void Update(float delta)
    {
        if (_veil == null) return;
        bool casting = _lights.Count > 0;
        camera.Holds = casting && Fights.Instance.Logic.UnitPause && Clock.FrameCount != _redrawn;
        _darkness = Ways.Towards(_darkness, casting ? 1 : 0, delta / (casting ? FadeIn : FadeOut));
        _veil.Get<EffectModel>()?.Alpha = _darkness;
        foreach (var light in _lights.Values) light?.Get<EffectModel>()?.Alpha = _darkness;
        if (casting || _darkness > 0) return;
        effects.RemoveEffect(_veil);
        _veil = null;
    }
}
