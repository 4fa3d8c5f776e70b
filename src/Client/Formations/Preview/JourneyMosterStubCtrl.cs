using Qingshi.Client.Battle;
using Qingshi.Client.Competition;
using Qingshi.Client.Equipment;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Formations;

/// <summary>The last look at both line-ups before a fight against another player's.</summary>
[Screen(UIID.JourneyMonsterStub)]
public sealed class JourneyMosterStubCtrl : UICtrlBase<JourneyMosterStubView>
{
    const int NotFive = 2195, TooManyMines = 2333, NoGarrison = 2365, AskToWithdraw = 61;

    Matchup _match = new(StubType.PVE, 0, null, 0, 0, 0, "", 0, "");

    static Client Line => Client.GetSiongleton();

    static VeinMgr Mines => VeinMgr.Instance;

    public static void Open(Matchup match) => UIFace.GetSingleton().Open(UIID.JourneyMonsterStub, match);

    public override void SetParameters(object?[] args)
    {
        if ((args is [Matchup known] ? known : Matchup.Read(args)) is { } match) _match = match;
        else if (args.Length > 0) Log.Error("Open Journey Monster Stub failed, invalid param");
    }

    public override void OnInit()
    {
        mView.close_btn.Clicked = () => UIFace.GetSingleton().Close(UIID.JourneyMonsterStub);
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
        if (_match.Type == StubType.SevenStar && placed != FormationRules.MostHeroes) CanvasView.Instance.AddNotice(NotFive);
        else if (placed == 0) CanvasView.Instance.AddNotice(ErrorConst.最小武將上陣數量提示);
        else if (_match.Type == StubType.SevenStar) ZEventSystem.Dispatch(EventConst.CHALLENGE);
        else if (_match.Type == StubType.March) Line.Send(MsgId.CCMD_JOURNEY, subId: (int)JourneyStep.Fight, param2: (int)_match.RoleId);
        else _match.Challenge?.Invoke();
    }

    static void OccupyVein()
    {
        if (Mines.NowMineralVeinObj is not { } point) CanvasView.Instance.AddNotice(NoGarrison);
        else if (Mines.mineralStub.Count >= MineRules.MostHeld) CanvasView.Instance.AddNotice(TooManyMines);
        else Line.Send(MsgId.CCMD_MINING_POINTS_OCCUPY, point, param1: (uint)Mines.MineID);
    }

    void DescendVein()
    {
        if (_match.Garrison is not { Count: > 0 }) return;
        TipCtrl.Ask(AskToWithdraw, () => Line.Send(MsgId.CCMD_MINING_DESCEND_STUB, param1: (uint)Mines.MineID), null,
            JsonMgr.GetSingleton().GetMineDataByID(Mines.MineID)?.name ?? "");
    }
}

public sealed class JourneyMosterStubView : JourneyMosterStubViewBase
{
    CorpsHeadView _selfHead => me_trf.Get<CorpsHeadView>()!;
    CorpsHeadView _otherHead => else_trf.Get<CorpsHeadView>()!;
    UIStubView _selfStub => mestub_trf.Get<UIStubView>()!;
    UIStubView _otherStub => elsestub_trf.Get<UIStubView>()!;

    public Matchup Match { get; set; } = null!;

    public override void Redraw()
    {
        var (match, role) = (Match, Role.Instance);
        var own = getSelfStubData(match.Type);
        int power = role.GetStubFightPower(match.Type);
        bool isMine = match.Type == StubType.MINE, isHeld = isMine && match.Garrison is { Count: > 0 };
        bool isEmpty = isMine && match.EnemyStub is { Count: 0 };

        _selfHead.SetView(role.HeadCaseId, role.HeadId, role.Level, role.RoleName, power, role.CoprsName);
        _selfStub.SetInfo(match.Type, own, isEnemy: false);
        int against = match.EnemyStub == null ? (int)(power * match.PowerRate) : match.Power;
        _otherHead.SetView(match.BorderId, match.HeadId, match.Level, match.Name, against, match.CorpsName);
        _otherStub.SetInfo(match.Type, match.EnemyStub ?? own, isEnemy: true);

        (title_txt.Text, sign_txt.Text) = isEmpty ? ("駐守礦脈", "守") : ("兩軍對陣", "戰");
        else_trf.Active = elsestub_trf.Active = !isEmpty;
        prospect.Node.Active = isEmpty;
        if (isEmpty) prospect.Show(VeinMgr.Instance.MineID);
        (nobody_txt.Node.Active, nobody_txt.Text) = (isEmpty, isHeld ? "這處礦由我軍駐守" : "這處礦無人駐守");
        hint_txt.Text = own.Count == 0 ? "這套陣容還沒有武將，請先點「布陣」。" : "點擊武將，查看他的裝備與屬性。";
        phantom_obj.Active = match.Type == StubType.SevenStar;
        challenge_btn.Node.Active = !isMine;
        occupy_btn.Node.Active = isMine && !isHeld;
        descend_btn.Node.Active = isHeld;
    }

    /// <summary>The player's gear and totems are put where those of opponents are looked up, for the look at a single hero.</summary>
    static Dictionary<int, HeroData> getSelfStubData(StubType type)
    {
        var lineUp = new Dictionary<int, HeroData>();
        foreach (var (place, id) in Role.Instance.LineUp(type))
        {
            if (HeroMgr.Instance.GetHeroData(id) is not { } hero) continue;
            lineUp[place] = hero;
            EquipMgr.Instance.AddMonsterEquip((hero.GetEquip() ?? []).OfType<EquipData>());
            TotemMgr.Instance.AddMonsterTotem((hero.GetTotem() ?? []).OfType<TotemData>());
        }
        return lineUp;
    }
}
