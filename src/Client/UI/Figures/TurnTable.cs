using System.Numerics;

namespace Qingshi.Client.UI;

/// <summary>One model inside a screen, which the player turns by dragging it.</summary>
public sealed class TurnTable : Component, IPointerTarget
{
    const float DegreesPerUnit = 1, Far = 10, Tilt = 10;

    public Node? Model { get; private set; }

    public Action? Clicked { get; set; }

    Takes IPointerTarget.Takes => Takes.Click | Takes.Drag;

    /// <param name="resource">One that can't be loaded leaves the table empty.</param>
    /// <param name="turn">Degrees; at 180 it faces the player.</param>
    /// <param name="height">Of the picture, in the model's units. The model stands near its lower edge.</param>
    public void Show(int resource, float turn, float height)
    {
        Clear();
        if (ResourceMgr.Instance.LoadResource(resource) is not Node template) return;
        var board = Node.GetOrAdd<UIBillboard>();
        (Model, board.OrthoSize) = (template.Clone(NodeTree.Scene), height / 2);
        (Model.Active, Model.Turn) = (true, new(0, turn, 0));
        var downwards = Quaternion.CreateFromAxisAngle(Vector3.UnitX, float.DegreesToRadians(Tilt));
        board.SetCamRotation(downwards);
        board.Stand(Model, Vector3.Transform(new(0, -.41f * height, Far), downwards));
    }

    public void Clear()
    {
        if (Model.Exists()) Model.DestroyNow();
        Model = null;
    }

    void IPointerTarget.Clicked(Pointer pointer) => Clicked?.Invoke();

    void IPointerTarget.Dragged(Pointer pointer)
    {
        if (Model.Exists()) Model.Turn -= new Vector3(0, pointer.Moved.X * DegreesPerUnit, 0);
    }

    protected override void Destroyed() => Clear();
}
