using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.UI;

/// <summary>Shows pictures one after the other on the <see cref="Picture"/> of its node.</summary>
public sealed class PictureSequence : Component
{
    double _time;
    int _shown = -1;

    public Sprite[] Pictures { get; set; } = [];
    public float PerSecond { get; set; } = 12;
    public bool Loops { get; set; } = true;

    /// <summary>Starts by itself whenever the node is shown.</summary>
    public bool Plays { get; set; } = true;

    /// <summary>Each time another picture is shown, with its number.</summary>
    public Action<int>? Reached { get; set; }

    /// <summary>After the last picture of a sequence that doesn't loop.</summary>
    public Action? Finished { get; set; }

    public void Play()
    {
        (_time, _shown, Plays) = (0, -1, true);
        Advance();
    }

    protected override void Enabled() => (_time, _shown) = (0, -1);

    protected override void Frame()
    {
        if (!Plays || Pictures.Length == 0) return;
        Advance();
        _time += Clock.Delta * PerSecond;
    }

    void Advance()
    {
        int last = Loops ? int.MaxValue : Pictures.Length - 1;
        while (Plays && _shown < Math.Min((int)_time, last))
        {
            _shown++;
            if (Node.Get<Picture>() is { } picture) picture.Sprite = Pictures[_shown % Pictures.Length];
            Reached?.Invoke(_shown % Pictures.Length);
        }
        if (!Plays || Loops || _time < Pictures.Length) return;
        Plays = false;
        Finished?.Invoke();
    }
}
