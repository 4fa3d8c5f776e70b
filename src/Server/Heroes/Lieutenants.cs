using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Heroes;

/// <summary>Seats of heroes who support others. The client sends all of them after each change.</summary>
sealed class Lieutenants : Feature
{
    protected internal override void Register(Requests requests) => requests.On<LieutenantMsg>(MsgId.CCMD_STUB_EXT_CHANGE, Change);

    protected internal override void AfterRecord(Player player) => player.Send(MsgId.SCMD_STUB_EXT_SYNC, player.Heroes().Deputies);

    static void Change(Call call, LieutenantMsg wish)
    {
        Seat(call.Player, wish);
        call.Send(MsgId.SCMD_STUB_EXT_CHANGE);
    }

    /// <summary>In each kind of fight a hero has one place: he leads, or he serves the first head who asks for him.</summary>
    public static void Seat(Player player, LieutenantMsg wish)
    {
        var (heroes, kept) = (player.Heroes(), new LieutenantMsg());
        HashSet<int> placed = [];
        foreach (var kind in Enum.GetValues<LineUpKind>())
        {
            placed.Clear();
            placed.UnionWith(wish.Of(kind).Select(seat => seat.HeroId));
            foreach (var seat in wish.Of(kind).DistinctBy(seat => seat.HeroId))
            {
                if (heroes.Find(seat.HeroId) is not { } head) continue;
                int first = Seated(head, seat.DeputyId, GameFunction.Lieutenants),
                    second = Seated(head, seat.Deputy1Id, GameFunction.SecondLieutenant);
                kept.Of(kind).Add(new LieutenantData { HeroId = head.Id, DeputyId = first, Deputy1Id = second });
            }
        }
        heroes.Deputies = kept;
        player.Did(DeedKind.PowerChanged);

        int Seated(Msg.HeroMsg head, int deputy, GameFunction seat) =>
            heroes.Find(deputy) != null && player.World.Tables.HasOpen(seat, head.Level) && placed.Add(deputy) ? deputy : 0;
    }
}
