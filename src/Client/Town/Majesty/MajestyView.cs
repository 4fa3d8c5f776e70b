using Qingshi.Client.Activities;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Town;

public sealed partial class MajestyView : MajestyViewBase
{
    RowPool<PortraitCircleView> PortraitList = null!;
    RowPool<HeadFrameView> _ownFrames = null!, _otherFrames = null!;

    public Action<PortraitCircleView>? PortraitChosen { get; set; }
    public Action<HeadFrameView>? FrameChosen { get; set; }

    static Role Me => Role.Instance;

    public override void OnCreate()
    {
        PortraitList = new(Portrait);
        (_ownFrames, _otherFrames) = (new(Frame), new(Frame));
        ChangeName_btn.Clicked = () => Rename(true);
        NameCall_btn.Clicked = NameShut_btn.Clicked = () => Rename(false);
        Random_btn.Clicked = RandomName;
        (ChangePortrait_btn.Clicked, zhezhao_btn.Clicked) = (PortraitCase, () => ChangePortrait(false));
        (ChangeCircle_btn.Clicked, Frame_btn.Clicked) = (FrameInit, () => Frame_obj.Active = false);
        Logout_btn.Clicked = () => Logout(true);
        Call_btn.Clicked = Shut_btn.Clicked = () => Logout(false);
        CreateSettings();
    }

    public void Init() => vision.CreateVison();

    public override void Redraw()
    {
        Name_txt.Text = Me.RoleName;
        Level_txt.Text = $"{Me.Level}";
        Exp_txt.Text = Me.NeedRole > 0 ? $"{Util.Amount(Me.Exp)}/{Util.Amount(Me.NeedRole)}" : Offers.TopLevel;
        exp_img.Share = Me.LevelShare;
        AccountID_txt.Text = $"{Me.RoleId}";
        Servers_txt.Text = Client.GetSiongleton().GetGameServer();
        (Corps_txt.Text, CorpsID_txt.Text) = Me.CoprsName.Length > 0 ? (Me.CoprsName, $"{Me.Corps}") : ("無", "—");
        Cconfirm_btn.Offer(null, price.Show(ItemID.Gold, JsonMgr.GetSingleton().RenamePrice(), fromOnePurse: true));
        ShowLooks();
        ShowFull();
    }

    public void Rename(bool isop)
    {
        Changename.Open(isop);
        if (!isop) return;
        Name_input.Propose(Me.RoleName);
        Name_input.Select();
    }

    public void RandomName() => Name_input.Propose(JsonMgr.GetSingleton().RandomName(Me.Sex));

    public void Logout(bool isoff) => CutAccount_obj.Active = isoff;

    public void ChangePortrait(bool isopen) => Portrait_obj.Active = isopen;

    public void SetRoleName()
    {
        Name_txt.Text = Me.RoleName;
        Rename(false);
    }

    /// <summary>The portrait and the frame that the player wears, here and in the open lists.</summary>
    public void ShowLooks()
    {
        head.Show(Me.HeadId, Me.HeadCaseId);
        foreach (var cell in PortraitList.Rows) cell.ShowUse();
        foreach (var cell in _ownFrames.Rows) cell.ShowUse();
    }

    /// <summary>The player's first portrait, then his heroes. One without a star can't be worn yet.</summary>
    void PortraitCase()
    {
        ZEventSystem.Dispatch(EventConst.PORTRAITINCIDENT, false);
        PortraitList.Show(SelectSort().Prepend((Id: Me.FirstHeadID, Star: 1)), (cell, hero) =>
        {
            cell.Endow(hero.Id, hero.Star >= 1);
            cell.Node.Get<Button>()!.Clicked = () => PortraitChosen?.Invoke(cell);
        });
        ZEventSystem.Dispatch(EventConst.PORTRAITINCIDENT, true);
        ChangePortrait(true);
    }

    static IEnumerable<(int Id, int Star)> SelectSort() => HeroMgr.Instance.UnLockHero
        .OrderByDescending(hero => hero.Star).ThenBy(hero => hero.HeroId).Select(hero => (hero.HeroId, hero.Star));

    /// <summary>The frames by whether the player owns them, newest first.</summary>
    static ILookup<bool, Msg.faceFrame> CaseSort() => Me.CaseIdArray.OrderByDescending(frame => frame.Id).ToLookup(frame => frame.Lock);

    void FrameInit()
    {
        var sorted = CaseSort();
        Frame_obj.Active = true;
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
