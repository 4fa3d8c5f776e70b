using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

// Mines are garrisoned by heroes, so their messages come here; VeinMgr keeps them.
partial class HeroModule
{
    void RegisterMines()
    {
        On<mineralVeinObj>(MsgId.SCMD_MINING_POINTS_OCCUPY, OnOccupyVein);
        On<mineralVeinObj>(MsgId.SCMD_MINING_POINTS_RECEIVE, OnReceiveVein);
        On<Msg.ArenaObj>(MsgId.SCMD_MINING_POINTS_SEE, OnExamineVein);
        OnEvenEmpty<mineralVeinList>(MsgId.SCMD_MINING_POINTS_DATA, OnExamineData);
        On<mineralVeinLog>(MsgId.SCMD_MINING_POINTS_LOG, OnExamineLog);
        On<mineralVeinObj>(MsgId.SCMD_MINING_POINTS_STUB, OnExamineStub);
        RegistEvent(MsgId.SCMD_MINING_DESCEND_STUB, OnExamineDescendStub);
    }

    static void OnOccupyVein(mineralVeinObj point)
    {
        ShowPoint(point);
        UIFace.GetSingleton().Close(UIID.JourneyMonsterStub);
    }

    static void OnReceiveVein(mineralVeinObj point) => ShowPoint(point);

    static void OnExamineVein(Msg.ArenaObj card) => VeinMgr.Instance.ShowHolder(card);

    static void OnExamineData(ServerMsgObj msg, mineralVeinList points) => VeinMgr.Instance.SetMineralData(points);

    static void OnExamineLog(mineralVeinLog body)
    {
        EDebug.Log("收到战报");
        VeinMgr.Instance.MineralVeinLog = [.. body.Log];
        EDebug.Log("处理战报成功");
    }

    static void OnExamineStub(mineralVeinObj point)
    {
        VeinMgr.Instance.SetSingleMine(point);
        Tell(EventConst.ONSTUBSAVEOVER);
    }

    static void OnExamineDescendStub() => VeinMgr.Instance.SetVeinStub();

    static void ShowPoint(mineralVeinObj point)
    {
        VeinMgr.Instance.SetSingleMine(point);
        VeinMgr.Refresh(JsonMgr.GetMinePage((int)point.MineralId));
    }
}
