using System.Numerics;

namespace Qingshi.Client.Town;

/// <summary>A building of the town, with its sign and its officer. A click on any of them counts for all.</summary>
sealed class PointerItem : Component
{
    /// <summary>What the counters and the running line take of the upper edge.</summary>
    const float BelowCounters = 136;

    public delegate void PointerDelegate(PointerItem building);

    public required TownBuilding Building { get; init; }

    public Node? Officer => field.Exists() ? field : field = Node.Find("officer");

    public CitySign? Sign { get; private set; }

    /// <summary>Hangs the sign over the building's child "point"; without one there is none.</summary>
    public void OnPointer(CitySigns signs, PointerDelegate clicked)
    {
        EventListener.Get(Node).OnClick = _ => clicked(this);
        if (Node.Find("point") == null) return;
        Sign = signs.sign.Copy();
        Sign.Show(Building);
        Sign.Node.Get<Button>()!.Clicked = () => clicked(this);
    }

    /// <summary>Where the sign belongs on the present screen; it stays in sight where its roof is not.</summary>
    public void PlaceSign(Qingshi.Engine.Rendering.SceneCamera camera)
    {
        if (Sign == null) return;
        var roof = Display.ToUnits(camera.ToPixel(Node["point"].WorldPosition, Display.Pixels));
        Sign.Node.Box.Position = roof with { Y = Math.Min(roof.Y, Display.Units.Y / 2 - BelowCounters - Sign.Node.Box.Height) };
    }

    /// <summary>The turn at which the officer looks at a point.</summary>
    public float TurnTo(Vector3 point)
    {
        var way = point - Officer!.WorldPosition;
        return MathF.Atan2(way.X, way.Z) * 180 / MathF.PI;
    }

    /// <summary>Turns the officer by at most so many degrees, the short way round. True once he has arrived.</summary>
    public bool Turn(float to, float most)
    {
        float left = Angles.Difference(Officer!.Turn.Y, to);
        Officer.Turn = new(0, Officer.Turn.Y + Math.Clamp(left, -most, most), 0);
        return MathF.Abs(left) <= most;
    }
}

sealed class CitySign : CitySignBase
{
    public void Show(TownBuilding building)
    {
        Node.Name = $"{building.Id}";
        board_img.Show(building.Id);
        board_img.TakeOwnSize();
        Node.Box.Size = board_img.Node.Box.Size;
        dot.Node.Get<UINotifyView>()!.NotifyName = building.Dot;
    }

    public void ShowLock(bool locked)
    {
        (lock_obj.Active, dot.Node.Active) = (locked, !locked);
        board_img.Colour = locked ? SkiaSharp.SKColors.Gray : SkiaSharp.SKColors.White;
    }
}

sealed class CitySigns : CitySignsBase;
