using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>A switch, check box or tab. In a group only one is on.</summary>
public sealed class Toggle : Control
{
    bool _on;

    public Toggle() => Switches = true;

    /// <summary>Setting it from code reports the change, too; <see cref="SetSilently"/> doesn't.</summary>
    public bool On
    {
        get => _on;
        set => Set(value, tells: true);
    }

    public Action<bool>? Changed { get; set; }

    /// <summary>A picture that is seen only while the switch is on.</summary>
    public Visual? Mark { get; set { field = value; ShowMark(); } }

    /// <summary>By itself a toggle belongs to the group on the nearest node above.</summary>
    public ToggleGroup? Group { get; set; }

    public void SetSilently(bool on) => Set(on, tells: false);

    protected override ControlState Own => _on ? ControlState.Selected : ControlState.Normal;

    protected override void Enabled()
    {
        Group ??= Node.Parent?.GetAbove<ToggleGroup>();
        Group?.Join(this);
        ShowMark();
    }

    protected override void Disabled()
    {
        base.Disabled();
        Group?.Part(this);
    }

    protected override void Click(Pointer pointer)
    {
        if (!_on || Group is not { Running: true, MayBeEmpty: false }) On = !_on;
    }

    void Set(bool on, bool tells)
    {
        if (_on == on) return;
        _on = on;
        ShowMark();
        if (on) Group?.TurnOthersOff(this, tells);
        if (tells) Changed?.Invoke(on);
    }

    void ShowMark()
    {
        if (Mark != null) Mark.Alpha = _on ? 1 : 0;
    }
}

/// <summary>Of the toggles below this node one is on.</summary>
public sealed class ToggleGroup : Component
{
    readonly List<Toggle> _toggles = [];

    /// <summary>A click on the one that is on switches it off.</summary>
    public bool MayBeEmpty { get; set; }

    public Toggle? Chosen => _toggles.Find(static toggle => toggle.On);

    internal void Join(Toggle toggle)
    {
        if (_toggles.Contains(toggle)) return;
        _toggles.Add(toggle);
        if (toggle.On) TurnOthersOff(toggle, tells: true);
    }

    internal void Part(Toggle toggle) => _toggles.Remove(toggle);

    internal void TurnOthersOff(Toggle chosen, bool tells)
    {
        foreach (var toggle in _toggles.ToArray())
        {
            if (toggle == chosen || !toggle.On) continue;
            if (tells) toggle.On = false;
            else toggle.SetSilently(false);
        }
    }
}
