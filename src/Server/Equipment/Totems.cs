using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Server.Equipment;

/// <summary>Owning and wearing totems.</summary>
sealed class Totems(JsonMgr tables) : Feature, IGoods
{
    protected internal override void Register(Requests requests)
    {
        requests.On<Msg.TotemCommon>(MsgId.CCMD_TAKE_TOTEM, PutOn);
        requests.On<Msg.TotemCommon>(MsgId.CCMD_TAKEOFF_TOTEM, (call, body) =>
        {
            TakeOff(call.Player, call.Player.Totem(body.Ul));
            Strength.Refresh(call.Player);
        });
    }

    protected internal override void AfterRecord(Player player) => Send(player, player.Totems().Totems.Values);

    public bool Holds(int itemId) => tables.GetTotemByID(itemId) != null;

    /// <summary>Only what nobody wears.</summary>
    public long Count(Player player, int itemId) => Spare(player, itemId).Count();

    public void Add(Player player, int itemId, long count)
    {
        if (count > 0) Send(player, [.. Enumerable.Range(0, (int)Math.Min(count, 1000)).Select(_ => Make(player, itemId))]);
        else foreach (var totem in Spare(player, itemId).OrderBy(totem => totem.Level).Take((int)-count).ToArray()) player.Totems().Totems.Remove(totem.Ul);
    }

    static IEnumerable<Msg.TotemMsg> Spare(Player player, int itemId) =>
        player.Totems().Totems.Values.Where(totem => totem.ItemID == itemId && totem.HeroID == 0);

    public static Msg.TotemMsg Make(Player player, int itemId)
    {
        var totem = new Msg.TotemMsg { Ul = player.World.NextId(), ItemID = itemId, Level = 1 };
        return player.Totems().Totems[totem.Ul] = totem;
    }

    static void Send(Player player, IEnumerable<Msg.TotemMsg> totems)
    {
        var load = new Msg.TotemMsgCollect { Totems = { totems } };
        if (load.Totems.Count > 0) player.Send(MsgId.SCMD_LOAD_TOTEM_DATA, load);
    }

    /// <summary>Into the first free place.</summary>
    static void PutOn(Call call, Msg.TotemCommon body)
    {
        var (player, hero, totem) = (call.Player, call.Player.Hero(call.SubId), call.Player.Totem(body.Ul));
        if (totem.HeroID != 0) TakeOff(player, totem);
        int groove = hero.Totems.IndexOf(HeroRules.NoTotem);
        Refusal.Unless(groove >= 0, ErrorConst.沒有可供裝備氣運的位置);
        hero.Totems[groove] = totem.Ul;
        (totem.HeroID, totem.Groove) = (hero.Id, groove);
        Strength.Refresh(player);
        call.Send(MsgId.SCMD_TAKE_TOTEM, totem);
    }

    static void TakeOff(Player player, Msg.TotemMsg totem)
    {
        Refusal.Unless(totem.HeroID != 0, "這個圖騰沒有人穿戴。");
        var (heroId, groove) = (totem.HeroID, totem.Groove);
        player.Hero(heroId).Totems[groove] = HeroRules.NoTotem;
        totem.HeroID = totem.Groove = 0;
        player.Send(MsgId.SCMD_TAKEOFF_TOTEM, totem, heroId, param2: groove);
    }
}
