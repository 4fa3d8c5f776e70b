namespace Qingshi;

/// <summary>For tests that look through many things: each fault that they found stands whole in the message.</summary>
static class Faults
{
    /// <param name="advice">What to do about it.</param>
    public static void None(IEnumerable<string> faults, string advice = "")
    {
        string lines = string.Join('\n', faults.Distinct());
        Assert.True(lines == "", $"{lines}\n{advice}");
    }
}
