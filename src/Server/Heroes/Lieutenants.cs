using Google.Protobuf.Collections;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Heroes;

/// <summary>Seats of heroes who support others. The client sends all of them after each change.</summary>
sealed class Lieutenants : Feature
{
    protected internal override void Register(Requests requests) => requests.On<LieutenantMsg>(MsgId.CCMD_STUB_EXT_CHANGE, Change);

    protected internal override void AfterRecord(Player player) => player.Send(MsgId.SCMD_STUB_EXT_SYNC, player.Heroes().Deputies);

    // A swap arrives in two steps, of which the first has one hero in two seats.
    static void Change(Call call, LieutenantMsg wish)
    {
        var heroes = call.Player.Heroes();
        foreach (var seats in (ReadOnlySpan<RepeatedField<LieutenantData>>)[wish.Pve, wish.War, wish.Pvpdefend, wish.March, wish.SevenStar, wish.CorspRob, wish.LegionExtendAd])
        {
            foreach (var seat in seats.ToArray())
            {
                if (heroes.Find(seat.HeroId) is not { } head) seats.Remove(seat);
                else
                {
                    if (heroes.Find(seat.DeputyId) == null || !IsOpen(head, HeroRules.FirstSeat)) seat.DeputyId = 0;
                    if (heroes.Find(seat.Deputy1Id) == null || !IsOpen(head, HeroRules.SecondSeat)) seat.Deputy1Id = 0;
                }
            }
        }
        heroes.Deputies = wish;
        call.Send(MsgId.SCMD_STUB_EXT_CHANGE);

        bool IsOpen(Msg.HeroMsg head, int seat) => call.World.Tables.GetFuncByUID(seat) is not { } function || head.Level >= function.openlevel;
    }
}
