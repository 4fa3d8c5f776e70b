using Qingshi.Client.Battle;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Formations;

/// <summary>The last look at both line-ups before a fight against another player's.</summary>
[Screen(UIID.JourneyMonsterStub)]
public sealed class JourneyMosterStubCtrl() : UICtrlBase<JourneyMosterStubView, Matchup>(new(StubType.PVE, 0, null, 0, 0, 0, "", 0, ""))
{
    const int NoGarrison = 2365, AskToWithdraw = 61;

    Matchup _match => Arguments;

    static Client Line => Client.GetSiongleton();

    static VeinMgr Mines => VeinMgr.Instance;

    public static void Open(Matchup match) => Open(UIID.JourneyMonsterStub, match);

    /// <summary>A script gives the parts of the matchup one by one.</summary>
    public override void SetParameters(object?[] args)
    {
        if (args is [Matchup]) base.SetParameters(args);
        else if (args.Length >= Matchup.Parts) base.SetParameters([Matchup.Read(new(GetType(), args))]);
        else if (args.Length > 0) Log.Error("Open Journey Monster Stub failed, invalid param");
    }

    public override void OnInit()
    {
        mView.close_btn.Closes(UIID.JourneyMonsterStub);
        mView.gostub_btn.Clicked = () => StubCtrl.Open(_match.Type);
        mView.challenge_btn.Clicked = startFight;
        mView.occupy_btn.Clicked = OccupyVein;
        mView.descend_btn.Clicked = DescendVein;
    }

    public override void OnOpen()
    {
        if (_match.Challenge != null) Battlefield.Duel.Prepare();
        if (_match.Type == StubType.MINE)
        {
            Mines.isAlteration = _match.Garrison is { Count: > 0 };
            if (_match.Garrison is { } guards) Mines._MineStub = [.. guards.Select(place => (place.Key, place.Value.HeroId))];
        }
        mView.Match = _match;
    }

    public override void OnClose() => Mines.NowMineralVeinObj = null;

    void startFight()
    {
        int placed = Role.Instance.LineUp(_match.Type).Count;
        if (_match.Type == StubType.SevenStar && placed != FormationRules.MostHeroes) CanvasView.Instance.AddNotice(ErrorConst.七星須派滿五名武將);
        else if (placed == 0) CanvasView.Instance.AddNotice(ErrorConst.最小武將上陣數量提示);
        else if (_match.Type == StubType.SevenStar) ZEventSystem.Dispatch(EventConst.CHALLENGE);
        else if (_match.Type == StubType.March) Line.Send(MsgId.CCMD_JOURNEY, subId: (int)JourneyStep.Fight, param2: (int)_match.RoleId);
        else _match.Challenge?.Invoke();
    }

    static void OccupyVein()
    {
        if (Mines.NowMineralVeinObj is not { } point) CanvasView.Instance.AddNotice(NoGarrison);
        else if (Mines.mineralStub.Count >= MineRules.MostHeld) CanvasView.Instance.AddNotice(ErrorConst.佔領礦脈已達上限);
        else Line.Send(MsgId.CCMD_MINING_POINTS_OCCUPY, point, param1: (uint)Mines.MineID);
    }

    void DescendVein()
    {
        if (_match.Garrison is not { Count: > 0 }) return;
        TipCtrl.Ask(AskToWithdraw, () => Line.Send(MsgId.CCMD_MINING_DESCEND_STUB, param1: (uint)Mines.MineID), null,
            JsonMgr.GetSingleton().GetMineDataByID(Mines.MineID)?.name ?? "");
    }
}
