namespace Qingshi.Engine.UI;

/// <summary>Chooses a number by dragging. The surface on its node shows the share.</summary>
public sealed class Slider : Control
{
    float _value;

    public float Least { get; set; }
    public float Most { get; set; } = 1;

    /// <summary>Only whole numbers.</summary>
    public bool Whole { get; set; }

    public float Value
    {
        get => _value;
        set
        {
            float wanted = Math.Clamp(Whole ? MathF.Round(value) : value, Least, Math.Max(Least, Most));
            if (wanted == _value || float.IsNaN(wanted)) return;
            _value = wanted;
            Show();
            Changed?.Invoke(wanted);
        }
    }

    public Action<float>? Changed { get; set; }

    public float Share => Most > Least ? (_value - Least) / (Most - Least) : 0;

    /// <summary>One that can't be used only shows its value, and leaves the pointer to what it stands on.</summary>
    public override Takes Takes => Usable ? Takes.Press | Takes.Drag : Takes.Nothing;

    protected override void Enabled() => Show();

    protected override void Press(Pointer pointer) => Follow(pointer);

    protected override void Drag(Pointer pointer) => Follow(pointer);

    void Follow(Pointer pointer)
    {
        var box = Node.Box;
        float share = pointer.In(Node).X / Math.Max(1, box.Width) + box.Pivot.X;
        Value = Least + (Most - Least) * Math.Clamp(share, 0, 1);
    }

    void Show()
    {
        if (Node?.Get<Surface>() is { } surface) surface.Share = Share;
    }
}
