/*
 * Tests what is kept in memory and what is let go, for painted sceneries and for the pictures of
 * an asset bundle. Painted makes a scenery that records its paintings, so a test can count them
 * and see which are disposed. BundleOf makes a zip in memory whose pictures are so large that two
 * fill the bundle's store.
 */
using System.IO.Compression;
using System.Runtime.CompilerServices;
using Qingshi.Art.Models;
using Qingshi.Engine.Assets;
using Qingshi.Engine.Drawing;
using Qingshi.Engine.Rendering;
using Qingshi.Engine.UI;
using SkiaSharp;

namespace Qingshi.Engine.Tests;

public sealed class MemoryTests
{
    /// <summary>
    /// The display belongs to the whole process and one test widens it, so its size is set anew for
    /// each test.
    /// </summary>
    public MemoryTests() => Display.Resize(1920, 1080);

    [Fact]
    public async Task A_scenery_is_painted_once_for_its_stage_and_paintings_that_nobody_comes_for_are_dropped()
    {
        List<SKImage> ofShown = [], ofPassed = [];
        Scenery shown = Painted(ofShown), passed = Painted(ofPassed);
        passed.Prepare();
        shown.Prepare();
        shown.Prepare();
        var easel = Easels.Take(shown);
        shown.Prepare();
        // Two more prepared sceneries push out the one that was prepared but not taken.
        for (int i = 0; i < 2; i++) Painted([]).Prepare();

        bool areDropped = SpinWait.SpinUntil(() => AreDropped(ofPassed), TimeSpan.FromSeconds(30));
        Assert.True(areDropped, "the paintings that nobody came for are still there");
        Assert.NotEqual(0, (await easel.Scroll!).Handle);
        Assert.NotEqual(0, (await easel.Floor!).Handle);
        // One scroll and one floor: preparing the scenery again, before or after it was taken,
        // painted nothing new.
        Assert.Equal(2, ofShown.Count);
        Easels.Forget(shown);

        static bool AreDropped(List<SKImage> paintings)
        {
            // A disposed SKImage has a zero handle. The lock is needed because paintings may be
            // added on other threads meanwhile.
            lock (paintings) return paintings.Count(painting => painting.Handle == 0) == 2;
        }
    }

    [Fact]
    public async Task A_wide_window_has_what_hangs_beside_the_scroll_painted_before_it_is_seen()
    {
        foreach (int width in new[] { 1920, 2560 })
        {
            Display.Resize(width, 1080);
            var scenery = Painted([]);
            Assert.Equal(width > 1920, Easels.Take(scenery).Beyond is { } beyond && (await beyond).Width > 0);
            Easels.Forget(scenery);
        }
    }

    [Fact]
    public void A_bundle_keeps_its_last_pictures_and_those_in_use_but_no_others()
    {
        using var bundle = BundleOf("held", "old", "often", "new");
        var held = bundle.Load<Sprite>("held");
        WeakReference often = Look(bundle, "often"), old = Look(bundle, "old");
        // The second look makes "old" the one used longest ago, so "new" pushes out "old" and not
        // "often".
        Look(bundle, "often");
        Look(bundle, "new");
        GC.Collect();

        Assert.Equal((false, true), (old.IsAlive, often.IsAlive));
        Assert.Same(held, bundle.Load<Sprite>("held"));
        Assert.Equal("old", bundle.Load<Sprite>("old")!.Name);
    }

    static Scenery Painted(List<SKImage> paintings)
    {
        return new() { Light = Lights.Battle, Scroll = (_, _) => Paint(), ScrollBeyond = (_, _) => Paint(), Floor = Paint };

        SKImage Paint()
        {
            var painting = Painting.Of(4, 4, static _ => { });
            lock (paintings) paintings.Add(painting);
            return painting;
        }
    }

    /// <summary>
    /// Without inlining, no reference to the sprite lingers in the test's own frame, where it could
    /// keep the sprite from being collected.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference Look(AssetBundle bundle, string name) => new(bundle.Load<Sprite>(name));

    /// <summary>Two of its pictures are as much as a bundle keeps.</summary>
    static AssetBundle BundleOf(params string[] names)
    {
        byte[] picture = Painting.Of(4, 4, static _ => { }).ToPng();
        // Pads the PNG with zeros after its end. With DecoderBytes added, one picture counts as
        // half of MostBytes.
        Array.Resize(ref picture, RecentPictures.MostBytes / 2 - RecentPictures.DecoderBytes);
        var file = new MemoryStream();
        // Disposing the archive writes its directory, so this must happen before the bundle reads
        // the stream, which stays open.
        using (var zip = new ZipArchive(file, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (string name in names)
            {
                using var entry = zip.CreateEntry(name + ".png").Open();
                entry.Write(picture);
            }
        }
        return new(file);
    }
}
