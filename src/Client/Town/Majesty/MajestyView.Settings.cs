using Qingshi.Client.Players;
using Qingshi.Client.Social;

namespace Qingshi.Client.Town;

// The switches of sound, music and broadcasts, and the ways that lead on from them.
partial class MajestyView
{
    void CreateSettings()
    {
        (Settings_btn.Clicked, SettingsShut_btn.Clicked) = (() => OnSettings(true), () => OnSettings(false));
        Voice_tog.Changed += on => (SoundMgr.Instance.MuteSound, OFF_txt.Text) = (!on, Word(on));
        Music_tog.Changed += on => (SoundMgr.Instance.MuteMusic, ON_txt.Text) = (!on, Word(on));
        Full_tog.Changed += Fill;
        Radio_tog.Changed += SwitchBroadcasts;
        Chat_btn.Clicked = () => FriendCtrl.Open(RoleState.Blacklist);
        Redeem_obj.Get<Button>()!.Opens(UIID.ExchangeCode);
        Binding_obj.Get<Button>()!.Clicked = Expect;
    }

    public void OnSettings(bool isopen)
    {
        Settings_obj.Active = isopen;
        Voice_tog.SetSilently(!SoundMgr.Instance.MuteSound);
        Music_tog.SetSilently(!SoundMgr.Instance.MuteMusic);
        Radio_tog.SetSilently(!ChatSystemMgr.Instance.isNoticeOn);
        (OFF_txt.Text, ON_txt.Text, Open_txt.Text) = (Word(Voice_tog.On), Word(Music_tog.On), Word(Radio_tog.On));
    }

    static void Fill(bool on)
    {
        if (GameWindow.Current is { } window) window.IsFull = on;
    }

    /// <summary>Keys change it, too.</summary>
    void ShowFull()
    {
        Full_tog.SetSilently(GameWindow.Current is { IsFull: true });
        Full_txt.Text = Word(Full_tog.On);
    }

    void SwitchBroadcasts(bool on)
    {
        (ChatSystemMgr.Instance.isNoticeOn, Open_txt.Text) = (!on, Word(on));
        UIFace.GetSingleton().Close(UIID.Notice);
    }

    public void Expect() => Expand.Flash(expect_img);

    static string Word(bool on) => on ? "開" : "關";
}
