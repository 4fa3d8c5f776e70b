using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Tutorial;

/// <summary>
/// What a new player sees between the choice of his kingdom and his city: a talk at night, a dreamed battle, and the first hero
/// who joins him. Who left in the midst of it finds the rest of it in his city.
/// </summary>
public sealed class OpeningStory : Singleton<OpeningStory>
{
    /// <summary>The talk that leads into the dream, and the one after it.</summary>
    public const int NightTalk = 1009, Awakening = 1010;

    StoryMilestone? _missed;

    /// <summary>The player has to hear the rest of it in his city.</summary>
    public bool IsBrokenOff => _missed != null;

    public void Told(StoryMilestone milestone)
    {
        _missed = null;
        MiscModule.GetSiongleton().OnGuideFinished((int)milestone);
    }

    /// <summary>Of all that the server names, the first milestone is the next to be reached.</summary>
    public void SetMissed(IEnumerable<int> pending) =>
        _missed = pending.Select(id => (StoryMilestone?)id).FirstOrDefault(id => Enum.IsDefined(id!.Value));

    /// <summary>Goes on where the player left it.</summary>
    public void GoOn()
    {
        UIDialogCtrl.Open(_missed == StoryMilestone.DreamOver ? NightTalk : Awakening);
        _missed = null;
    }

    /// <summary>The first hero has joined.</summary>
    public void End()
    {
        Told(StoryMilestone.HeroJoined);
        SceneMgr.Instance.LoadScene(Scene.Main);
    }
}
