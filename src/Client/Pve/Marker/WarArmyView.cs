using System.Numerics;
using Qingshi.Engine.Figures;
using Qingshi.Engine.Rendering;

namespace Qingshi.Client.Pve;

/// <summary>An army on a map: a galloping rider under his kingdom's banner, who faces one of eight ways.</summary>
public sealed class WarArmyView : WarArmyViewBase
{
    const int Sectors = 8, HorseOfRider = 5;
    const float SeenFromAbove = -.5f;

    static readonly int[] s_riders = [11380, 11630, 11390];

    Node? _rider;
    int _camp;

    /// <summary>0 is to the right, the others follow counter-clockwise.</summary>
    public int Sector { get; private set; }

    public static int SectorOf(Vector2 way) => (int)MathF.Round(MathF.Atan2(way.Y, way.X) / MathF.Tau * Sectors + Sectors) % Sectors;

    public void StartArmy(int camp, Vector2 way)
    {
        camp = Math.Clamp(camp, 1, s_riders.Length);
        if (camp != _camp || !_rider.Exists()) Muster(_camp = camp);
        UpdateDir(way);
    }

    public void UpdateDir(Vector2 way)
    {
        Sector = SectorOf(way);
        if (!_rider.Exists()) return;
        _rider.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, SeenFromAbove)
            * Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI / 2 - Sector * MathF.Tau / Sectors);
    }

    protected override void Destroyed()
    {
        if (_rider.Exists()) _rider.DestroyNow();
    }

    void Muster(int camp)
    {
        Destroyed();
        foreach (var (i, flag) in flags_obj.Children.Index()) flag.Active = i + 1 == camp;
        _rider = new("rider", World.Scene);
        var figure = _rider.Add(new FigureModel { Spec = Cast.Find(s_riders[camp - 1]), GameTime = false });
        figure.Ride(Cast.Find(s_riders[camp - 1] + HorseOfRider));
        figure.Actor.Moving = true;
        rider_bb.OrthoSize = 2.2f;
        rider_bb.Stand(_rider, new(0, -1.4f, 10));
    }
}
