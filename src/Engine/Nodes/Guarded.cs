namespace Qingshi.Engine.Nodes;

/// <summary>Calls into game code whose failure must not stop the caller.</summary>
public static class Guarded
{
    public static bool Call(Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception failure)
        {
            Log.Failure(action.Method.Name, failure);
            return false;
        }
    }
}
