using System.Collections;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.War;

/// <summary>The duels at a city as the server runs them or, opened without a city, one recorded duel.</summary>
[Screen(UIID.WarFight)]
public sealed class WarFightCtrl() : UICtrlBase<WarFightView, int>(0)
{
    const string ReplayRoutine = "UpdateWarFight";
    const int Music = 100217, RetreatTip = 14, LeaveTip = 15, SecondsPerRound = 3;

    /// <summary>The text about a duel without rounds.</summary>
    public const int NothingToReplay = 2303;

    int _musicBefore;

    int cityId => Arguments;

    /// <summary>Shows the duels at a city, from now on.</summary>
    public static void Open(int city) => Open(UIID.WarFight, city);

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

    public override void OnInit() => (mView.quit_btn.Clicked, mView.run_btn.Clicked) = (AskToLeave, AskRetreat);

    public override void OnOpen()
    {
        Listen(EventConst.WARCREATEONEFIGHT, mView, nameof(mView.CreateOneFight));
        Listen(EventConst.WARUPDATEFIGHT, mView, nameof(mView.UpdateView));
        if (cityId != 0)
        {
            Listen(EventConst.WARCREATEFIGHT, mView, nameof(mView.CreateFight));
            Listen(EventConst.WARWATCHQUIT, nameof(OnWatchQuit));
        }
        UIFace.GetSingleton().Close(UIID.WarCity);
        mView.Open(JsonMgr.GetSingleton().GetWarCityByID(cityId));
        _musicBefore = SceneMgr.Instance.ChangeMusic(Music);
    }

    public override void OnClose()
    {
        ProcessCtrl.Instance.KillCoroutine(ReplayRoutine);
        mView.Clear();
        SceneMgr.Instance.ChangeMusic(_musicBefore);
    }

    public void OnWatchQuit() => UIFace.GetSingleton().Close(UIID.WarFight);

    /// <summary>The server tells all duels of the city: who fought before a line broke may fight at another place now.</summary>
    public override void Ask()
    {
        if (cityId == 0) return;
        mView.Clear();
        WarModule.Ask(WarRequest.Watch, cityId);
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

    void AskToLeave() => TipCtrl.AskWhile(() => isOpen, LeaveTip, Quit);

    static void AskRetreat()
    {
        var (tables, war) = (JsonMgr.GetSingleton(), WarMgr.Instance);
        int city = war.CurCity;
        int refuge = tables.Refuge(Role.Instance.Camp, city, war.LastCity, city => (int)war.CityInfo[city]);
        if (tables.GetWarCityByID(refuge) is not { } row) Log.Error($"鸣金收兵提示失败，上一个城市：{war.LastCity}");
        else TipCtrl.AskWhile(() => war.FightsIn(city), RetreatTip, () => WarModule.Ask(WarRequest.Retreat),
            $"{tables.Number(WarRules.RetreatPrice)}", row.name);
    }
}
