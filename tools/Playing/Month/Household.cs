using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>The bag, the day's cheap stamina and copper, and a look at the others.</summary>
sealed class Household(Lord lord, Smithy smithy)
{
    const int StaminaPurchases = 2, Pots = 3, Trumpet = ChatRules.Trumpet;

    /// <summary>He opens no locked box that would leave him less gold than this.</summary>
    const int GoldKept = 300;

    JsonMgr Tables => lord.Tables;

    public void Provide() => lord.Visit(GameFunction.Shops, () =>
    {
        var vip = Tables.GetVipById(lord.Role.Viplevel)!;
        while (lord.Role.PowerNum < StaminaPurchases && lord.Gold >= vip.powercost[lord.Role.PowerNum])
            lord.Role.PowerNum = (int)lord.Do(MsgId.CCMD_BUY_POWER).Head(MsgId.SCMD_BUY_POWER).sub_id;

        // The pot takes its price from one purse.
        while (lord.Role.CoinsNum < Pots && lord.Gold >= 2 * vip.moneycost[lord.Role.CoinsNum])
            lord.Role.CoinsNum = (int)lord.Do(MsgId.CCMD_BUY_COINS).Head(MsgId.SCMD_BUY_COINS).sub_id;
    });

    public void Unpack() => lord.Visit(GameFunction.Bag, () =>
    {
        foreach (int item in lord.Knows.Goods.Where(item => item != Trumpet && lord.Knows.Count(item) > 0).ToArray())
        {
            var row = Tables.GetItemConfigByID(item)!;
            if (row.type == (int)FuncType.BOX) Choose(item);
            else if (row.type == (int)FuncType.PAYBOX) Unlock(row);
            else if (Tables.GetDropGroup(item) != null) lord.Do(MsgId.CCMD_USE_ITEM, subId: item, param2: (int)lord.Knows.Count(item));
        }
    });

    public void Chat()
    {
        lord.Visit(GameFunction.Rankings, () => lord.Do(MsgId.CCMD_RANK_LIST, subId: (int)RankingType.RANK_FIVE_POWER));
        lord.Visit(GameFunction.Chat, () => lord.Do(MsgId.CCMD_ROLE_CHAT, new chatText { Content = "諸位晚安。" }, (int)ChatType.World));
    }

    /// <summary>What the smithy waits for, pieces of one of his five, or else what he has least of.</summary>
    void Choose(int box)
    {
        while (lord.Knows.Count(box) > 0)
        {
            var wanted = smithy.Wants().Concat(lord.Five.Select(hero => hero.Id)).ToHashSet();
            var choice = Tables.GetSelectBoxById(box)!.item_id
                .OrderBy(thing => (!wanted.Contains(thing.item) && !smithy.Improves(thing.item), lord.Knows.Count(thing.item))).First();
            lord.Do(MsgId.CCMD_USE_ITEM, subId: box, param2: choice.item);
            smithy.Dress();
        }
    }

    void Unlock(JsonData.ItemConfig box)
    {
        if (box.param.All(price => lord.Knows.Count(price.param) >= price.num + GoldKept))
            lord.Do(MsgId.CCMD_USE_ITEM, subId: box.ID, param2: 1);
    }
}
