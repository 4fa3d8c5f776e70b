namespace Qingshi.Client.Tests.Mischief;

/// <summary>How much of a long test is run: <c>1-100</c> in a variable of the environment, else only the usual one.</summary>
static class Rounds
{
    public static TheoryData<int> Chosen(string variable, string usual) =>
        (Environment.GetEnvironmentVariable(variable) ?? usual).Split('-').Select(int.Parse).ToArray() is [var first, ..] range
            ? [.. Enumerable.Range(first, range[^1] - first + 1)]
            : [];
}
