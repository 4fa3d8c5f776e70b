using Qingshi.Client.Players;
using Qingshi.Client.Tutorial;
using Qingshi.Tables;

namespace Qingshi.Client.Login;

/// <summary>Where a new player chooses his look and name. The opening story frames it.</summary>
[Screen(UIID.CreateRole)]
public sealed class SelectPerCtrl : UICtrlBase<SelectPerView>
{
    const int NameMissing = 2167, StoryMusic = 2063, LeaveQuestion = 76;
    const int Opening = 2100, Home = 2101, Oath = 2102, TalkAtHome = 1006, TalkAtOath = 1007;

    public override void OnInit()
    {
        mView.Init();
        mView.back_btn.Clicked = () => TipCtrl.Ask(LeaveQuestion, PublisherSdkHelper.Instance.SwitchAccount);
        mView.Random_btn.Clicked = mView.GetName;
        mView.GoGame_btn.Clicked = OnSelectPer;
        MovieCtrl.Open(new MovieParam { MovieId = Opening, BackGroundId = 0 });
    }

    public override void OnOpen()
    {
        Listen(EventConst.ONMSGONMAIN, nameof(OnMain));
        mView.CutRole(RoleSort.ManSecond);
        SoundMgr.Instance.PlaySound((int)RoleSound.男武);
    }

    void OnSelectPer()
    {
        string name = mView.Import_input.Text.Trim();
        if (name.Length == 0) CanvasView.Instance.AddNotice(NameMissing);
        else if (RoleNames.Admit(name, (int)ErrorConst.包含遮罩字元)) OnCreateRole(name, mView.isMan, (int)mView.role);
    }

    static void OnCreateRole(string name, int sex, int headid) =>
        LoginModule.GetSiongleton().SendCreateRoleMsg(headid, name, sex, PlayerRules.PlainFrame);

    /// <summary>
    /// The role is there, as the server's record says. Without a kingdom, the story goes on; who has made one elsewhere meanwhile is
    /// through with it.
    /// </summary>
    public void OnMain(ServerMsgObj msg)
    {
        AnalyzeMgr.Instance.Record(" 主角选择", ("SelectMaster", mView.roleSound));
        OpeningStory.Instance.Told(StoryMilestone.LookChosen);
        if (Role.Instance.Camp != 0)
        {
            SceneMgr.Instance.LoadScene(Scene.Main);
            return;
        }
        Listen(EventConst.ONCLOSEMOVIE, nameof(OpenSelectCountry));
        int music = (int)JsonMgr.GetSingleton().Number(StoryMusic);
        MovieCtrl.Open(
            new() { MovieId = Home, BackGroundId = 1, MusicId = music, PausePos = [18], DialogId = [TalkAtHome] },
            new() { MovieId = Oath, BackGroundId = 2, MusicId = music, PausePos = [9], DialogId = [TalkAtOath] });
    }

    public void OpenSelectCountry()
    {
        if (Role.Instance.RoleName.Length == 0) return;
        mView.ClearStage();
        UIFace.GetSingleton().ForceOpen(UIID.SelectCountry);
    }
}
