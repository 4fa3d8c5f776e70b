using Qingshi.Protocol;
using Qingshi.Server.Core;

namespace Qingshi.Server.Equipment;

/// <summary>A client tells of gear that its tables don't know. It gets no answer.</summary>
sealed class Complaints : Feature
{
    const int MostLetters = 200;

    protected internal override void Register(Requests requests) => requests.On<PushError>(MsgId.CCMD_PUSHERROR_TOSERVER, Note);

    /// <summary>The words are a stranger's: they get one short line, under the id of the connection.</summary>
    static void Note(Call call, PushError report)
    {
        string words = string.Concat(report.Error.Take(MostLetters).Select(letter => char.IsControl(letter) ? ' ' : letter));
        call.World.Errors.Nonsense($"player {call.Player.Id} reports: {words}");
    }
}
