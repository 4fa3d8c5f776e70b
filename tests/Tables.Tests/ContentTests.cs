using Qingshi.Pack.Check;
using Qingshi.Sheets;

namespace Qingshi.Tables.Tests;

public class ContentTests
{
    [Fact]
    public void The_content_is_complete() => Faults.None(ContentCheck.Run().Select(finding => $"{finding}"));

    [Theory]
    [InlineData("tables/stages.tsv", "31131@", "31139@", "stages.tsv line 3", "drop 31139 of Section 10102")]
    [InlineData("tables/cities.tsv", "\t5 6 13 18\t", "\t5 6 13 99\t", "cities.tsv line 2", "99")]
    [InlineData("tables/people.tsv", "\n10202\t", "\n10201\t", "people.tsv line 3", "10201")]
    [InlineData("tables/buildings.tsv", "圖騰·玄 銅錢", "圖騰·玄", "buildings.tsv line 4", "an emblem")]
    [InlineData("tables/sources.tsv", "Item[type=8].ID", "-", "prices.tsv line 2", "item 30083")]
    [InlineData("tables/sources.tsv", "Diamond.target", "Diamond.aim", "sources.tsv line 8", "no field aim")]
    [InlineData("maps/features.tsv", "\t2520,-120 ", "\t2520,east ", "features.tsv line 444", "east")]
    [InlineData("layouts/Town/MainView.xml", "icon 軍糧", "icon 軍色", "MainView.xml line 7", "icon 軍色")]
    [InlineData("layouts/Items/RewardStrip.xml", "\"ItemUIView\"", "\"ItemUI\"", "RewardStrip.xml line 4", "template ItemUI")]
    public void A_mistake_is_named(string file, string right, string wrong, string place, string what)
    {
        string copy = Directory.CreateTempSubdirectory("content").FullName;
        try
        {
            foreach (string original in new[] { "tables", "sounds", "maps", "layouts" }.SelectMany(folder =>
                Directory.GetFiles(Path.Combine(ContentFolder.Path, folder), "*", SearchOption.AllDirectories)))
            {
                string target = Path.Combine(copy, Path.GetRelativePath(ContentFolder.Path, original));
                Directory.CreateDirectory(Path.GetDirectoryName(target)!);
                File.Copy(original, target);
            }
            string changed = Path.Combine(copy, file);
            File.WriteAllText(changed, File.ReadAllText(changed).Replace(right, wrong));
            Assert.Contains(ContentCheck.Run(copy), finding => finding.ToString().StartsWith(place) && finding.Problem.Contains(what));
        }
        finally
        {
            Directory.Delete(copy, true);
        }
    }
}
