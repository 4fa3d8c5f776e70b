namespace Qingshi.Client.Heroes;

/// <summary>What can be done with a hero for a seat: nothing, appoint him, take him from another, or dismiss him.</summary>
public enum DeputyHeroType { zero, baizhu, replace, desert }

public sealed class SelecDeputyView : SelecDeputyViewBase
{
    RowPool<HeroInitView> _rows = null!;
    DeputySeat? wanted;

    public IEnumerable<HeroInitView> HeroInitViewDic => _rows.Rows;

    public override void OnCreate() => (_rows, close_btn.Clicked) = (new(heroInitView), Close);

    /// <summary>Without a seat the heroes are guests.</summary>
    public void Init(DeputySeat? seat)
    {
        wanted = seat;
        Scrollbar_sr.Share = new(0, 1);
    }

    public override void Redraw() => SetHeroInit();

    void SetHeroInit()
    {
        var owned = HeroMgr.Instance.UnLockHero.OrderByDescending(hero => hero.Level).ThenBy(hero => hero.HeroId);
        title_txt.Text = wanted == null ? "邀請武將" : "選擇副將";
        if (wanted is { } seat)
        {
            var seats = DeputyHeroMgr.Instance;
            int occupant = seats.GetDeputyID(seat.Type, seat.MasterID)[seat.That];
            _rows.Show(owned.OrderByDescending(hero => hero.HeroId == occupant).ThenBy(hero => seats.isDeputy(seat.Type, hero.HeroId)),
                (row, hero) => row.SetShow(hero, seat));
        }
        else _rows.Show(owned.OrderByDescending(hero => hero.FightPower), (row, hero) => row.ShowGuest(hero));
    }

    public static void Close() => UIFace.GetSingleton().Close(UIID.Selecdeputy);
}

/// <summary>A hero who could be picked, with the one thing that can be done with him.</summary>
public sealed class HeroInitView : HeroInitViewBase
{
    const int TakeFromAnother = 38, Leave = -1;

    static DeputyHeroMgr Seats => DeputyHeroMgr.Instance;

    public void SetShow(HeroData hero, DeputySeat seat)
    {
        int id = hero.HeroId, master = Seats.GetHeroID(seat.Type, id);
        string? masterName = master > 0 ? HeroMgr.Instance.GetHeroData(master)?.JsonData.name : null;
        var (state, offered) = master switch
        {
            < 0 => ("已上陣", DeputyHeroType.zero),
            0 => ("空閒", DeputyHeroType.baizhu),
            _ => ($"{masterName}的副將", master == seat.MasterID ? DeputyHeroType.desert : DeputyHeroType.replace),
        };
        Show(hero, state, offered);
        heroheadview.SetOnStub(master < 0);
        heroheadview.SetDeputy(master > 0);
        (baizhu_txt.Text, baizhu.Clicked) = ("任命", () => Seat(seat, id));
        desert.Clicked = () => Seat(seat with { That = Leave }, id);
        replace.Clicked = () => TipCtrl.Ask(TakeFromAnother, () => Swap(seat, id, master), null, masterName);
    }

    public void ShowGuest(HeroData hero)
    {
        string pieces = hero.Star >= HeroMgr.MaxHeroStar ? $"{hero.Piece}" : $"{hero.Piece}/{hero.StarUpPiece}";
        bool feasts = HeroMgr.Instance.Feasts(hero.HeroId);
        Show(hero, $"碎片 {pieces}", feasts ? DeputyHeroType.zero : DeputyHeroType.baizhu);
        feast.Active = feasts;
        heroheadview.SetOnStub(false);
        heroheadview.SetDeputy(false);
        (baizhu_txt.Text, baizhu.Clicked) = ("邀請", () => UIFace.GetSingleton().Open(UIID.BoozeAward, hero.HeroId));
    }

    void Show(HeroData hero, string state, DeputyHeroType offered)
    {
        heroheadview.SetHeroInfo(hero);
        (Node.Name, Name_txt.Text, state_txt.Text) = ($"{hero.HeroId}", hero.JsonData.name, state);
        baizhu.Node.Active = offered == DeputyHeroType.baizhu;
        replace.Node.Active = offered == DeputyHeroType.replace;
        desert.Node.Active = offered == DeputyHeroType.desert;
        feast.Active = false;
    }

    /// <summary>Whoever sat in the seat takes the one that the hero leaves. The server hears of both at once.</summary>
    static void Swap(DeputySeat seat, int hero, int master)
    {
        int occupant = Seats.GetDeputyID(seat.Type, seat.MasterID)[seat.That];
        Seats.UpdateDeputy(seat.That, seat.Type, master, hero, ischange: true, occupant, issend: true);
        Seat(seat, hero);
    }

    static void Seat(DeputySeat seat, int hero)
    {
        Seats.UpdateDeputy(seat.That, seat.Type, seat.MasterID, hero, ischange: false, 0, issend: false);
        SelecDeputyView.Close();
    }
}
