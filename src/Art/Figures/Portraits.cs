using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Figures;

/// <summary>
/// Pictures of figures for flat screens, on a clear ground. Each is drawn once per size and kept: in memory and, with a
/// folder, on disk. Where there is no OpenGL, a silhouette takes its place.
/// </summary>
public static class Portraits
{
    const long MostPixels = 24_000_000; // about 100 MB

    /// <summary>Below this height nobody sees that a figure has only half the triangles.</summary>
    const int FineFrom = 250;

    static readonly Dictionary<(FigureSpec, string), (Lazy<SKImage> Picture, int Pixels, long Used)> s_kept = [];
    static long s_pixels, s_now;

    /// <summary>Where pictures outlive the program; null for memory only.</summary>
    public static string? Folder { get; set; }

    /// <summary>The head from hat to chest, turned a little to the right.</summary>
    public static SKImage Head(FigureSpec spec, int size) => Get($"head-{size}", spec, size, size, () =>
    {
        spec = WithoutShaft(spec);
        var pose = Stances.Rest(spec) with { Chest = default, Head = new(0, spec.Mounted ? 6 : 0, 0) };
        double centre = (Figures.Head.Centre + (spec.Mounted ? Rig.Saddle.Y : 0)) * spec.Height;
        return Draw(spec, pose, -20, Cameras.Head(size, centre), size < 100 ? 4 : 2);
    });

    /// <summary>The upper half of the body.</summary>
    public static SKImage Bust(FigureSpec spec, int width, int height) => Get($"bust-{width}x{height}", spec, width, height, () =>
    {
        spec = WithoutShaft(spec);
        double chest = (1.55 + (spec.Mounted ? Rig.Saddle.Y : 0)) * spec.Height, scale = height / 2.0;
        return Draw(spec, Stances.Rest(spec), -20,
            Cameras.Figure(width, height, scale, 0.5 + chest * scale / height, 6, 18, OutlineOf(height)));
    });

    /// <summary>The whole figure; its feet stand at 93 % of the height.</summary>
    public static SKImage Standing(FigureSpec spec, int width, int height) => Get($"figure-{width}x{height}", spec, width, height, () =>
    {
        double scale = Math.Min(height / (spec.Mounted ? 4.1 : 3.5), width / (spec.Mounted ? 3.6 : 2.2));
        return Draw(spec, Stances.Rest(spec), spec.Mounted ? -58 : -22, Cameras.Figure(width, height, scale, outline: OutlineOf(height)));
    });

    /// <summary>The hero's card with frame, name and stars.</summary>
    public static SKImage Card(FigureSpec spec, Rarity rarity, int stars, int height = HeroCard.Height)
    {
        int width = height * HeroCard.Width / HeroCard.Height;
        return Get($"card-{rarity}-{stars}-{height}", spec, width, height, () =>
        {
            using var hero = OnCard(spec);
            return Painting.Of(width, height, canvas =>
            {
                canvas.Scale(height / (float)HeroCard.Height);
                HeroCard.Paint(canvas, spec, rarity, stars, hero);
            });
        });
    }

    /// <summary>A shaft beside the face, its ends cut off, is nothing but a bar.</summary>
    static FigureSpec WithoutShaft(FigureSpec spec) => Stances.GripOf(spec.Weapon) == Grip.Pole ? spec with { Weapon = Weapon.None } : spec;

    /// <summary>Stands on a ground just under the card's lower edge, so that the feet lie under the name.</summary>
    static SKImage OnCard(FigureSpec spec)
    {
        double scale = spec.Mounted ? 170 : 216 / spec.Height;
        var view = Cameras.Figure(900, 1000, scale, 0.88, 6, 18, 2.6);
        using var figure = Draw(spec, Stances.Rest(spec), spec.Mounted ? -46 : -24, view);
        var foot = view.Pixel(default);
        return Painting.Of(HeroCard.Width, HeroCard.Height,
            canvas => canvas.DrawImage(figure, HeroCard.Width / 2 + 8 - foot.X, 642 - foot.Y, SKSamplingOptions.Default));
    }

    static double OutlineOf(int height) => Math.Max(1.1, height / 390.0);

    static SKImage Draw(FigureSpec spec, Figures.Pose pose, double yaw, View view, int enlarged = 2)
    {
        var figure = new Figure(spec, view.Height < FineFrom ? Detail.Scene : Detail.Portrait).Take(pose, yaw: yaw);
        return Darkroom.Draw(studio => studio.Portrait(figure, view, enlarged)) ?? Silhouette(spec, view);
    }

    /// <summary>A flat shape in the figure's colours.</summary>
    static SKImage Silhouette(FigureSpec spec, View view) => Painting.Of(view.Width, view.Height, canvas =>
    {
        var foot = view.Pixel(default);
        canvas.Translate(foot.X, foot.Y);
        canvas.Scale(view.Scale(default));
        canvas.Path("M-0.45,0 C-0.42,-0.6 -0.3,-0.8 -0.32,-1.3 Q0,-1.5 0.32,-1.3 C0.3,-0.8 0.42,-0.6 0.45,0 Z", spec.RobeColour);
        canvas.Oval(0, -1.77, 0.36, 0.36, spec.SkinColour);
        canvas.Path("M-0.37,-1.82 A0.37,0.37 0 0 1 0.37,-1.82 Z", spec.HairColour);
    });

    /// <summary>Threads wait for each other only when they want the same picture.</summary>
    static SKImage Get(string kind, FigureSpec spec, int width, int height, Func<SKImage> draw)
    {
        Lazy<SKImage> picture;
        lock (s_kept)
        {
            if (!s_kept.TryGetValue((spec, kind), out var kept))
            {
                string? file = Folder != null && spec.Id != 0
                    ? Path.Combine(Folder, $"{spec.Id}{(spec.Mounted ? "-mounted" : "")}-{kind}.png")
                    : null;
                kept = (new(() => FromDisk(file) ?? ToDisk(file, draw())), width * height, 0);
                s_pixels += kept.Pixels;
                if (s_pixels > MostPixels) DropOldest();
            }
            s_kept[(spec, kind)] = kept with { Used = ++s_now };
            picture = kept.Picture;
        }
        return picture.Value;
    }

    /// <summary>Screens may still show what is dropped: the pictures free themselves when nobody does.</summary>
    static void DropOldest()
    {
        foreach (var (key, kept) in s_kept.OrderBy(entry => entry.Value.Used).Take(s_kept.Count / 2).ToArray())
        {
            s_pixels -= kept.Pixels;
            s_kept.Remove(key);
        }
    }

    static SKImage? FromDisk(string? file) => File.Exists(file) ? SKImage.FromEncodedData(file)?.ToRasterImage() : null;

    static SKImage ToDisk(string? file, SKImage picture)
    {
        if (file == null) return picture;
        SafeFile.Write(file, picture.ToPng());
        return picture;
    }
}
