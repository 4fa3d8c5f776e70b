namespace Qingshi.Client.Items;

/// <summary>A number from 1 to some most, stepped or typed. Held down, minus and plus go on by themselves.</summary>
public sealed class QuantityStepper : QuantityStepperBase
{
    const int LongStep = 10;
    const float RepeatAfter = 1;

    int _most = 1;

    public int Value { get; private set; } = 1;

    public Action<int>? Changed { get; set; }

    /// <param name="value">Where it begins.</param>
    /// <param name="most">The greatest number that can be chosen.</param>
    /// <param name="showsMost">Off for a limit that means nothing to the player.</param>
    public void Show(int value, int most, bool showsMost = true)
    {
        _most = Math.Max(1, most);
        (most_txt.Text, most_txt.Node.Active) = ($"/ {_most}", showsMost);
        select_input.Usable = _most > 1;
        Set(value);
    }

    /// <summary>Another most; the number stays if it can.</summary>
    public void Limit(int most)
    {
        if (Math.Max(1, most) != _most) Show(Math.Min(Value, most), most, most_txt.Node.Active);
    }

    protected override void Created()
    {
        foreach (var (button, step) in new[] { (subten_btn, -LongStep), (sub_btn, -1), (add_btn, 1), (addten_btn, LongStep) })
        {
            var listener = EventListener.Get(button);
            (listener.Ping, listener.PointerDown) = (step == LongStep ? 0 : RepeatAfter, _ => Set(Value + step));
        }
        max_btn.Clicked = () => Set(_most);
        select_input.Changed = Typed;
        select_input.Ended = _ => Set(Value);
    }

    // An emptied field waits for the next digit.
    void Typed(string text) => Set(int.TryParse(text, out int number) ? number : 1, writes: text != "");

    void Set(int value, bool writes = true)
    {
        Value = Math.Clamp(value, 1, _most);
        if (writes && select_input.Text != $"{Value}") select_input.SetSilently($"{Value}");
        subten_btn.Usable = sub_btn.Usable = Value > 1;
        add_btn.Usable = addten_btn.Usable = max_btn.Usable = Value < _most;
        Changed?.Invoke(Value);
    }
}
