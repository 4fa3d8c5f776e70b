using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Heroes;
using Qingshi.Server.Items;
using Qingshi.Server.Players;
using Qingshi.Tables;

namespace Qingshi.Server.Equipment;

/// <summary>Books grow by reading, horses by feeding.</summary>
sealed class Nurture : Feature
{
    const int PlainGain = 9713, FineGain = 9714, FineOdds = 9715;

    /// <summary>Its answers.</summary>
    sealed record Way(EquipPart Part, MsgId Grown, MsgId Bought);

    static readonly Way s_reading = new(EquipPart.Book, MsgId.SCMD_BOOK_STRENGTHEN, MsgId.SCMD_BUY_BOOKITEMTWO);
    static readonly Way s_feeding = new(EquipPart.Mount, MsgId.SCMD_HORSE_STRENGTHEN, MsgId.SCMD_BUY_FOODITEMTWO);

    protected internal override void Register(Requests requests)
    {
        requests.On<Msg.EquipCommon>(MsgId.CCMD_BOOK_STRENGTHEN, (call, body) => Grow(call, body.Ul, s_reading));
        requests.On<Msg.EquipCommon>(MsgId.CCMD_HORSE_STRENGTHEN, (call, body) => Grow(call, body.Ul, s_feeding));
        requests.On(MsgId.CCMD_BUY_BOOKITEMTWO, call => Buy(call, s_reading));
        requests.On(MsgId.CCMD_BUY_FOODITEMTWO, call => Buy(call, s_feeding));
    }

    /// <summary>Once, or with all that there is of the plain kind. The answer tells the best luck and the whole gain.</summary>
    static void Grow(Call call, long id, Way way)
    {
        var (player, tables, piece) = (call.Player, call.World.Tables, call.Player.Piece(id));
        var (cap, portion, terms) = (player.Role.Level, (Portion)call.SubId, Nurturing.Of(tables, way.Part));
        Refusal.Unless(tables.GetEquipByID(piece.EquipID)!.EquipPrat == (int)way.Part && Enum.IsDefined(portion), "這件裝備不能這樣培養。");
        Refusal.Unless(cap >= terms.Opens, terms.TooEarly);
        Refusal.Unless(piece.StrengthenLv < cap, ErrorConst.裝備强化等級不得高於主公等級);

        bool fine = portion == Portion.Fine;
        int item = fine ? terms.FineItem : terms.PlainItem, used = 0, gained = 0, best = 1;
        long most = portion == Portion.AllPlain ? Math.Min(player.Count(item), Nurturing.MostAtOnce) : 1;
        do
        {
            int luck = call.World.Luck(fine ? tables.Number(FineOdds) : 1), gain = luck * (int)tables.Number(fine ? FineGain : PlainGain);
            (used, gained, best) = (used + 1, gained + gain, Math.Max(best, luck));
            (piece.StrengthenLv, piece.Exp) = Crafts.Grown(piece.StrengthenLv, (long)piece.Exp + gain, cap, terms.Need);
        }
        while (used < most && piece.StrengthenLv < cap);
        player.Take(item, used);

        Armoury.Send(player, piece);
        Strength.Refresh(player);
        // Only the record tells since when the next reading comes back.
        if (way == s_reading) player.SendRecord();
        call.Send(way.Grown, param1: (uint)best, param2: gained);
    }

    static void Buy(Call call, Way way)
    {
        var (tables, terms) = (call.World.Tables, Nurturing.Of(call.World.Tables, way.Part));
        Refusal.Unless(call.Player.Role.Level >= terms.Opens, terms.TooEarly);
        var owned = call.Player.Gear().Pieces.Values.Where(piece => tables.GetEquipByID(piece.EquipID)?.EquipPrat == (int)way.Part);
        Refusal.Unless(owned.Any(piece => piece.StrengthenLv < Levels.Highest(tables)), "沒有還能成長的，不必再買。");
        call.Player.Take(ItemID.Gold, terms.Price);
        call.Player.Give(terms.FineItem, terms.Pack);
        call.Send(way.Bought);
    }
}
