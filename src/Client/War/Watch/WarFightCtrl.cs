using System.Collections;
using Qingshi.Tables;

namespace Qingshi.Client.War;

/// <summary>The duels at a city as the server runs them or, opened without a city, one recorded duel.</summary>
[Screen(UIID.WarFight)]
public sealed class WarFightCtrl : UICtrlBase<WarFightView>
{
    const string ReplayRoutine = "UpdateWarFight";
    const int Music = 100217, RetreatTip = 14, LeaveTip = 15, NothingToReplay = 2303, SecondsPerRound = 3;

    int cityId, _musicBefore;

    /// <summary>Shows a recorded duel, and closes after its last round.</summary>
    public static void Replay(Msg.Record record)
    {
        if (record.Roundlist.Count == 0)
        {
            CanvasView.Instance.AddNotice(NothingToReplay);
            return;
        }
        UIFace.GetSingleton().Close(UIID.WarFight);
        UIFace.GetSingleton().Open(UIID.WarFight);
        ZEventSystem.Dispatch(EventConst.WARCREATEONEFIGHT, record.PlayerList ?? new(), record.Roundlist[0]);
        ProcessCtrl.Instance.GoCoroutine(ReplayRoutine, UpdateWarFight(record));
    }

    public override void SetParameters(object?[] args) => cityId = args is [int city, ..] ? city : 0;

    public override void OnInit() => (mView.quit_btn.Clicked, mView.run_btn.Clicked) = (() => TipCtrl.Ask(LeaveTip, Quit), AskRetreat);

    public override void OnOpen()
    {
        Listen(EventConst.WARCREATEONEFIGHT, mView, nameof(mView.CreateOneFight));
        Listen(EventConst.WARUPDATEFIGHT, mView, nameof(mView.UpdateView));
        if (cityId != 0)
        {
            Listen(EventConst.WARCREATEFIGHT, mView, nameof(mView.CreateFight));
            Listen(EventConst.UPDATEWARQUEUE, mView, nameof(mView.OnUpdateQueue));
            Listen(EventConst.WARWATCHQUIT, nameof(OnWatchQuit));
        }
        UIFace.GetSingleton().Close(UIID.WarCity);
        mView.Open(JsonMgr.GetSingleton().GetWarCityByID(cityId));
        Watch();
        _musicBefore = SceneMgr.Instance.ChangeMusic(Music);
    }

    public override void OnClose()
    {
        ProcessCtrl.Instance.KillCoroutine(ReplayRoutine);
        mView.Clear();
        SceneMgr.Instance.ChangeMusic(_musicBefore);
    }

    public void OnWatchQuit() => UIFace.GetSingleton().Close(UIID.WarFight);

    internal void Watch()
    {
        if (cityId != 0) WarModule.Ask(WarRequest.Watch, cityId);
    }

    static IEnumerator UpdateWarFight(Msg.Record record)
    {
        foreach (var round in record.Roundlist.Skip(1))
        {
            yield return new Wait(SecondsPerRound);
            ZEventSystem.Dispatch(EventConst.WARUPDATEFIGHT, round);
        }
        yield return new Wait(1);
        UIFace.GetSingleton().Close(UIID.WarFight);
    }

    void Quit()
    {
        if (cityId != 0) WarModule.Ask(WarRequest.Watch);
        else OnWatchQuit();
    }

    static void AskRetreat()
    {
        var (tables, last) = (JsonMgr.GetSingleton(), WarMgr.Instance.LastCity);
        if (tables.GetWarCityByID(last) is not { } row) Log.Error($"鸣金收兵提示失败，上一个城市：{last}");
        else TipCtrl.Ask(RetreatTip, () => WarModule.Ask(WarRequest.Retreat), null, $"{tables.Number(WarRules.RetreatPrice)}", row.name);
    }
}
