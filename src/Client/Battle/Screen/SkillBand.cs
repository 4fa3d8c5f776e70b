using System.Numerics;
using Qingshi.Art.Shows;
using Qingshi.Engine.Drawing;
using SkiaSharp;

namespace Qingshi.Client.Battle;

/// <summary>The name of an active skill on a brush stroke, over the half of the field where its caster doesn't stand.</summary>
public sealed class SkillBand : SkillBandBase
{
    /// <summary>In parts of the screen's width.</summary>
    const float FromMiddle = .27f;
    const float SlideIn = 220, Arrived = .14f, Fades = .75f, Faded = .9f, Read = .45f;

    EffectPicture? _stroke;
    float _side, _age;

    /// <summary>In units from the middle of the screen, y upwards.</summary>
    public SKRect Covers => Area.Around(Node.Box.LocalPoint.X, Node.Box.LocalPoint.Y, Node.Box.Width, Node.Box.Height);

    /// <summary>Its name has not stood long enough to be read.</summary>
    public bool IsNew => Node.Active && _age < Read;

    public void Show(string caster, string skill, bool atLeft)
    {
        (_side, _age, caster_txt.Text, skill_txt.Text) = (atLeft ? -1 : 1, 0, caster, skill);
        _stroke ??= stroke_obj.Add(new EffectPicture { Show = Art.Shows.Show.Find("skill_band") });
        _stroke.Clock.Restart();
        stroke_obj.Scale = new(_side, 1, 1);
        Node.Box.Position = Node.Box.Position with { X = _side * FromMiddle * Display.Units.X };
        Node.Active = true;
        Frame();
    }

    protected override void Frame()
    {
        if (_stroke == null) return;
        _stroke.Clock.Speed = Clock.Scale;
        _age += Clock.Delta / (float)_stroke.Show.Seconds;
        float arrived = Ease.Out(Math.Min(1, _age / Arrived));
        words.Node.Box.Position = new Vector2(_side * SlideIn * (1 - arrived), 0);
        caster_txt.Alpha = skill_txt.Alpha = Math.Min(arrived, (Faded - _age) / (Faded - Fades));
        Node.Active = _age < 1;
    }
}
