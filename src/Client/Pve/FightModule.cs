using Qingshi.Protocol;

namespace Qingshi.Client.Pve;

/// <summary>Messages of the campaign, and the rewards that chests, tasks and gift codes show.</summary>
public sealed class FightModule : ModuleBase<FightModule>
{
    protected override void Register() => On<ItemCollect>(MsgId.SCMD_BATTLE_TAKE_AWARD, OnTakeAward);

    static void OnTakeAward(ItemCollect award)
    {
        UIFace.GetSingleton().Close(UIID.ExchangeCode);
        UIFace.GetSingleton().Close(UIID.OnLineGift);
        Tell(EventConst.ONTREASURE);
        ItemMgr.Instance.OpenAcquisition(Util.ArrangeItems(award.Items));
    }
}
