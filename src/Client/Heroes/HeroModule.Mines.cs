using Qingshi.Protocol;
using Qingshi.Client.Competition;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

// Mines are garrisoned by heroes, so their messages come here; VeinMgr keeps them.
partial class HeroModule
{
    void RegisterMines()
    {
        On<mineralVeinObj>(MsgId.SCMD_MINING_POINTS_OCCUPY, (_, point) =>
        {
            ShowPoint(point);
            UIFace.GetSingleton().Close(UIID.JourneyMonsterStub);
        });
        On<mineralVeinObj>(MsgId.SCMD_MINING_POINTS_RECEIVE, (_, point) => ShowPoint(point));
        On<Msg.ArenaObj>(MsgId.SCMD_MINING_POINTS_SEE, (_, card) => VeinMgr.Instance.ShowHolder(card));
        RegistEvent(MsgId.SCMD_MINING_POINTS_DATA, msg => VeinMgr.Instance.SetMineralData(mineralVeinList.Parser.ParseFrom(msg.body ?? [])));
        On<mineralVeinLog>(MsgId.SCMD_MINING_POINTS_LOG, (_, body) => VeinMgr.Instance.MineralVeinLog = [.. body.Log]);
        On<mineralVeinObj>(MsgId.SCMD_MINING_POINTS_STUB, (_, point) =>
        {
            VeinMgr.Instance.SetSingleMine(point);
            Tell(EventConst.ONSTUBSAVEOVER);
        });
        RegistEvent(MsgId.SCMD_MINING_DESCEND_STUB, _ => VeinMgr.Instance.SetVeinStub());

        void ShowPoint(mineralVeinObj point)
        {
            VeinMgr.Instance.SetSingleMine(point);
            VeinMgr.Refresh(JsonMgr.GetMinePage((int)point.MineralId));
        }
    }
}
