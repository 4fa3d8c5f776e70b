using System.Collections.Concurrent;
using System.Diagnostics;
using Qingshi.Art;
using Qingshi.Art.Pictures;
using Qingshi.Art.Sounds;
using Qingshi.Engine.Drawing;
using Qingshi.Pack.Bundles;
using Qingshi.Pack.Check;
using Qingshi.Pack.Tables;

namespace Qingshi.Pack;

/// <summary>What the tool can do from the command line: one line for each command.</summary>
static class Commands
{
    static readonly (string Name, string Help, Func<string[], int> Run)[] All =
    [
        ("pack", "[FOLDER]  pack the content into bundles, into artifacts/content unless told otherwise", PackContent),
        ("publish", "FOLDER  pack, and add the result as the newest version to a folder that a server gives out", Publish),
        ("check", "  look for ids without a row, lists that don't match and sheets that can't be read", CheckContent),
        ("tables", "FOLDER  write the configuration tables as JSON files, to read them", WriteTables),
        ("pictures", "FILE [KIND…]  draw the tables' pictures of these kinds on one sheet, to look at them", DrawPictures),
        ("sounds", "FOLDER [NAME…]  write the sounds whose names begin so as WAV files, to listen to them", WriteSounds),
    ];

    public static int Run(string[] args)
    {
        foreach (var (name, _, run) in All)
            if (args.Length > 0 && args[0] == name) return run(args[1..]);
        foreach (var (name, help, _) in All) Console.Error.WriteLine($"{name,-8} {help}");
        return 2;
    }

    static int PackContent(string[] args)
    {
        if (args.Length > 1) return Run([]);
        var watch = Stopwatch.StartNew();
        using (var self = Process.GetCurrentProcess()) self.PriorityClass = ProcessPriorityClass.BelowNormal; // it takes all processors
        return Tell(() =>
        {
            var result = ContentPack.Pack(args.FirstOrDefault());
            return $"{result.Written.Count} bundles written in {watch.Elapsed.TotalSeconds:F1} s, " +
                $"{result.StandIns.Count} pictures wait for a drawing";
        });
    }

    static int Publish(string[] args) => args is not [var folder] ? Run([]) : Tell(() =>
    {
        ContentPack.Pack();
        return $"Version {Releases.Publish(ContentPack.DefaultFolder, folder)} is out";
    });

    static int Tell(Func<string> work)
    {
        try
        {
            Console.WriteLine(work());
            return 0;
        }
        catch (ContentException mistake)
        {
            Console.Error.WriteLine(mistake.Message);
            return 1;
        }
    }

    static int CheckContent(string[] args)
    {
        var findings = ContentCheck.Run(args.FirstOrDefault());
        foreach (var finding in findings) Console.WriteLine(finding);
        Console.WriteLine(findings.Count == 0 ? "The content is complete." : $"{findings.Count} things to mend.");
        return findings.Count == 0 ? 0 : 1;
    }

    static int WriteTables(string[] args)
    {
        if (args is not [var folder]) return Run([]);
        Directory.CreateDirectory(folder);
        foreach (var (name, text) in GameTables.Make().Texts)
            File.WriteAllText(Path.Combine(folder, name + ".json"), text);
        return 0;
    }

    static int DrawPictures(string[] args)
    {
        if (args.Length == 0) return Run([]);
        const int Cell = 200, Columns = 9;
        var wanted = GameTables.Make().Pictures.Select(picture => picture.Drawing).Distinct()
            .Where(drawing => args.Length == 1 || args[1..].Contains(drawing.Split(' ')[0]))
            .GroupBy(drawing => drawing.Split(' ')[0]).SelectMany(kind => kind.Take(args.Length == 1 ? 3 : int.MaxValue)).ToArray();
        using var sheet = Painting.Of(Cell * Columns, Cell * ((wanted.Length + Columns - 1) / Columns), canvas =>
        {
            canvas.Clear(Palette.PaperShade);
            for (int i = 0; i < wanted.Length; i++)
            {
                var picture = PicturePainter.Draw(wanted[i]);
                float scale = Math.Min(1, Math.Min((Cell - 10f) / picture.Width, (Cell - 40f) / picture.Height));
                float x = Cell * (i % Columns + 0.5f), y = Cell * (i / Columns + 0.5f);
                canvas.Picture(picture, Area.Around(x, y - 12, picture.Width * scale, picture.Height * scale));
                canvas.WriteCentred(wanted[i], x, y + 86, TextStyles.Note.Sized(18));
            }
        });
        File.WriteAllBytes(args[0], sheet.ToPng());
        return 0;
    }

    static int WriteSounds(string[] args)
    {
        if (args.Length == 0) return Run([]);
        var watch = Stopwatch.StartNew();
        Directory.CreateDirectory(args[0]);
        var wanted = SoundBook.All.Where(s => args.Length == 1 || args[1..].Any(s.Name.StartsWith)).ToArray();
        Parallel.ForEach(Partitioner.Create(wanted, EnumerablePartitionerOptions.NoBuffering),
            sound => File.WriteAllBytes(Path.Combine(args[0], sound.Name + ".wav"), sound.Make()));
        Console.WriteLine($"{wanted.Length} sounds in {watch.Elapsed.TotalSeconds:F1} s");
        return 0;
    }
}
