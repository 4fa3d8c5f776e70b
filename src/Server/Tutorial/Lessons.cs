using Qingshi.Protocol;
using Qingshi.Server.Campaign;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Tutorial;

/// <summary>Remembers which lessons a player has had. When the others are due is the client's to say.</summary>
sealed class Lessons(ServerOptions options) : Feature
{
    [Kept("tutorial")]
    sealed class State
    {
        public HashSet<int> Finished { get; set; } = [];
    }

    protected internal override void Register(Requests requests) => requests.On(MsgId.CCMD_GUIDE_FINISHED, Finish);

    protected internal override void AfterRecord(Player player)
    {
        var pending = options.Lessons
            ? options.Tables.GetGuideGroupArray().Select(group => group.ID).Except(player.Part<State>().Finished) : [];
        player.Send(MsgId.SCMD_GUIDE_SYNC, new GuideGroupSync { GroupID = { StoryLeft(player), pending } });
    }

    /// <summary>What a new player hasn't seen of the story because he left in the midst of it.</summary>
    static IEnumerable<int> StoryLeft(Player player)
    {
        var told = player.Part<State>().Finished;
        if (!told.Contains((int)StoryMilestone.KingdomChosen) || player.Campaign().Stars.Count > 0) return [];
        return new[] { (int)StoryMilestone.DreamOver, (int)StoryMilestone.HeroJoined }.Except(told).Take(1);
    }

    void Finish(Call call)
    {
        Refusal.Unless(Enum.IsDefined((StoryMilestone)call.SubId) || options.Tables.GetGuideGroupByID(call.SubId) != null, "沒有這段指引。");
        call.Player.Part<State>().Finished.Add(call.SubId);
    }
}
