using System.Numerics;
using Qingshi.Engine.Rendering;

namespace Qingshi.Client.UI;

/// <summary>
/// Shows figures inside a flat screen. It brings its own camera, far out in the world; the screen puts its figure in front
/// of it, on a layer that the board then shows.
/// </summary>
public sealed class UIBillboard : Billboard
{
    /// <summary>Between the cameras, farther than any of them sees.</summary>
    const float CAM_SPACE = 1000, Apart = 1010;

    static readonly HashSet<int> s_taken = [];

    /// <summary>The smallest that is free: far from the middle of the world, pictures tremble.</summary>
    int _number;

    /// <summary>The camera and what stands before it. They live as long as the screen, also where that outlives its scene.</summary>
    Node? _stage, camGo;

    public string DefaultCullMask { get; set; } = "UI";

    /// <summary>Parallel rays; without them things get smaller with the distance.</summary>
    public bool IsOrtho { get; set; } = true;

    /// <summary>It shows nothing that stands farther from its camera.</summary>
    public float Far { get; set; } = 200;

    public SceneCamera Cam => Camera!;

    /// <summary>Half the height of the picture in units.</summary>
    public float OrthoSize { get => Cam.FlatSize; set => Cam.FlatSize = value; }
    public float Fov { get => Cam.FieldOfView; set => Cam.FieldOfView = value; }

    /// <summary>The one layer that it shows.</summary>
    public int Layer
    {
        get => Cam.Shows <= 0 ? -1 : BitOperations.Log2((uint)Cam.Shows);
        set => Cam.Shows = 1 << value;
    }

    public bool Enable { get => camGo!.Active; set => camGo!.Active = value; }

    public Vector3 GetCamPos() => camGo!.WorldPosition;

    public void SetCamRotation(Quaternion rotation) => camGo!.Rotation = rotation;

    /// <summary>Stands a node in front of the camera and shows its layer, which the node and all below it get.</summary>
    public void Stand(Node figure, Vector3 fromCamera, string layer = "Hero")
    {
        figure.Parent = _stage;
        Expand.SetLayer(figure, layer);
        figure.WorldPosition = GetCamPos() + fromCamera;
        Layer = Layers.Named(layer);
    }

    protected override void Created()
    {
        while (!s_taken.Add(_number)) _number++;
        _stage = new Node("_billboard", NodeTree.Lasting);
        camGo = new Node("_billboardCam", _stage) { Position = new(CAM_SPACE, CAM_SPACE, CAM_SPACE + Apart * (_number + 1)) };
        Camera = camGo.Add(new SceneCamera
        {
            OffScreen = true, Shows = 1 << Layers.Named(DefaultCullMask), FlatSize = IsOrtho ? 5 : 0, Far = Far,
        });
    }

    protected override void Destroyed()
    {
        s_taken.Remove(_number);
        if (_stage.Exists()) _stage.DestroyNow();
    }
}
