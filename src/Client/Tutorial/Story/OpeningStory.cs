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

    /// <summary>Where the player left it. He has to hear the rest in his city.</summary>
    public StoryMilestone? Missed { get; set; }

    public void Told(StoryMilestone milestone)
    {
        Missed = null;
        GuideBehaviour.Instance.Learn((int)milestone);
        MiscModule.GetSiongleton().OnGuideFinished((int)milestone);
    }

    /// <summary>Goes on where the player left it.</summary>
    public void GoOn()
    {
        UIDialogCtrl.Open(Missed == StoryMilestone.DreamOver ? NightTalk : Awakening);
        Missed = null;
    }

    /// <summary>The first hero has joined.</summary>
    public void End()
    {
        Told(StoryMilestone.HeroJoined);
        SceneMgr.Instance.LoadScene(Scene.Main);
    }
}
