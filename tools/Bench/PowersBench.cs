using Qingshi.Playing.Month;
using Qingshi.Sheets;
using Qingshi.Testing;

namespace Qingshi.Bench;

/// <summary>Finds the power with which 自動 wins at each stage and tier, and writes it into the sheet from which players read it.</summary>
static class PowersBench
{
    /// <summary>A little more than nine of ten, so that it holds on any processor.</summary>
    const double Wanted = .95;

    const double Least = 100, Most = 10_000_000, Precision = 1.005;

    public static void Run()
    {
        var trial = new PowerTrial(Routine.Tables());
        var found = trial.Roads.SelectMany(road => road).AsParallel().ToDictionary(at => at, at => Find(trial, at));
        using var sheet = File.CreateText(Path.Combine(ContentFolder.Path, "tables", "powers.tsv"));
        sheet.WriteLine("id\tpower");
        sheet.WriteLine("# With so much power 自動 wins nine of ten: at a tier of the tower (up to 60) or a stage. See ./bench powers.");
        foreach (var road in trial.Roads)
        {
            int power = 0;
            // Whoever comes to a place has won those before it.
            foreach (var at in road) sheet.WriteLine($"{at.Id}\t{(at.IsAside ? found[at] : power = Math.Max(power, found[at]))}");
        }
    }

    static int Find(PowerTrial trial, Challenge at)
    {
        var (low, high) = (Least, Most);
        while (high / low > Precision)
            if (Math.Sqrt(low * high) is var middle && trial.Suffices(middle, at, Wanted)) high = middle;
            else low = middle;
        int power = Readable(high);
        while (!trial.Suffices(power, at, Wanted)) power = Readable(power + 1);
        return power;
    }

    /// <summary>The next higher number of three digits and zeros.</summary>
    static int Readable(double power)
    {
        double unit = Math.Pow(10, Math.Floor(Math.Log10(power)) - 2);
        return (int)(Math.Ceiling(power / unit) * unit);
    }
}
