using Qingshi.Art.Figures;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Banquets;

public sealed class BoozeView : BoozeViewBase
{
    const int Rules = 1013, GuestHasCome = 2252, SeatedSound = 100635, RecalledSound = 100636;

    public HeroControlview[] controlviews => [zero, one, two, three, four, five];

    public override void OnCreate()
    {
        host_obj.Get<FigureStand>()!.Show(Cast.Find(Role.Instance.Imageid));
        rule_btn.Clicked = () => ArenaRuleCtrl.Open(Rules);
        Hero_btn.Clicked = () => BanquetModule.GetSiongleton().Collect(BanquetRules.GuestSeat);
    }

    public void OnSpecial(int hero)
    {
        var tables = JsonMgr.GetSingleton();
        Hero_btn.Node.Active = hero > 0;
        if (hero <= 0) return;
        Hero_img.Sprite = HeroControlview.PictureOf(hero);
        Hero_txt.Text = tables.Text(GuestHasCome, tables.GetHeroByID(hero)?.name);
    }

    public override void Redraw()
    {
        OnSpecial(BoozeMgr.Instance.GetBoozeData(BanquetRules.GuestSeat).HeroId);
        foreach (var (i, widget) in controlviews.Index()) widget.SetShow(BoozeMgr.Instance.GetBoozeData(i));
    }

    /// <summary>A hero has sat down or was called back.</summary>
    public void SetBoozeView()
    {
        var seats = BoozeMgr.Instance;
        if (seats.isDinner != 0) SoundMgr.Instance.PlaySound(seats.isDinner > 0 ? SeatedSound : RecalledSound);
        seats.isDinner = 0;
    }
}

/// <summary>One table: closed, free, or with a hero and his time.</summary>
public sealed class HeroControlview : HeroControlviewBase
{
    const int RecallQuestion = 40, FeastingPicture = 7;

    public static Sprite? PictureOf(int hero) => ResourceMgr.Instance.LoadSprite(hero + FeastingPicture);

    public void SetShow(BoozeDataMgr seat)
    {
        bool taken = seat.HeroId > 0;
        (Object_obj.Active, Perform.Node.Active, closed_obj.Active) = (taken, !taken && seat.isOpen, !taken && !seat.isOpen);
        opens_txt.Text = $"{seat.OpenLevel}級開席";
        dot.Get<UINotifyView>()!.NotifyName = "RecruitList_Booze_" + Node.Name;
        Perform.Clicked = () => Invite(seat);
        if (!taken) return;
        (Image_img.Sprite, Name_txt.Text) = (PictureOf(seat.HeroId), JsonMgr.GetSingleton().GetHeroByID(seat.HeroId)?.name ?? "");
        Clickobj.Clicked = () => RecallOrCollect(seat);
        (State.Node.Active, done_txt.Node.Active) = (!seat.isEnd, seat.isEnd);
        done_txt.Text = Expand.AddColorLabel("酒足飯飽", seat.colour);
        Countdown.Start(State, seat.StartTime, format: Expand.AddColorLabel("{0}", seat.colour));
    }

    static void Invite(BoozeDataMgr seat)
    {
        BoozeMgr.Instance.Order = seat.idx;
        SelecDeputyCtrl.OpenGuests();
    }

    void RecallOrCollect(BoozeDataMgr seat)
    {
        if (seat.isEnd) BanquetModule.GetSiongleton().Collect(seat.idx);
        else TipCtrl.AskWhile(() => !seat.isEnd, RecallQuestion, () => BoozeMgr.Instance.Recall(seat), Name_txt.Text);
    }
}
