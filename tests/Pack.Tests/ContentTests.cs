/*
 * Checks content before it is packed: the drawings that the tables name, a font, a sound and the
 * musical notation. Drawings is gathered once from GameTables and serves both picture tests, one
 * looking for drawings that are missing and one painting a sample of each kind. The sound and the
 * notes are checked in memory, while the font goes through a real bundle on disk.
 */
using Qingshi.Engine.Assets;
using Qingshi.Engine.Drawing;
using Qingshi.Pack.Bundles;
using Qingshi.Pack.Pictures;
using Qingshi.Pack.Sounds;
using Qingshi.Pack.Tables;
using SkiaSharp;
using Notation = Qingshi.Pack.Sounds.Notation;

namespace Qingshi.Pack;

public class ContentTests
{
    static readonly string[] Drawings = [.. GameTables.Make().Pictures.Select(picture => picture.Drawing).Distinct()];

    [Fact]
    public void Every_picture_of_the_tables_has_a_drawing() =>
        Assert.Empty(Drawings.Select(drawing => PicturePainter.File("x", drawing).Missing).OfType<string>());

    [Fact]
    public void One_picture_of_each_kind_is_drawn_and_shows_something()
    {
        // The kind is the word before the first space. The unknown text appended at the end must
        // give a visible picture too.
        foreach (string drawing in Drawings.DistinctBy(drawing => drawing.Split(' ')[0]).Append("nobody knows this"))
        {
            using var pixels = SKBitmap.FromImage(PicturePainter.Draw(drawing));
            Assert.True(pixels.Pixels.Any(pixel => pixel.Alpha > 40), drawing);
        }
    }

    [Fact]
    public void Fonts_can_be_taken_out_of_their_bundle()
    {
        // Takes whichever face is installed here; First throws if there is none.
        var face = Enum.GetValues<Face>().First(Typefaces.IsInstalled);
        string folder = Directory.CreateTempSubdirectory("font").FullName;
        BundleWriter.Write(folder, [new("font.uab", [ContentPack.Font(face)])], "1.0.0");
        // The block closes the bundle before its folder is deleted.
        using (var bundle = new AssetBundle(Path.Combine(folder, "font.uab")))
        {
            using var font = new SKFont(bundle.Load<SKTypeface>($"{face}"));
            Assert.Equal(Typefaces.Of(face).FamilyName, font.Typeface.FamilyName);
            Assert.True(font.ContainsGlyphs("國"));
        }
        Directory.Delete(folder, true);
    }

    [Fact]
    public void A_sound_is_the_same_each_time_and_as_loud_as_it_should_be()
    {
        var click = SoundBook.All.Single(sound => sound.Name == "click");
        byte[] wave = click.Make();
        Assert.Equal(wave, click.Make());
        // The WAV header of 44 bytes fills 22 places of 16 bits, so samples begin at 22; the
        // division brings them between -1 and 1.
        var samples = Enumerable.Range(22, wave.Length / 2 - 22).Select(i => BitConverter.ToInt16(wave, 2 * i) / 32768f).ToArray();
        Assert.Equal(-33, Mastering.Loudness(samples).Loudest, 0.5);
        Assert.True(samples.Max(MathF.Abs) <= Dsp.Gain(-5));
    }

    /// <summary>
    /// With 0.5 seconds to a beat, each dash holds a note one beat longer, so 5-- lasts 1.5, and 0
    /// is a rest, so the 5 after it starts at 0.5.
    /// </summary>
    [Theory]
    [InlineData("5(61)2'", 4, 0.0, 0.5)]
    [InlineData("5--1", 2, 0.0, 1.5)]
    [InlineData("0 5", 1, 0.5, 0.5)]
    public void Notes_stand_where_the_notation_puts_them(string text, int count, double at, double length)
    {
        var notes = Notation.Read(text, 0.5, 4, 60, 1);
        Assert.Equal(count, notes.Count);
        Assert.Equal(at, notes[0].At, 0.01);
        Assert.Equal(length, notes[0].Length, 0.01);
        // Three beats before a bar line don't fill a bar of four.
        Assert.Throws<FormatException>(() => Notation.Read("5 5 5 |", 0.5, 4, 60, 1));
    }
}
