namespace Qingshi.Client.UI;

/// <summary>A movie of pictures on the image of its node, with calls at chosen frames.</summary>
public sealed class UISprite : Component
{
    readonly Dictionary<int, delegateMovieEvent?> dMovieEvents = [];
    Picture? shower;
    float fDelta;

    public delegate void delegateMovieEvent();

    public string movieName { get; set; } = "movieName";
    public List<Sprite> Sprites { get; set; } = [];

    /// <summary>Seconds between two frames.</summary>
    public float fSep { get; set; } = .05f;

    /// <summary>Stops and hides itself at the last frame.</summary>
    public bool playOnce { get; set; }
    public bool playOnAwake { get; set; }
    public bool play { get; set; } = true;

    public int curFrame { get; private set; }
    public int FrameCount => Sprites.Count;
    public float showerWidth => shower?.Node.Box.Width ?? 0;
    public float showerHeight => shower?.Node.Box.Height ?? 0;

    public void RegistMovieEvent(int frame, delegateMovieEvent callback) =>
        dMovieEvents[frame] = dMovieEvents.GetValueOrDefault(frame) + callback;

    public void UnregistMovieEvent(int frame, delegateMovieEvent callback)
    {
        if (dMovieEvents.TryGetValue(frame, out var all)) dMovieEvents[frame] = all - callback;
    }

    /// <summary>From the first frame on.</summary>
    public void Play()
    {
        Node.Active = true;
        Play(0);
        play = true;
    }

    /// <summary>Shows one frame and makes its calls.</summary>
    public void Play(int frame)
    {
        if (FrameCount == 0) return;
        curFrame = frame < FrameCount ? frame : 0;
        if ((shower ??= Node.Get<Picture>()) is { } picture) picture.Sprite = Sprites[curFrame];
        dMovieEvents.GetValueOrDefault(curFrame)?.Invoke();
    }

    protected override void Created()
    {
        shower = Node.Get<Picture>();
        if (!playOnce) return;
        play = false;
        RegistMovieEvent(FrameCount - 1, () =>
        {
            play = false;
            Node.Active = false;
        });
    }

    protected override void Started()
    {
        if (playOnAwake) Play(curFrame);
    }

    /// <summary>Hidden, it rests at its end.</summary>
    protected override void Disabled() => Play(FrameCount - 1);

    protected override void Frame()
    {
        if (!play || FrameCount == 0 || (fDelta += Clock.Delta) <= fSep) return;
        fDelta = 0;
        Play(curFrame + 1);
    }
}
