using Qingshi.Engine.Rendering;

namespace Qingshi.Client.UI;

/// <summary>Keeps as much of a scene in view on a window that is narrower than the design as on one of its shape.</summary>
public sealed class CamScale : CameraFit
{
    /// <summary>The widest shape that the scenery fills; a wider window shows less of its height.</summary>
    public float Widest { get; init; } = float.PositiveInfinity;

    protected override float Factor => MathF.Max(MathF.Min(1, Widest / AppMgr.Aspect), AppMgr.DesignAspect / AppMgr.Aspect);
}

/// <summary>Keeps the width of what a camera sees: a wider window shows less height, a narrower one more.</summary>
public sealed class CameraScale : CameraFit
{
    protected override float Factor => AppMgr.DesignAspect / AppMgr.Aspect;
}

/// <summary>Fits the camera's field of view to the shape of the window, whenever that changes.</summary>
public abstract class CameraFit : Component
{
    /// <summary>In degrees: no lens sees half the world or more. On a window that is a mere slit the scene is cut at its sides.</summary>
    const float MostOpen = 150;

    float _own;

    protected override void Enabled()
    {
        _own = Node.Get<SceneCamera>()?.FieldOfView ?? 0;
        Qingshi.Engine.UI.Display.Resized += Fit;
        Fit();
    }

    protected override void Disabled()
    {
        Qingshi.Engine.UI.Display.Resized -= Fit;
        if (Node.Get<SceneCamera>() is { } camera) camera.FieldOfView = _own;
    }

    void Fit()
    {
        if (Node.Get<SceneCamera>() is { } camera) camera.FieldOfView = MathF.Min(_own * Factor, MostOpen);
    }

    protected abstract float Factor { get; }
}
