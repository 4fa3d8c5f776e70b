using System.Numerics;
using SkiaSharp;

namespace Qingshi.Client.UI;

/// <summary>Short texts that float away and fade: notices, damage numbers. Each template has its own pool.</summary>
public sealed class PopTextMgr : Component
{
    const int MostLifted = 3;

    sealed class TextObject(Node node, Label text, Fade fade)
    {
        public readonly Node TexGo = node;
        public readonly Label TextComp = text;
        public readonly Fade CanvasGroupComp = fade;
        public bool Using;
        public double UsingTime;
        public int Above;
    }

    sealed record Pool(Node Template, SKColor Colour, Vector3 OldSize, Vector2 OldPos)
    {
        public readonly List<TextObject> Texts = [];
    }

    readonly List<Pool> _pools = [];

    /// <summary>Each holds a text and a fade; without a list, the children are the templates.</summary>
    public List<Node> PopTexts { get; set; } = [];

    /// <summary>Seconds that one text lives.</summary>
    public float Duration { get; set; } = 1;

    /// <summary>What the curves of the place are multiplied with.</summary>
    public float MaxDis { get; set; } = 1;

    /// <summary>Not 0: a new text lifts the older ones by so much, and at most three stay.</summary>
    public float Pitch { get; set; }

    /// <summary>Over the life of a text, 0 to 1; without a curve nothing changes.</summary>
    public Curve? AnimX { get; set; }
    public Curve? AnimY { get; set; }
    public Curve? AnimScale { get; set; }
    public Curve? AnimAlpha { get; set; }

    /// <summary>The texts that can be seen now.</summary>
    public int Alive => _pools.Sum(pool => pool.Texts.Count(text => text.Using));

    protected override void Created()
    {
        if (Duration == 0) Duration = 1;
        if (PopTexts.Count == 0) PopTexts.AddRange(Node.Children);
        foreach (var template in PopTexts)
        {
            if (template.GetBelow<Label>() is not { } label || template.GetBelow<Fade>() is null)
            {
                Log.Error($"PopTextMgr: {template.Name} lacks its text or fade");
                continue;
            }
            template.Active = false;
            _pools.Add(new(template, label.Colour, template.Scale, template.Box.Position));
        }
    }

    /// <param name="info">An empty one shows nothing.</param>
    /// <param name="id">The template, by its place in the list.</param>
    /// <param name="param">Above 0: red.</param>
    public void AddInfo(string info, int id, int param = 0)
    {
        if (string.IsNullOrEmpty(info) || id < 0 || id >= _pools.Count) return;
        var pool = _pools[id];
        if (Pitch != 0) Lift(pool);
        var text = pool.Texts.Find(static text => !text.Using) ?? Make(pool);
        (text.Using, text.UsingTime, text.Above) = (true, Clock.Now, 0);
        text.TexGo.Active = true;
        text.TexGo.ToFront();
        text.TextComp.Text = info;
        text.TextComp.Colour = param > 0 ? Palette.UnaffordableOnLacquer : pool.Colour;
        Place(pool, text, 0);
    }

    void Lift(Pool pool)
    {
        foreach (var text in pool.Texts)
            if (text.Using && ++text.Above == MostLifted) text.Using = text.TexGo.Active = false;
    }

    public void Clear()
    {
        foreach (var text in _pools.SelectMany(pool => pool.Texts)) text.TexGo.DestroyNow();
        _pools.Clear();
    }

    protected override void Frame()
    {
        foreach (var pool in _pools)
        {
            foreach (var text in pool.Texts)
            {
                if (!text.Using) continue;
                float age = (float)(Clock.Now - text.UsingTime) / Duration;
                if (age < 1) Place(pool, text, age);
                else text.Using = text.TexGo.Active = false;
            }
        }
    }

    TextObject Make(Pool pool)
    {
        var node = pool.Template.Clone(Node);
        var text = new TextObject(node, node.GetBelow<Label>()!, node.GetBelow<Fade>()!);
        pool.Texts.Add(text);
        return text;
    }

    void Place(Pool pool, TextObject text, float age)
    {
        var drift = MaxDis * new Vector2(AnimX?.At(age) ?? 0, AnimY?.At(age) ?? 0);
        text.TexGo.Box.Position = pool.OldPos + drift + new Vector2(0, Pitch * text.Above);
        text.TexGo.Scale = AnimScale == null ? pool.OldSize : new(AnimScale.At(age));
        text.CanvasGroupComp.Alpha = AnimAlpha?.At(age) ?? 1;
    }
}
