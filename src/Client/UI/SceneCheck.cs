using Qingshi.Tables;

namespace Qingshi.Client.UI;

/// <summary>
/// Opens every scene as a player would first see it, and tells what is wrong: errors, ids without a row, what doesn't fit on
/// the screen, and screens that no scene shows.
/// </summary>
public static class SceneCheck
{
    public static List<string> Run(ScreenDriver driver)
    {
        var faults = new List<string>();
        var unseen = UIFace.GetSingleton().Screens.Keys.ToHashSet();
        string scene = "";
        Log.Written += Hear;
        JsonMgr.Missed = Miss;
        try
        {
            foreach (string name in Scenes.Names)
            {
                scene = name;
                Guarded.Call(() => Scenes.Open(name));
                driver.Wait(1); // windows have opened by then
                unseen.ExceptWith(UIFace.GetSingleton().OpenList);
                faults.AddRange(LayoutCheck.Run().Select(fault => $"scene {name}: {fault}"));
            }
        }
        finally
        {
            Log.Written -= Hear;
            JsonMgr.Missed = null;
        }
        return [.. faults.Distinct(), .. unseen.Select(id => $"the screen {id} has no scene")];

        void Hear(LogLine line)
        {
            if (line.Kind is LogKind.Error or LogKind.Exception) faults.Add($"scene {scene}: {line.Text}");
        }

        void Miss(string table, int id)
        {
            if (id != 0) faults.Add($"scene {scene}: {table} has no row {id}");
        }
    }
}
