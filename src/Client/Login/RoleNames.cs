using Qingshi.Tables;

namespace Qingshi.Client.Login;

/// <summary>What the client can tell of a name by itself.</summary>
static class RoleNames
{
    /// <summary>False, after a notice that says why, for a name with a blank or a banned word in it.</summary>
    /// <param name="name">Without blanks around it.</param>
    /// <param name="banned">The text for a banned word.</param>
    public static bool Admit(string name, int banned)
    {
        if (name.Any(char.IsWhiteSpace)) CanvasView.Instance.AddNotice(PlayerRules.NoBlanks, 0);
        else if (!JsonMgr.GetSingleton().ExamineShieldWord(name)) CanvasView.Instance.AddNotice(banned);
        else return true;
        return false;
    }
}
