using System.Numerics;
using SkiaSharp;

namespace Qingshi.Client.Campaign;

/// <summary>An army on a map: a galloping rider under his kingdom's banner, who faces one of eight ways.</summary>
public sealed class WarArmyView : WarArmyViewBase
{
    const int Sectors = 8, Kingdoms = 3, FirstSprite = 26300, FramesPerSecond = 12;

    Sprite[] _stride = [];
    int _camp = 1, _shown;

    /// <summary>0 is to the right, the others follow counter-clockwise.</summary>
    public int Sector { get; private set; }

    public static int SectorOf(Vector2 way) => (int)MathF.Round(MathF.Atan2(way.Y, way.X) / MathF.Tau * Sectors + Sectors) % Sectors;

    public void StartArmy(int camp, Vector2 way)
    {
        _camp = Math.Clamp(camp, 1, Kingdoms);
        foreach (var (i, flag) in flags_obj.Children.Index()) flag.Active = i + 1 == _camp;
        UpdateDir(way);
    }

    public void UpdateDir(Vector2 way)
    {
        Sector = SectorOf(way);
        int sprite = FirstSprite + (_camp - 1) * Sectors + Sector;
        if (sprite == _shown) return;
        _stride = ResourceMgr.Instance.LoadSprite(_shown = sprite) is { } strip ? Cut(strip.Image) : [];
        Frame();
    }

    protected override void Frame()
    {
        if (_stride.Length > 0) rider_img.Sprite = _stride[(long)(Clock.RealNow * FramesPerSecond) % _stride.Length];
    }

    static Sprite[] Cut(SKImage strip) =>
    [
        .. Enumerable.Range(0, strip.Width / strip.Height)
            .Select(i => new Sprite(strip) { Part = SKRectI.Create(i * strip.Height, 0, strip.Height, strip.Height) }),
    ];
}
