using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;

namespace Qingshi.Client.Tallies;

/// <summary>Asks who holds a piece of a tally, and sends what the player decides to do about it.</summary>
public sealed class HoldersModule : ModuleBase<HoldersModule>
{
    /// <summary>The heroes of the opponent who was attacked last, by their places.</summary>
    public Dictionary<int, int> stubDic { get; private set; } = [];

    public int roleId { get; private set; }

    public string Opponent { get; private set; } = "";

    public void OnRobbedListSync(int piece) => Send(MsgId.CCMD_ROBBEDLIST, new Msg.C2SRobbedList { Piece = piece }, openWait: true);

    public void RobbedFight(int piece, Msg.RobbedItem holder)
    {
        stubDic = holder.Pvpdefend.DistinctBy(seat => seat.Pos).ToDictionary(seat => seat.Pos, seat => seat.Heroid);
        (Opponent, roleId) = (holder.Name, holder.RoleId);
        Role.Instance.FrontRobbedItem = ItemData.ConfigOf(piece).target;
        Send(MsgId.CCMD_ROBBEDBATTLE_REQ, new Msg.RobbedFight { Piece = piece, RoleId = holder.RoleId }, openWait: true);
    }

    public void OneKeyRobbed(int piece) => Send(MsgId.CCMD_ONEKEYROBBED, new Msg.OneKeyRobbed { Piece = piece });

    public void Protect() => Send(MsgId.CCMD_ROB_PROTECT);

    protected override void Register() => On<Msg.S2CRobbedList>(MsgId.SCMD_ROBBEDLIST, OnHolders);

    protected override void Connect() =>
        ItemWays.Supply(UIID.RobbedDetail, new(_ => Way.LevelBarrier(UIID.EquipRobbed), way => RobbedListCtrl.Open(way.Item)));

    protected override void SignedOut() => (stubDic, Opponent, Role.Instance.FrontRobbedItem) = ([], "", 0);

    static void OnHolders(Msg.S2CRobbedList list) => Tell(EventConst.GETROBBEDLIST, list);
}
