using System.Numerics;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Formations;

/// <summary>A hero in the list below the board. A drag upwards lifts him out of it; any other is the list's.</summary>
public sealed class StubHeadCell : StubHeadCellBase, IPointerTarget
{
    /// <summary>How much a drag has to rise for each unit that it goes sideways, where the list could scroll.</summary>
    const float Steepness = .35f;

    StubView _screen = null!;

    public HeroData Hero { get; private set; } = null!;

    Takes IPointerTarget.Takes => Takes.Drag;

    public void Show(StubView screen, HeroData hero, bool isPlaced)
    {
        (_screen, Hero, name_txt.Text) = (screen, hero, hero.JsonData.name);
        var journey = screen.stubType == StubType.March ? Role.Instance.Journey : null;
        head.SetHeroInfo(hero);
        head.SetOnStub(isPlaced);
        head.SetDeputy(DeputyHeroMgr.Instance.isDeputy(screen.stubType, hero.HeroId) == 0);
        head.SetDie(Role.HasFallen(screen.stubType, hero.HeroId));
        head.Head_img.Alpha = isPlaced ? .55f : 1;
        head.Button.Clicked = () =>
        {
            if (head.IsDead) StubView.OfferRevival(hero);
            else CanvasView.Instance.AddNotice(StubTexts.HowTo(!isPlaced, screen.StubData.ContainsValue(hero.HeroId)), 0);
        };
        name_txt.Node.Active = screen.stubType != StubType.March;
        if (screen.stubType == StubType.March) head.ShowResidue(journey?.HeroRemain);
    }

    bool IPointerTarget.TakesDrag(Vector2 way) =>
        way.Y > (_screen.HeadsScroll ? Math.Abs(way.X) * Steepness : 0) && _screen.CanLift(Hero);

    void IPointerTarget.DragBegan(Pointer pointer)
    {
        head.SetSelect(true);
        _screen._startDrag(Hero.HeroId, 0);
    }

    void IPointerTarget.Dragged(Pointer pointer) => _screen._onDrag(pointer);

    void IPointerTarget.DragEnded(Pointer pointer)
    {
        head.SetSelect(false);
        _screen._endDrag();
    }
}

/// <summary>A line of the sheet beside the board: where a hero stands and how strong he is.</summary>
public sealed class StubLine : StubLineBase
{
    public void Show((int Slot, int Hero) place, StubType type, bool isFirstFree)
    {
        var hero = HeroMgr.Instance.GetHeroData(place.Hero);
        free_txt.Text = hero != null ? "" : isFirstFree ? "把下方的武將拖上陣位" : "虛位以待";
        rank_txt.Text = hero == null ? "" : StubTexts.Rank(place.Slot);
        hero_txt.Text = hero?.JsonData.name ?? "";
        power_txt.Text = hero == null ? "" : Role.HasFallen(type, hero.HeroId) ? "陣亡" : Util.Amount(Role.PowerIn(type, hero.HeroId));
    }
}

static class StubTexts
{
    public static (string Name, string Purpose) Of(StubType type) => type switch
    {
        StubType.War => ("國戰陣容", "攻城守土，都是這一隊。"),
        StubType.PVPDefend => ("防守陣容", "有人來挑戰時，由他們應戰。"),
        StubType.March => ("遠征陣容", "路上受的傷，會帶到下一仗。"),
        StubType.SevenStar => ("七星陣容", "五人到齊，方能登壇。"),
        StubType.CORPS_ROB => ("爭奪陣容", "按「保存」才算報名出戰。"),
        StubType.MINE => ("駐礦陣容", "一名武將只能守一處礦。"),
        _ => ("出征陣容", "近戰在前，弓手謀士在後。"),
    };

    public static string HowTo(bool isFree, bool isOnBoard) =>
        isFree ? "按住頭像往上拖，放到空的陣位上。"
        : isOnBoard ? "他已經在陣上。拖動陣上的人可以換位，拖到陣外就撤下。" : "他正守著別處的礦。";

    public static string Rank(int place) => FormationRules.Column(place) switch { > 3 => "前軍", 3 => "中軍", _ => "後軍" };

    public static string Bonus(Pro term) =>
        $"{AttrUtil.GetAttribute((Attr)term.attr)} +{AttrUtil.ShowText((Attr)term.attr, term.num, term.per)}";
}
