using System.Numerics;
using Qingshi.Client.Campaign;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Journey;

public sealed class JourneyView : JourneyViewBase
{
    const int EncouragementTip = 1001, PercentPerEncouragement = 10;
    const float LordSize = 1.25f, ChestSize = 2.1f, ChestTurn = 204;

    string InitStr = "";
    RowPool<JourneyFellow> _party = null!;
    JourneyRoad? _road;

    /// <summary>What stands on the road: it is set up anew only when that changes.</summary>
    (JourneyData?, int Level, List<JourneyResidue>?) _onRoad;

    Vector2 _placedFor;

    /// <summary>The chest on the road, if one waits.</summary>
    public JourneyChest? boxGo { get; private set; }

    /// <summary>Where the opponent's heroes stand, by their order in his line-up.</summary>
    public JourneyGuard[] positions =>
        [.. new[] { pos1_trf, pos2_trf, pos3_trf, pos4_trf, pos5_trf }.Select(at => at.Get<JourneyGuard>()!)];

    static int Encouragement => (Role.Instance.Journey?.BuffID ?? 0) * PercentPerEncouragement;

    public override void OnCreate()
    {
        (InitStr, _party) = (state_txt.Text, new(fellow));
        EventListener.Get(encourage_obj).Press = () => BoostTip.Beside(encourage_obj, EncouragementTip, Encouragement);
    }

    public override void Redraw() => ShowView();

    /// <summary>Names and bars stay over their figures in a window of any shape.</summary>
    protected override void Frame()
    {
        if (_placedFor == Node.Box.Size) return;
        _placedFor = Node.Box.Size;
        posmain_trf.Box.Position = JourneyRoad.OnScreen(JourneyRoad.Rampart, Node.Box.Height);
        foreach (var (i, place) in positions.Index())
            place.Node.Box.Position = JourneyRoad.OnScreen(JourneyRoad.PlaceOf(i), Node.Box.Height);
    }

    public void ShowView()
    {
        if (Role.Instance.Journey is not { } journey)
        {
            Log.Error("过关斩将数据是空的");
            return;
        }
        ShowStage(journey);
        ShowRestarts();
        SetEncourageIcon();
        ShowParty();
        route.Show(journey);
        get_btn.Node.Active = box_obj.Active = journey.HasChest;
        begin_btn.Node.Active = !journey.HasChest;
        begin_btn.Hindrance = journey.Opponent != null ? null : "前面已經沒有守將了。";
        encourage_btn.Hindrance = BattleModule.WhyNoEncouragement;
        replace_btn.Hindrance = journey.HasChest ? JourneyRules.ChestWaits
            : BattleModule.RestartsLeft < 1 ? JourneyRules.NoMoreToday : null;
        (begin_dot.Node.Active, relationnotify_trf.Active) = (begin_btn.Usable, !begin_btn.Usable && replace_btn.Usable);
        ShowRoad(journey);
    }

    public void SetEncourageIcon() => (encourage_obj.Active, bonus_txt.Text) = (Encouragement > 0, $"全軍激勵 +{Encouragement}%");

    /// <summary>The player's own heroes, as the fights so far have left them.</summary>
    public void ShowParty()
    {
        HeroData[] heroes = [.. Role.Instance.GetStubData(StubType.March).Select(seat => HeroMgr.Instance.GetHeroData(seat.Hero)!)];
        party_obj.Active = heroes.Length > 0;
        _party.Show(heroes, (cell, hero) => cell.Show(hero));
    }

    /// <summary>The road stays in its scene, but nobody goes on standing there.</summary>
    public void DestroyView()
    {
        if (_road.Exists()) _road.Clear();
        (boxGo, _onRoad) = (null, default);
    }

    void ShowStage(JourneyData journey)
    {
        state_txt.Text = string.Format(InitStr, $"{journey.Stage}/{JourneyRules.Stages}");
        name_img.Show(journey.JsonData.ground);
        name_img.TakeOwnSize();
        (normal_obj.Active, hard_obj.Active, open_cr.Node.Active) = (journey.IsNormal, !journey.IsNormal, journey.Opponent == null);
    }

    void ShowRestarts()
    {
        int left = Math.Max(0, BattleModule.RestartsLeft);
        again_txt.Text = left < 1 ? "明天可以再走一趟。" : "重新出發，便可再走一趟。";
        replace_txt.Text = $"{left}/{JsonMgr.GetSingleton().JourneysADay(Role.Instance.Vip)}";
        replace_txt.Style = Styles.Text(left < 1 ? "name lacquer unaffordable centred" : "name lacquer centred");
    }

    void ShowRoad(JourneyData journey)
    {
        if (_road.Exists() && _onRoad == (journey, journey.Level, journey.MonsterRemain)) return;
        _onRoad = (journey, journey.Level, journey.MonsterRemain);
        var road = _road = JourneyRoad.In(NodeTree.Scene);
        road.ShowIn(road_bb.Cam);
        road.LeadTo(journey.JsonData);
        foreach (var place in positions) place.Node.Active = false;
        (boxGo, posmain_trf.Active, done_obj.Active) = (null, journey.Opponent != null, journey.IsOver);
        if (journey.Opponent is { } opponent) ShowOpponent(road, opponent, journey.MonsterRemain);
        else if (!journey.HasChest) road.Put(Role.Instance.Imageid, JourneyRoad.Rampart, LordSize);
        else
        {
            boxGo = road.Put(journey.JsonData.box, JourneyRoad.Middle, ChestSize)?.Get<JourneyChest>();
            boxGo?.Node.Turn = new(0, ChestTurn, 0);
        }
    }

    void ShowOpponent(JourneyRoad road, JourneyMonster opponent, List<JourneyResidue> residues)
    {
        (foe_txt.Text, power_txt.Text) = (opponent.Card.Nickname, $"戰力 {Util.Amount(opponent.Power)}");
        road.Put((int)opponent.Card.ImageId, JourneyRoad.Rampart, LordSize);
        var heroes = opponent.LineUp.ConvertAll(seat => seat.Hero);
        foreach (var (i, (hero, place)) in heroes.Zip(positions).Index())
        {
            var left = residues.Find(residue => residue.heroID == hero.HeroId);
            if (left?.Hp == 0) continue;
            road.Put(hero.JsonData, JourneyRoad.PlaceOf(i));
            place.Show(heroes, i, left);
        }
    }
}
