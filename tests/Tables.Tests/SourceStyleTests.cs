using Qingshi.Sheets;

namespace Qingshi.Tables.Tests;

public sealed class SourceStyleTests
{
    const int LongestLine = 140;

    [Theory]
    [InlineData("src")]
    [InlineData("tests")]
    [InlineData("tools")]
    public void No_line_of_code_is_too_long(string folder)
    {
        string root = Path.GetDirectoryName(ContentFolder.Path)!;
        string[] files = Directory.GetFiles(Path.Combine(root, folder), "*.cs", SearchOption.AllDirectories);
        var faults =
            from file in files
            from line in File.ReadLines(file).Index()
            where line.Item.Length > LongestLine
            select $"{Path.GetRelativePath(root, file)}:{line.Index + 1} has {line.Item.Length} characters";
        Assert.NotEmpty(files);
        Assert.True(!faults.Any(), string.Join('\n', faults));
    }
}
