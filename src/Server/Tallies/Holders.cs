using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Tallies;

/// <summary>
/// Finds those from whom a piece of a tally can be robbed. A player may attack only who stands in the last list that he got.
/// </summary>
sealed class Holders : Feature
{
    const int Listed = 5, MostPlayers = 2;

    /// <summary>The rivals of a list are drawn from so many of the nearest in power.</summary>
    const int Nearest = 20;

    [Kept("tallies.holders")]
    sealed class LastList
    {
        public int Piece { get; set; }
        public List<uint> Holders { get; set; } = [];
    }

    protected internal override void Register(Requests requests) =>
        requests.From(GameFunction.Tallies).On<Msg.C2SRobbedList>(MsgId.CCMD_ROBBEDLIST, List);

    public static void RequirePiece(Player player, int piece) =>
        Refusal.Unless(player.World.Tables.GetItemConfigByID(piece) is { type: (int)FuncType.EQUIPPIECE }, "這不是虎符碎片。");

    /// <summary>Nobody loses his last one, nor any while he is protected.</summary>
    public static bool CanLose(Player holder, int piece) =>
        holder.Count(piece) > 1 && holder.Role.ProtectTm <= holder.World.Time;

    /// <summary>The opponent whom a request names; it is refused unless he was offered for this piece and can still lose it.</summary>
    public static IContender Offered(Player player, int piece, long roleId)
    {
        var list = player.Part<LastList>();
        Refusal.Unless(list.Piece == piece && list.Holders.Any(id => id == roleId), "名單上沒有這位對手，請換一批。");
        var holder = player.World.Contender((uint)roleId);
        Refusal.Unless(holder != null && (holder is not Player other || CanLose(other, piece)), "這位主公的碎片已經奪不到了，請換一批。");
        return holder!;
    }

    static void List(Call call, Msg.C2SRobbedList body)
    {
        var (player, world, last) = (call.Player, call.World, call.Player.Part<LastList>());
        RequirePiece(player, body.Piece);
        int power = player.Power(LineUpKind.Pve);
        var players = world.Players.Where(other => other != player && CanLose(other, body.Piece)).NearPower(power).Take(MostPlayers);
        IContender[] rivals = [.. world.Rivals.NearPower(power).Take(Nearest)];
        world.Random.Shuffle(rivals);
        IContender[] holders = [.. players.Concat(rivals).Take(Listed).OrderBy(holder => holder.Power(LineUpKind.Defence))];
        (last.Piece, last.Holders) = (body.Piece, [.. holders.Select(holder => holder.Id)]);
        call.Send(MsgId.SCMD_ROBBEDLIST, new Msg.S2CRobbedList { Items = { holders.Select(Row) } });
    }

    static Msg.RobbedItem Row(IContender holder)
    {
        var card = holder.Card();
        return new()
        {
            RoleId = (int)holder.Id, Name = holder.Name, Lv = holder.Level, IsRobot = holder.IsRival,
            Pvpdefend = { card.Pvpdefend }, Heros = { card.Heros },
        };
    }
}
