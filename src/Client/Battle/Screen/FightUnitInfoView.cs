using System.Numerics;
using Qingshi.Battle;

namespace Qingshi.Client.Battle;

/// <summary>Floats over one unit: its health for a moment after each change, its numbers, and on enemies the focus button.</summary>
public sealed class FightUnitInfoView : FightUnitInfoViewBase
{
    const float FADE_SPEED = 2, FADE_TIME = 1, POP_GAP = .1f;

    readonly Queue<PopText> _popObjs = [];
    FightUnitView _body = null!;
    CamMgr _camera = null!;
    FloatingTexts _texts = null!;
    HealthBar _health;
    Fade _fade = null!;
    double startFade, _lastPopTime;
    bool _selecting;

    public FightUnit Unit => _body.Unit;

    /// <summary>Texts that have found no lane yet.</summary>
    internal int Waiting => _popObjs.Count;

    public void Init(FightUnitView body, CamMgr camera, FloatingTexts texts)
    {
        (_body, _camera, _texts, _fade) = (body, camera, texts, hp_group.Get<Fade>()!);
        _health = new(hp_pro, Unit);
        focus_btn.Clicked = () => Unit.Fight.Focus(Unit);
    }

    public void OnSelectFocus(bool open) => _selecting = open && Unit.IsEnemy;

    public void SetPopInfo(Pop pop)
    {
        if (PopText.Of(pop, Unit.IsEnemy) is { } text) _popObjs.Enqueue(text);
        (_fade.Alpha, startFade) = (1, Clock.Now + FADE_TIME);
    }

    public void ClearPopInfo() => _popObjs.Clear();

    protected override void Frame()
    {
        if (_body == null) return;
        hp_group.Active = _body.Node.Active && !Unit.IsDead;
        focus_btn.Node.Active = hp_group.Active && _selecting;
        if (!_body.Node.Active) return;
        Node.Box.Position = _camera.ToScreen(_body.Top);
        _health.Show(Unit.HpRate);
        if (_selecting) _fade.Alpha = 1;
        else if (Unit.Fight.UnitPause) _fade.Alpha = 0;
        else if (Clock.Now > startFade) _fade.Alpha -= FADE_SPEED * Clock.Delta;
        if (Clock.Now - _lastPopTime < POP_GAP || !_popObjs.TryPeek(out var text)) return;
        _lastPopTime = Clock.Now;
        if (_texts.TryAdd(text, Node.Box.Position + new Vector2(0, Node.Box.Height))) _popObjs.Dequeue();
    }
}
