using Qingshi.Art.Figures;
using Qingshi.Client.Social;
using Qingshi.Tables;

namespace Qingshi.Client.Player;

public sealed class MajestyView : MajestyViewBase
{
    RowPool<PortraitCircleView> _portraits = null!;
    RowPool<HeadFrameView> _ownFrames = null!, _otherFrames = null!;

    public Action<PortraitCircleView>? PortraitChosen { get; set; }
    public Action<HeadFrameView>? FrameChosen { get; set; }

    static Role Me => Role.Instance;

    public override void OnCreate()
    {
        _portraits = new(Portrait);
        (_ownFrames, _otherFrames) = (new(Frame), new(Frame));
        Opens(ChangeName_btn, rename, () => Name_input.Text = Me.RoleName);
        ChangeName_btn.Clicked += Name_input.Select;
        Opens(ChangePortrait_btn, portraits, PortraitCase);
        Opens(ChangeCircle_btn, frames, FrameInit);
        Opens(Settings_btn, settings);
        Opens(Logout_btn, leaving);
        Random_btn.Clicked = () => Name_input.Text = JsonMgr.GetSingleton().RandomName(Me.Sex);
        Closes(rename, NameCall_btn, NameShut_btn);
        Closes(portraits, zhezhao_btn);
        Closes(frames, Frame_btn);
        Closes(settings, SettingsShut_btn);
        Closes(leaving, Call_btn, Shut_btn);
        Voice_tog.Changed += on => (SoundMgr.Instance.MuteSound, OFF_txt.Text) = (!on, Word(on));
        Music_tog.Changed += on => (SoundMgr.Instance.MuteMusic, ON_txt.Text) = (!on, Word(on));
        Radio_tog.Changed += on => Open_txt.Text = Word(on);
        Redeem_btn.Clicked = Binding_btn.Clicked = () => Expand.Flash(expect_img);

        static void Opens(Button button, PanelOver panel, Action? first = null) => button.Clicked = () =>
        {
            first?.Invoke();
            panel.Open(true);
        };

        static void Closes(PanelOver panel, params ReadOnlySpan<Button> buttons)
        {
            foreach (var button in buttons) button.Clicked = () => panel.Open(false);
        }
    }

    static string Word(bool on) => on ? "開" : "關";

    public void Init()
    {
        Voice_tog.SetSilently(!SoundMgr.Instance.MuteSound);
        Music_tog.SetSilently(!SoundMgr.Instance.MuteMusic);
        Radio_tog.SetSilently(!ChatSystemMgr.ChatSystem.isNoticeOn);
        (OFF_txt.Text, ON_txt.Text, Open_txt.Text) = (Word(Voice_tog.On), Word(Music_tog.On), Word(Radio_tog.On));

        Name_txt.Text = Me.RoleName;
        Level_txt.Text = $"{Me.Level}";
        Exp_txt.Text = JsonMgr.GetSingleton().GetExpByID(Me.Level) is { } row ? $"{Util.Amount(Me.Exp)}/{Util.Amount(row.NeedRole)}"
            : Util.Amount(Me.Exp);
        AccountID_txt.Text = $"{Me.RoleId}";
        Servers_txt.Text = Client.GetSiongleton().GetGameServer();
        (Corps_txt.Text, CorpsID_txt.Text) = Me.CoprsName.Length > 0 ? (Me.CoprsName, $"{Me.Corps}") : ("無", "—");
        ShowLooks();
        RawImage_obj.Get<FigureStand>()!.Show(Cast.Find(Me.Imageid));
    }

    public void SetRoleName()
    {
        Name_txt.Text = Me.RoleName;
        rename.Open(false);
    }

    /// <summary>The portrait and the frame that the player wears, here and in the open lists.</summary>
    public void ShowLooks()
    {
        Portrait_img.Sprite = ResourceMgr.Instance.LoadSprite(Me.HeadId);
        Frame_img.Sprite = ResourceMgr.Instance.LoadSprite(Me.HeadCaseId);
        foreach (var cell in _portraits.Rows) cell.ShowUse();
        foreach (var cell in _ownFrames.Rows) cell.ShowUse();
    }

    /// <summary>The player's first portrait, then his heroes: those with more stars first. One without a star can't be worn yet.</summary>
    void PortraitCase()
    {
        var heroes = Me.Heroes?.Owned.OrderByDescending(hero => hero.Star).ThenBy(hero => hero.Id) ?? Enumerable.Empty<(int Id, int Star)>();
        _portraits.Show(heroes.Prepend((Id: Me.FirstHeadID, Star: 1)), (cell, hero) =>
        {
            cell.Endow(hero.Id, hero.Star >= 1);
            cell.Node.Get<Button>()!.Clicked = () => PortraitChosen?.Invoke(cell);
        });
    }

    /// <summary>The player's own frames, then the others, newest first.</summary>
    void FrameInit()
    {
        var sorted = Me.CaseIdArray.OrderByDescending(frame => frame.Id).ToLookup(frame => frame.Lock);
        _ownFrames.Show(sorted[true], Fill);
        None.Active = sorted[false].Any();
        None.ToFront();
        _otherFrames.Show(sorted[false], Fill);
        foreach (var cell in _otherFrames.Rows) cell.Node.ToFront();

        void Fill(HeadFrameView cell, Msg.faceFrame frame)
        {
            cell.Endow((int)frame.Id, frame.Lock);
            cell.Node.Get<Button>()!.Clicked = () => FrameChosen?.Invoke(cell);
        }
    }
}
