using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>He divines for the daily task and with spare copper, wears the rarest totems and feeds them the rest.</summary>
sealed class Totems(Lord lord)
{
    const int ForTheTask = 3, MostAtASitting = 30;

    JsonMgr Tables => lord.Tables;
    IEnumerable<Msg.TotemMsg> Owned => lord.Knows.Totems.Values.Where(totem => Tables.GetTotemByID(totem.ItemID) != null);

    /// <param name="savings">Copper that has a better use.</param>
    public void Divine(long savings) => lord.Visit(GameFunction.Divination, () =>
    {
        int dearest = Tables.GetTotemTreeArray().Max(tree => tree.spend), times = 0;
        bool isFirst = lord.Copper >= ForTheTask * dearest && lord.FirstToday("divination");
        for (; isFirst && times < ForTheTask || times < MostAtASitting && lord.Copper >= 2 * savings + 10 * dearest; times++)
            lord.Do(MsgId.CCMD_BUY_TOTEM, param2: 1);
        if (times > 0) lord.Do(MsgId.CCMD_PICKUPTOTEM);
    });

    public void Wear() => lord.Visit(GameFunction.Divination, () =>
    {
        var five = lord.Five;
        foreach (var totem in Owned.Where(totem => totem.HeroID != 0 && five.All(hero => hero.Id != totem.HeroID)).ToArray())
            TakeOff(totem);
        foreach (var hero in five) Wear(hero);

        var worn = Owned.Where(totem => totem.HeroID != 0).ToArray();
        var eater = worn.Where(totem => totem.Level < Crafts.TotemCap(Tables)).MinBy(totem => (totem.Level, -Rarity(totem)));
        long[] food = [.. Owned.Where(totem => totem.HeroID == 0).Select(totem => totem.Ul)];
        if (eater == null || food.Length == 0) return;
        lord.Do(MsgId.CCMD_COMPOSE_TOTEM, new Msg.ComposeTotem { Ul = eater.Ul, Swallow = { food } });
        foreach (long eaten in food) lord.Knows.Totems.Remove(eaten);
    });

    /// <summary>One of each kind.</summary>
    void Wear(Msg.HeroMsg hero)
    {
        while (true)
        {
            var worn = Owned.Where(totem => totem.HeroID == hero.Id).ToArray();
            var best = Owned.Where(totem => totem.HeroID == 0 && Tables.GetTotemByID(totem.ItemID)!.Attribute.Length > 0)
                .Where(totem => worn.All(other => other.ItemID != totem.ItemID)).MaxBy(Rarity);
            if (best == null) return;
            if (worn.Length == hero.Totems.Count)
            {
                if (worn.MinBy(Rarity) is not { } worst || Rarity(worst) >= Rarity(best)) return;
                TakeOff(worst);
            }
            lord.Do(MsgId.CCMD_TAKE_TOTEM, new Msg.TotemCommon { Ul = best.Ul }, hero.Id);
        }
    }

    void TakeOff(Msg.TotemMsg totem) => lord.Do(MsgId.CCMD_TAKEOFF_TOTEM, new Msg.TotemCommon { Ul = totem.Ul }, totem.HeroID);

    int Rarity(Msg.TotemMsg totem) => Tables.GetItemConfigByID(totem.ItemID)!.rare;
}
