using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestCaseOrderer("Qingshi.Client.Tests.TestShare", "Qingshi.Client.Tests")]

namespace Qingshi.Client.Tests;

/// <summary>With <c>TEST_SHARE=2/3</c> this process runs the second third of the test cases and leaves the rest to two others.</summary>
public sealed class TestShare : ITestCaseOrderer
{
    public IEnumerable<T> OrderTestCases<T>(IEnumerable<T> testCases) where T : ITestCase
    {
        var ordered = testCases.OrderBy(test => test.UniqueID, StringComparer.Ordinal);
        if (Environment.GetEnvironmentVariable("TEST_SHARE")?.Split('/') is not [var share, var shares]) return ordered;
        return ordered.Where(test => Convert.ToUInt32(test.UniqueID[^8..], 16) % uint.Parse(shares) + 1 == uint.Parse(share));
    }
}
