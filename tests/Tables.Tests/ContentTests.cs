using Qingshi.Pack;
using Qingshi.Pack.Check;

namespace Qingshi.Tables.Tests;

public class ContentTests
{
    [Fact]
    public void The_content_is_complete() => Assert.Empty(ContentCheck.Run());

    [Theory]
    [InlineData("stages", "31131@15", "31139@15", "stages.tsv line 3", "drop 31139 of Section 10102")]
    [InlineData("cities", "\t5 6 13 18\t", "\t5 6 13 99\t", "cities.tsv line 2", "99")]
    [InlineData("people", "\n10202\t", "\n10201\t", "people.tsv line 3", "10201")]
    public void A_mistake_in_a_sheet_is_named(string sheet, string right, string wrong, string place, string what)
    {
        string copy = Directory.CreateTempSubdirectory("content").FullName;
        try
        {
            foreach (string folder in new[] { "tables", "sounds" })
            {
                Directory.CreateDirectory(Path.Combine(copy, folder));
                foreach (string file in Directory.GetFiles(Path.Combine(ContentFolder.Path, folder)))
                    File.Copy(file, Path.Combine(copy, folder, Path.GetFileName(file)));
            }
            string changed = Path.Combine(copy, "tables", sheet + ".tsv");
            File.WriteAllText(changed, File.ReadAllText(changed).Replace(right, wrong));
            Assert.Contains(ContentCheck.Run(copy), finding => finding.ToString().StartsWith(place) && finding.Problem.Contains(what));
        }
        finally
        {
            Directory.Delete(copy, true);
        }
    }
}
