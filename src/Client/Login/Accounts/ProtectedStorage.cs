namespace Qingshi.Client.Login;

/// <summary>
/// Secrets of this machine by name, in a file that only this user may read. A guest's roles hang on them, so there is a copy for when that
/// file is lost or broken.
/// </summary>
public static class ProtectedStorage
{
    static readonly string[] s_files = ["secrets.json", "secrets.copy.json"];

    static Dictionary<string, string> Values =>
        s_files.Select(file => TextStore.Load(PathUtil.InData(file))).FirstOrDefault(values => values.Count > 0) ?? [];

    public static string Get(string name, string otherwise = "") => Values.GetValueOrDefault(name, otherwise);

    public static void Set(string name, string value)
    {
        var values = Values;
        if (values.GetValueOrDefault(name) == value) return;
        values[name] = value;
        foreach (string file in s_files) TextStore.Save(PathUtil.InData(file), values, secret: true);
    }
}
