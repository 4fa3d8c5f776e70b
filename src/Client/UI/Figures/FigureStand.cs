using System.Numerics;
using Qingshi.Art.Figures;

namespace Qingshi.Client.UI;

/// <summary>One figure on its stand inside a screen: it turns when it is dragged and shows what it can when it is clicked.</summary>
public sealed class FigureStand : Component, IPointerTarget
{
    const float Turned = 200, Far = 10;

    UIBillboard? _board;
    FigureSpec? _horse;
    float _halfHeight, _feet;

    public FigureModel? Figure { get; private set; }

    /// <summary>How far a drag turns the figure.</summary>
    public float DegreesPerUnit { get; set; } = .5f;

    /// <summary>More room above the figure, in its own units, for a long weapon that it raises.</summary>
    public float Headroom { get; set; }

    Takes IPointerTarget.Takes => Takes.Click | Takes.Drag;

    /// <summary>Puts a figure there in place of the one before. Who stands there already stays as he is.</summary>
    /// <param name="horse">What it rides, or nothing.</param>
    public void Show(FigureSpec figure, FigureSpec? horse = null)
    {
        if (Figure.Exists() && (Figure.Spec, _horse) == (figure, horse)) return;
        _board ??= Node.GetOrAdd<UIBillboard>();
        Clear();
        _horse = horse;
        var node = new Node("figure", NodeTree.Scene) { Turn = new(0, Turned, 0) };
        Figure = node.Add(new FigureModel { Spec = figure, GameTime = false, Fine = true });
        Figure.Ride(horse);
        node.Add<AnimatorPlayer>();
        bool tall = horse != null || figure.Mounted;
        (_halfHeight, _feet) = tall ? (2.1f, -1.8f) : (1.75f, -1.5f);
        (_halfHeight, _feet) = (_halfHeight + Headroom / 2, _feet - Headroom / 2);
        _board.OrthoSize = _halfHeight;
        _board.SetCamRotation(Quaternion.Identity);
        _board.Stand(node, new(0, _feet, Far));
    }

    /// <summary>Looks down on the figure through a lens, both in degrees. It keeps its size, and its feet their place.</summary>
    public void Aim(float pitch, float fov)
    {
        if (_board == null || !Figure.Exists() || fov <= 0) return;
        var tilt = Quaternion.CreateFromAxisAngle(Vector3.UnitX, float.DegreesToRadians(pitch));
        float distance = _halfHeight / MathF.Tan(float.DegreesToRadians(fov) / 2);
        (_board.OrthoSize, _board.Fov) = (0, fov);
        _board.SetCamRotation(tilt);
        _board.Stand(Figure.Node, Vector3.Transform(new Vector3(0, _feet, distance), tilt));
    }

    /// <summary>Lays an effect around the figure's feet; it goes with the figure.</summary>
    public void Surround(int effect)
    {
        if (Figure?.Node is { } figure) ResourceMgr.Instance.Place(effect, figure)?.SetLayer(figure.Layer);
    }

    void IPointerTarget.Clicked(Pointer pointer)
    {
        if (Figure?.Node.Get<AnimatorPlayer>() is { IsPlaying: false } player) player.RandomPlay(true);
    }

    void IPointerTarget.Dragged(Pointer pointer)
    {
        if (Figure.Exists()) Figure.Node.Turn -= new Vector3(0, pointer.Moved.X * DegreesPerUnit, 0);
    }

    public void Clear()
    {
        if (Figure.Exists()) Figure.Node.DestroyNow();
        Figure = null;
    }

    protected override void Destroyed() => Clear();
}
