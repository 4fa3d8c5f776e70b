namespace Qingshi.Client.Login;

/// <summary>Secrets of this machine by name, in a file that only this user may read. A broken file counts as empty.</summary>
public static class ProtectedStorage
{
    static string File => Path.Combine(AppFolders.Data, "secrets.json");

    public static string Get(string name) => TextStore.Load(File).GetValueOrDefault(name, "");

    public static void Set(string name, string value)
    {
        var values = TextStore.Load(File);
        if (values.GetValueOrDefault(name) == value) return;
        values[name] = value;
        TextStore.Save(File, values, secret: true);
    }
}
