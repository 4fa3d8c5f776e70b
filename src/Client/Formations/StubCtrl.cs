using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Formations;

/// <summary>The formation screen: opening, saving and leaving.</summary>
[Screen(UIID.Stub)]
public sealed class StubCtrl() : UICtrlBase<StubView, (int OpenType, StubType Type)>((0, StubType.PVE))
{
    const int AskToSave = 2, AskToSaveForDeputies = 74, PlaceOpenedSound = 100613, SavedSound = 100619, WarState = 2;

    StubType _stubType => Arguments.Type;

    /// <summary>What follows a save: the screen closes, or the lieutenants are shown.</summary>
    bool isClose;

    static Client Line => Client.GetSiongleton();

    static UIFace Face => UIFace.GetSingleton();

    /// <summary>Lets the player change the line-up of a kind of fight.</summary>
    public static void Open(StubType type = StubType.PVE) => Open(UIID.Stub, (0, type));

    public override void OnInit()
    {
        mView.stub_tog.Changed = OnStubToggle;
        mView.deputy_tog.Changed = OnDeputyToggle;
        mView.overview_btn.Opens(UIID.StubOverview);
        mView.OneKeyStub_btn.Clicked = mView.OneKeyStub;
        mView.StubCommit_btn.Clicked = Commit;
    }

    public override void OnOpen()
    {
        mView.isFirstTime = isClose = true;
        Listen(EventConst.ONSTUBSAVEOVER, nameof(OnStubSaveOver));
        Listen(EventConst.ONSTUBOPEN, nameof(OnStubOpen));
        Listen(EventConst.ONUPDATESTUB, nameof(OnUpdateStub));
        mView.InitStubData(_stubType);
        mView.Rebuild();
    }

    public override bool CheckClose() => isCheckStubSave(isclose: true);

    public override void OnClose()
    {
        Face.Close(UIID.Iieutenant);
        mView.Clear();
        if (_stubType != StubType.MINE) DeputyHeroMgr.Instance.RelieveDeputy(_stubType, issend: false);
    }

    public void OnStubOpen(int place) => SoundMgr.Instance.PlaySound(PlaceOpenedSound);

    /// <summary>The lieutenants' screen has closed, or a hero was revived.</summary>
    public void OnUpdateStub() => BackToBoard();

    public void OnStubSaveOver()
    {
        SoundMgr.Instance.PlaySound(SavedSound);
        CanvasView.Instance.AddNotice(ErrorConst.陣容保存成功);
        if (_stubType == StubType.MINE)
        {
            VeinMgr.Instance.NowMineralVeinObj = Garrison();
            ZEventSystem.Dispatch(EventConst.ONMINESYUB);
            Face.Close(UIID.Stub);
            return;
        }
        StubModule.Store(_stubType, mView.LineUp);
        DeputyHeroMgr.Instance.RelieveDeputy(_stubType, issend: true);
        ZEventSystem.Dispatch(EventConst.ONSTUBCHANGE);
        ZEventSystem.Dispatch(EventConst.ONPEAKSTUBCHANGE);
        if (isClose) Face.Close(UIID.Stub);
        else OpenDeputies();
        if (_stubType == StubType.War) Line.Send(MsgId.CCMD_WAR_REQUEST, subId: WarState, openWait: true);
    }

    void OnStubToggle(bool on)
    {
        if (!on) return;
        isClose = true;
        Face.Close(UIID.Iieutenant);
    }

    void OnDeputyToggle(bool on)
    {
        if (!on) return;
        isClose = false;
        if (isCheckStubSave(isclose: false)) OpenDeputies();
    }

    void OpenDeputies()
    {
        DeputyHeroMgr.Instance.RelieveDeputy(_stubType, issend: false);
        if (!IieutenantCtrl.Open(_stubType)) BackToBoard();
    }

    void BackToBoard()
    {
        isClose = true;
        mView.stub_tog.SetSilently(true);
    }

    void Commit()
    {
        if (_stubType is StubType.MINE or StubType.CORPS_ROB || _checkStubSave()) SaveStub();
        else Face.Close(UIID.Stub);
    }

    /// <summary>Whether the board differs from the stored line-up.</summary>
    bool _checkStubSave() => !mView.Shows(Role.Instance.GetStubData(_stubType));

    /// <summary>
    /// True when nothing would be lost; else the player is asked. Who leaves loses nothing of a line-up that only stood in, but
    /// lieutenants need one that is saved.
    /// </summary>
    bool isCheckStubSave(bool isclose)
    {
        if (_stubType == StubType.MINE || !_checkStubSave()) return true;
        if (isclose && mView.Shows(Role.Instance.LineUp(_stubType))) return true;
        if (isclose) TipCtrl.AskWhich(AskToSave, SaveStub, Discard);
        else TipCtrl.Ask(AskToSaveForDeputies, SaveStub, BackToBoard);
        return false;
    }

    void Discard()
    {
        mView.InitStubData(_stubType);
        Face.Close(UIID.Stub);
    }

    void SaveStub()
    {
        if (mView.StubData.Count == 0)
            CanvasView.Instance.AddNotice(ErrorConst.最小武將上陣數量提示);
        else if (_stubType == StubType.MINE) SetMineStub();
        else if (_stubType == StubType.CORPS_ROB) OnCorpsRobSignup();
        else Line.Send(MsgId.CCMD_SAVE_FORMATION, AllLineUps(), param1: Role.Instance.RoleId, openWait: true);
    }

    void OnCorpsRobSignup()
    {
        var signUp = new Msg.OnCorpsRobSignUp { StubInfo = AllLineUps(), LieutenantInfo = DeputyHeroMgr.Instance.Describe() };
        Line.Send(StubModule.GetSiongleton().IsSignedUp() ? MsgId.CCMD_CORPS_RC_STUB : MsgId.CCMD_CORPS_ROB_SIGNUP, signUp);
    }

    /// <summary>The garrison for a point that is still to be taken goes to the server with the occupation.</summary>
    void SetMineStub()
    {
        if (VeinMgr.Instance.isAlteration) Line.Send(MsgId.CCMD_MINING_POINTS_STUB, Garrison());
        else OnStubSaveOver();
    }

    Msg.StubMsg AllLineUps() => StubModule.Describe(_stubType, mView.LineUp);

    mineralVeinObj Garrison() =>
        new() { Uid = Role.Instance.RoleId, MineralId = (uint)VeinMgr.Instance.MineID, Stub = { StubModule.Seats(mView.LineUp) } };
}
