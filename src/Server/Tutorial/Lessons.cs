using Qingshi.Protocol;
using Qingshi.Server.Core;

namespace Qingshi.Server.Tutorial;

/// <summary>Remembers which lessons a player has had. When the others are due is the client's to say.</summary>
sealed class Lessons(ServerOptions options) : Feature
{
    /// <summary>The opening story reports how far it was told with -3, -2 and -1.</summary>
    const int FirstMilestone = -3;

    [Kept("tutorial")]
    sealed class State
    {
        public HashSet<int> Finished { get; set; } = [];
    }

    protected internal override void Register(Requests requests) => requests.On(MsgId.CCMD_GUIDE_FINISHED, Finish);

    protected internal override void AfterRecord(Player player)
    {
        if (!options.Lessons) return;
        var pending = options.Tables.GetGuideGroupArray().Select(group => group.ID).Except(player.Part<State>().Finished);
        player.Send(MsgId.SCMD_GUIDE_SYNC, new GuideGroupSync { GroupID = { pending } });
    }

    void Finish(Call call)
    {
        Refusal.Unless(call.SubId is >= FirstMilestone and < 0 || options.Tables.GetGuideGroupByID(call.SubId) != null, "沒有這段指引。");
        call.Player.Part<State>().Finished.Add(call.SubId);
    }
}
