using Qingshi.Protocol;
using Qingshi.Server.Campaign;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Tutorial;

/// <summary>
/// Remembers which lessons a player has had, and what the others have told him already. When they are due is the client's to say.
/// </summary>
sealed class Lessons(ServerOptions options) : Feature
{
    [Kept("tutorial")]
    sealed class State
    {
        /// <summary>Lessons, and below 0 the milestones of the story and the dialogues that were told.</summary>
        public HashSet<int> Finished { get; set; } = [];
    }

    protected internal override void Register(Requests requests) => requests.On(MsgId.CCMD_GUIDE_FINISHED, Finish);

    protected internal override void AfterRecord(Player player)
    {
        var finished = player.Part<State>().Finished;
        var pending = options.Lessons ? options.Tables.GetGuideGroupArray().Select(group => group.ID).Except(finished) : [];
        player.Send(MsgId.SCMD_GUIDE_SYNC, new GuideGroupSync { GroupID = { StoryLeft(player), finished.Where(IsDialogue), pending } });
    }

    /// <summary>What a new player hasn't seen of the story because he left in the midst of it.</summary>
    static IEnumerable<int> StoryLeft(Player player)
    {
        var told = player.Part<State>().Finished;
        if (!told.Contains((int)StoryMilestone.KingdomChosen) || player.Campaign().Stars.Count > 0) return [];
        return new[] { (int)StoryMilestone.DreamOver, (int)StoryMilestone.HeroJoined }.Except(told).Take(1);
    }

    bool IsDialogue(int told) => options.Tables.GetDialogByID(-told) != null;

    void Finish(Call call)
    {
        bool isKnown = Enum.IsDefined((StoryMilestone)call.SubId) || IsDialogue(call.SubId)
            || options.Tables.GetGuideGroupByID(call.SubId) != null;
        Refusal.Unless(isKnown, "沒有這段指引。");
        call.Player.Part<State>().Finished.Add(call.SubId);
    }
}
