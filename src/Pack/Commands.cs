using System.Collections.Concurrent;
using System.CommandLine;
using System.Diagnostics;
using Qingshi.Art;
using Qingshi.Art.Pictures;
using Qingshi.Art.Sounds;
using Qingshi.Engine.Drawing;
using Qingshi.Pack.Bundles;
using Qingshi.Pack.Check;
using Qingshi.Pack.Tables;

namespace Qingshi.Pack;

/// <summary>What the tool can do from the command line.</summary>
static class Commands
{
    static readonly Argument<string> s_folder = new("FOLDER"), s_file = new("FILE");
    static readonly Argument<string?> s_otherFolder = new("FOLDER") { Arity = ArgumentArity.ZeroOrOne };
    static readonly Argument<string[]> s_kinds = new("KIND") { Arity = ArgumentArity.ZeroOrMore };
    static readonly Argument<string[]> s_beginnings = new("NAME") { Arity = ArgumentArity.ZeroOrMore };

    public static int Run(string[] args) => new RootCommand("Makes the content's bundles from sheets and art, and checks them.")
    {
        Make("pack", "Packs the content into bundles, into artifacts/content unless told otherwise.", PackContent, s_otherFolder),
        Make("release", "Packs, and adds the result as the newest version to a folder that a server gives out.", Release, s_folder),
        Make("check", "Looks for ids without a row, lists that don't match and sheets that can't be read.", CheckContent, s_otherFolder),
        Make("tables", "Writes the configuration tables as JSON files, to read them.", WriteTables, s_folder),
        Make("pictures", "Draws the tables' pictures of these kinds on one sheet, to look at them.", DrawPictures, s_file, s_kinds),
        Make("sounds", "Writes the sounds whose names begin so as WAV files, to listen to them.", WriteSounds, s_folder, s_beginnings),
    }.Parse(args).Invoke(new() { EnableDefaultExceptionHandler = false });

    static Command Make(string name, string help, Func<ParseResult, int> run, params Argument[] arguments)
    {
        var command = new Command(name, help);
        foreach (var argument in arguments) command.Add(argument);
        command.SetAction(run);
        return command;
    }

    static int PackContent(ParseResult words)
    {
        var watch = Stopwatch.StartNew();
        using (var self = Process.GetCurrentProcess()) self.PriorityClass = ProcessPriorityClass.BelowNormal; // it takes all processors
        return Tell(() =>
        {
            var result = ContentPack.Pack(words.GetValue(s_otherFolder));
            return $"{result.Written.Count} bundles written in {watch.Elapsed.TotalSeconds:F1} s, " +
                $"{result.StandIns.Count} pictures wait for a drawing";
        });
    }

    static int Release(ParseResult words) => Tell(() =>
    {
        ContentPack.Pack();
        return $"Version {Releases.Add(ContentFolder.Packed, words.GetRequiredValue(s_folder))} is out";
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

    static int CheckContent(ParseResult words)
    {
        var findings = ContentCheck.Run(words.GetValue(s_otherFolder));
        foreach (var finding in findings) Console.WriteLine(finding);
        Console.WriteLine(findings.Count == 0 ? "The content is complete." : $"{findings.Count} things to mend.");
        return findings.Count == 0 ? 0 : 1;
    }

    static int WriteTables(ParseResult words)
    {
        string folder = words.GetRequiredValue(s_folder);
        Directory.CreateDirectory(folder);
        foreach (var (name, text) in GameTables.Make().Texts)
            File.WriteAllText(Path.Combine(folder, name + ".json"), text);
        return 0;
    }

    static int DrawPictures(ParseResult words)
    {
        string[] kinds = words.GetValue(s_kinds) ?? [];
        const int Cell = 200, Columns = 9;
        var wanted = GameTables.Make().Pictures.Select(picture => picture.Drawing).Distinct()
            .Where(drawing => kinds.Length == 0 || kinds.Contains(drawing.Split(' ')[0]))
            .GroupBy(drawing => drawing.Split(' ')[0]).SelectMany(kind => kind.Take(kinds.Length == 0 ? 3 : int.MaxValue)).ToArray();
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
        File.WriteAllBytes(words.GetRequiredValue(s_file), sheet.ToPng());
        return 0;
    }

    static int WriteSounds(ParseResult words)
    {
        var (folder, beginnings) = (words.GetRequiredValue(s_folder), words.GetValue(s_beginnings) ?? []);
        var watch = Stopwatch.StartNew();
        Directory.CreateDirectory(folder);
        var wanted = SoundBook.All.Where(s => beginnings.Length == 0 || beginnings.Any(s.Name.StartsWith)).ToArray();
        Parallel.ForEach(Partitioner.Create(wanted, EnumerablePartitionerOptions.NoBuffering),
            sound => File.WriteAllBytes(Path.Combine(folder, sound.Name + ".wav"), sound.Make()));
        Console.WriteLine($"{wanted.Length} sounds in {watch.Elapsed.TotalSeconds:F1} s");
        return 0;
    }
}
