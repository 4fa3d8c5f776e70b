using System.Text;
using Qingshi.Engine;

namespace Qingshi.Playing;

/// <summary>Keeps the errors of the client's log, which writes into it, and of the server's. Any thread may add one.</summary>
public sealed class ErrorLog : TextWriter
{
    readonly List<string> _errors = [], _expected = [];
    int _checked;

    public override Encoding Encoding => Encoding.UTF8;

    /// <summary>Every error so far, expected or not.</summary>
    public string[] All
    {
        get
        {
            lock (_errors) return [.. _errors];
        }
    }

    public IEnumerable<string> Unexpected => All.Where(IsUnexpected);

    /// <summary>Errors with these words belong to what the test does.</summary>
    public void Expect(string part) => _expected.Add(part);

    public void Add(string error)
    {
        lock (_errors) _errors.Add(error);
    }

    public override void WriteLine(string? value)
    {
        if (value != null && (value.StartsWith($"{LogKind.Error}:") || value.StartsWith($"{LogKind.Exception}:"))) Add(value);
    }

    /// <summary>Fails with the unexpected errors since the last check.</summary>
    public void Check()
    {
        string[] errors = All, news = [.. errors.Skip(_checked).Where(IsUnexpected).Distinct()];
        _checked = errors.Length;
        if (news.Length > 0) throw new PlayException($"The log has errors that the test didn't expect:\n{string.Join('\n', news)}");
    }

    bool IsUnexpected(string error) => !_expected.Exists(error.Contains);
}
