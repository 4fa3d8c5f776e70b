using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Heroes;
using Qingshi.Server.Items;
using Qingshi.Tables;

namespace Qingshi.Server.Equipment;

/// <summary>Owning, wearing and selling gear.</summary>
sealed class Armoury(JsonMgr tables) : Feature, IGoods
{
    /// <summary>All that a player owns must fit into one message at sign-in.</summary>
    public const int MostPieces = 2000;

    protected internal override Phase Phase => Phase.Gear;

    protected internal override void Register(Requests requests)
    {
        requests.On<Msg.EquipCommon>(MsgId.CCMD_TAKE_EQIUP, PutOn);
        requests.On<Msg.EquipCommon>(MsgId.CCMD_TAKEOFF_EQUIP, TakeOff);
        requests.On<Item>(MsgId.CCMD_SALE_EQUIP, Sell);
    }

    /// <summary>Also when there is none: the client may still know some.</summary>
    protected internal override void AfterRecord(Player player) =>
        player.Send(MsgId.SCMD_LOAD_EQUIP_DATA, new Msg.EquipMsgCollect { Equips = { player.Gear().Pieces.Values } });

    public bool Holds(int itemId) => tables.GetEquipByID(itemId) is { EquipPrat: > 0 };

    /// <summary>Only what nobody wears.</summary>
    public long Count(Player player, int itemId) => Spare(player, itemId).Count();

    public void Add(Player player, int itemId, long count)
    {
        if (count > 0)
        {
            int fitting = Surplus.Mail(player, itemId, count, Room(player));
            Msg.EquipMsg[] made = [.. Enumerable.Range(0, fitting).Select(_ => Smith.Make(player.World, itemId))];
            foreach (var piece in made) player.Gear().Pieces[piece.Ul] = piece;
            Send(player, made);
        }
        else Destroy(player, Spare(player, itemId).OrderBy(piece => piece.StrengthenLv).Take((int)-count));
    }

    public void NeedRoom(Player player, long count) => Refusal.Unless(count <= Room(player), "裝備太多，放不下了，請先出售一些。");

    static int Room(Player player) => Math.Max(0, MostPieces - player.Gear().Pieces.Count);

    static IEnumerable<Msg.EquipMsg> Spare(Player player, int itemId) =>
        player.Gear().Pieces.Values.Where(piece => piece.EquipID == itemId && piece.HeroID == 0);

    public static void Send(Player player, params IEnumerable<Msg.EquipMsg> pieces)
    {
        var load = new Msg.EquipMsgCollect { Equips = { pieces } };
        if (load.Equips.Count > 0) player.Send(MsgId.SCMD_LOAD_EQUIP_DATA, load);
    }

    /// <summary>Takes pieces away for good. Their gems go back to the bag.</summary>
    public static void Destroy(Player player, params IEnumerable<Msg.EquipMsg> pieces)
    {
        var gone = new Msg.EquipMsgCollect { Equips = { pieces } };
        if (gone.Equips.Count == 0) return;
        foreach (var piece in gone.Equips) Remove(player, piece);
        player.Send(MsgId.SCMD_EQUIP_DESTORY, gone);
    }

    static void Remove(Player player, Msg.EquipMsg piece)
    {
        player.Gear().Pieces.Remove(piece.Ul);
        foreach (uint gem in piece.Diamond.Where(gem => gem != 0)) player.Give((int)gem, 1);
    }

    /// <summary>What stands in the slot goes to the bag, and what another hero wears leaves him, before the piece is put on.</summary>
    static void PutOn(Call call, Msg.EquipCommon body)
    {
        var (player, rows) = (call.Player, call.World.Tables);
        var (hero, piece) = (player.Hero(call.SubId), player.Piece(body.Ul));
        var row = rows.GetEquipByID(piece.EquipID)!;
        int slot = row.EquipPrat - 1, opens = rows.Numbers(Tables.Gear.SlotLevels).ElementAtOrDefault(slot);
        Refusal.Unless(Tables.Gear.Suits(row, rows.GetHeroByID(hero.Id)!), "這位武將用不了這件裝備。");
        Refusal.Unless(hero.Level >= Math.Max(row.Condation, opens), "武將等級不足。");
        Refusal.Unless(piece.HeroID != hero.Id, "這件裝備已經穿戴在身上了。");
        if (player.Gear().Pieces.TryGetValue(hero.Equips[slot], out var old)) TakeOff(player, old);
        if (piece.HeroID != 0) TakeOff(player, piece);
        (piece.HeroID, hero.Equips[slot]) = (hero.Id, piece.Ul);
        Strength.Refresh(player);
        call.Send(MsgId.SCMD_TAKE_EQIUP, body, hero.Id);
    }

    static void TakeOff(Call call, Msg.EquipCommon body)
    {
        TakeOff(call.Player, call.Player.Piece(body.Ul));
        Strength.Refresh(call.Player);
    }

    static void TakeOff(Player player, Msg.EquipMsg piece)
    {
        Refusal.Unless(piece.HeroID != 0, "這件裝備沒有人穿戴。");
        var worn = player.Hero(piece.HeroID).Equips;
        worn[worn.IndexOf(piece.Ul)] = 0;
        piece.HeroID = 0;
        player.Send(MsgId.SCMD_TAKEOFF_EQUIP, new Msg.EquipCommon { Ul = piece.Ul });
    }

    static void Sell(Call call, Item sold)
    {
        var piece = call.Player.Piece(sold.Ul);
        Refusal.Unless(piece.HeroID == 0, "請先卸下這件裝備。");
        Refusal.Unless(call.World.Tables.GetItemConfigByID(piece.EquipID) is { price: > 0 }, "這件物品不能出售。");
        Remove(call.Player, piece);
        call.Player.Give(ItemID.Cash, call.World.Tables.GetItemConfigByID(piece.EquipID)!.price);
        call.Send(MsgId.SCMD_SALE_EQUIP);
    }
}
