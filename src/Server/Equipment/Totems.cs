using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Heroes;
using Qingshi.Server.Items;
using Qingshi.Tables;

namespace Qingshi.Server.Equipment;

/// <summary>Owning, wearing and feeding totems.</summary>
sealed class Totems(JsonMgr tables) : Feature, IGoods
{
    /// <summary>All that a player owns must fit into one message at sign-in.</summary>
    public const int MostTotems = 2000;

    protected internal override Phase Phase => Phase.Gear;

    protected internal override void Register(Requests requests)
    {
        requests.On<Msg.ComposeTotem>(MsgId.CCMD_COMPOSE_TOTEM, Feed);
        requests.On<Msg.TotemCommon>(MsgId.CCMD_TAKE_TOTEM, PutOn);
        requests.On<Msg.TotemCommon>(MsgId.CCMD_TAKEOFF_TOTEM, TakeOff);
    }

    /// <summary>Also when there is none: the client may still know some.</summary>
    protected internal override void AfterRecord(Player player) => Send(player, player.Totems().Totems.Values);

    public bool Holds(int itemId) => tables.GetTotemByID(itemId) != null;

    /// <summary>Only what nobody wears.</summary>
    public long Count(Player player, int itemId) => Spare(player, itemId).Count();

    public void Add(Player player, int itemId, long count)
    {
        if (count > 0)
        {
            int fitting = Surplus.Mail(player, itemId, count, Room(player));
            if (fitting > 0) Send(player, [.. Enumerable.Range(0, fitting).Select(_ => Make(player, itemId))]);
            return;
        }
        var weakest = Spare(player, itemId).OrderBy(totem => totem.Level).Take((int)-count).ToArray();
        foreach (var totem in weakest) player.Totems().Totems.Remove(totem.Ul);
    }

    void IGoods.NeedRoom(Player player, long count) => NeedRoom(player, count);

    public static void NeedRoom(Player player, long count) => Refusal.Unless(count <= Room(player), "圖騰太多，放不下了，請先合成一些。");

    static int Room(Player player) => Math.Max(0, MostTotems - player.Totems().Totems.Count);

    static IEnumerable<Msg.TotemMsg> Spare(Player player, int itemId) =>
        player.Totems().Totems.Values.Where(totem => totem.ItemID == itemId && totem.HeroID == 0);

    public static Msg.TotemMsg Make(Player player, int itemId)
    {
        var totem = new Msg.TotemMsg { Ul = player.World.NextId(), ItemID = itemId, Level = 1 };
        return player.Totems().Totems[totem.Ul] = totem;
    }

    static void Send(Player player, IEnumerable<Msg.TotemMsg> totems) =>
        player.Send(MsgId.SCMD_LOAD_TOTEM_DATA, new Msg.TotemMsgCollect { Totems = { totems } });

    /// <summary>Into the first free place.</summary>
    static void PutOn(Call call, Msg.TotemCommon body)
    {
        var (player, hero, totem) = (call.Player, call.Player.Hero(call.SubId), call.Player.Totem(body.Ul));
        Refusal.Unless(call.World.Tables.GetTotemByID(totem.ItemID)!.Attribute.Length > 0, "這個圖騰只能用來餵養。");
        if (totem.HeroID != 0) TakeOff(player, totem);
        int groove = hero.Totems.IndexOf(HeroRules.NoTotem);
        Refusal.Unless(groove >= 0, ErrorConst.沒有可供裝備氣運的位置);
        hero.Totems[groove] = totem.Ul;
        (totem.HeroID, totem.Groove) = (hero.Id, groove);
        Strength.Refresh(player);
        call.Send(MsgId.SCMD_TAKE_TOTEM, totem);
    }

    static void TakeOff(Call call, Msg.TotemCommon body)
    {
        TakeOff(call.Player, call.Player.Totem(body.Ul));
        Strength.Refresh(call.Player);
    }

    static void TakeOff(Player player, Msg.TotemMsg totem)
    {
        Refusal.Unless(totem.HeroID != 0, "這個圖騰沒有人穿戴。");
        var (heroId, groove) = (totem.HeroID, totem.Groove);
        player.Hero(heroId).Totems[groove] = HeroRules.NoTotem;
        totem.HeroID = totem.Groove = 0;
        player.Send(MsgId.SCMD_TAKEOFF_TOTEM, totem, heroId, param2: groove);
    }

    /// <summary>The food is gone for good, and so is what it gives beyond the highest level.</summary>
    static void Feed(Call call, Msg.ComposeTotem body)
    {
        var (player, totem, rows) = (call.Player, call.Player.Totem(body.Ul), call.World.Tables);
        int cap = Crafts.TotemCap(rows);
        Refusal.Unless(totem.Level < cap, ErrorConst.氣運已達最大等級);
        Refusal.Unless(body.Swallow.Count > 0, ErrorConst.沒有可吞噬的氣運);
        long exp = totem.Exp;
        foreach (long id in body.Swallow)
        {
            var food = player.Totem(id);
            Refusal.Unless(food != totem && food.HeroID == 0, "這個圖騰不能拿來餵養。");
            exp += food.Exp + rows.GetTotemByID(food.ItemID)!.Exp;
            player.Totems().Totems.Remove(id);
        }
        (totem.Level, totem.Exp) = Crafts.TotemGrown(rows, totem.ItemID, totem.Level, exp);
        if (totem.Level == cap) totem.Exp = 0;
        Strength.Refresh(player);
        call.Send(MsgId.SCMD_COMPOSE_TOTEM, new Msg.TotemMsgCollect { Totems = { totem } });
    }
}
