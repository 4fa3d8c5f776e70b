using JsonData;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Tutorial;

/// <summary>Types out line after line; a click completes a line or asks for the next.</summary>
public sealed class UIDialogView : UIDialogViewBase
{
    const float TYPE_SPEED = .08f;
    const int TYPE_WORD = 2;

    /// <summary>Dialogues that lead to something else.</summary>
    const int Champion = 201034, Reinforcement = 1003;

    /// <summary>The heroes whom they bring.</summary>
    const int HuaXiong = 11490, GongsunZan = HeroRules.FirstHero, HuangfuSong = 11300;

    Dialog? _dialog;
    int _next, _shown;
    string _line = "";
    bool _isTyping;
    double _typed = double.NegativeInfinity;

    public override void OnCreate() => leftname_txt.Markup = rightname_txt.Markup = Markup.None;

    /// <summary>Shows the first line. False: there is no such dialogue.</summary>
    public bool SetDialogData(int id)
    {
        _dialog = JsonMgr.GetSingleton().GetDialogByID(id);
        _next = 0;
        if (_dialog == null) Log.Error($"SetDialogData failed, invalid dialog id {id}");
        ClickDialog();
        return _dialog != null;
    }

    public void ClickDialog()
    {
        if (_dialog == null) return;
        if (_isTyping) EndTyping();
        else if (_next < _dialog.dialogue.Length) Show(_dialog.dialogue[_next]);
        else End(_dialog.ID);
    }

    void Show(DialogData line)
    {
        bool isLeft = line.position == 1;
        (left_obj.Active, right_obj.Active) = (isLeft, !isLeft);
        var (portrait, speaker) = isLeft ? (lefthead_img, leftname_txt) : (righthead_img, rightname_txt);
        int picture = line.head != 0 ? line.head : JsonMgr.GetSingleton().GetLeadDataById(Role.Instance.Imageid)?.portrait ?? 0;
        if (picture != 0) portrait.Show(picture);
        portrait.TakeOwnSize();
        more_obj.Active = false;
        speaker.Text = line.name == "0" ? Role.Instance.RoleName : line.name;
        (_line, _shown, _isTyping) = (line.content.Trim(), 0, true);
    }

    protected override void Frame()
    {
        // A film shows the speakers itself.
        lefthead_img.Node.Active = righthead_img.Node.Active = UIFace.GetSingleton().GetCtrl(UIID.Movie)?.IsOpen() != true;
        if (!_isTyping || Clock.RealNow - _typed < TYPE_SPEED) return;
        _shown += TYPE_WORD;
        if (_line.Length < _shown)
        {
            EndTyping();
            return;
        }
        word_txt.Text = _line[.._shown];
        _typed = Clock.RealNow;
    }

    void EndTyping()
    {
        (_isTyping, more_obj.Active) = (false, true);
        word_txt.Text = _line;
        _next++;
    }

    static void End(int id)
    {
        var face = UIFace.GetSingleton();
        switch (id)
        {
            case Champion: ShowHeroCtrl.Open(HuaXiong); break;
            case OpeningStory.NightTalk: OpeningFight.Start(); break;
            case OpeningStory.Awakening:
                ShowHeroCtrl.Open(GongsunZan, OpeningStory.Instance.End);
                break;
            // The showcase closes the box with itself.
            case Reinforcement:
                ShowHeroCtrl.Open(HuangfuSong);
                return;
        }
        face.Close(UIID.Dialog);
    }
}
