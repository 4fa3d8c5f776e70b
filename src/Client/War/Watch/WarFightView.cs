using System.Numerics;
using JsonData;
using Qingshi.Art.Models;
using Qingshi.Client.Players;
using Qingshi.Engine.Rendering;
using Qingshi.Tables;

namespace Qingshi.Client.War;

/// <summary>Three lanes before a city's gate, a duel in each, and the queues of those who wait for their turn.</summary>
public sealed class WarFightView : WarFightViewBase
{
    const int Gate = 10102, ClashEffect = 10536, ClashSound = 100220, Undecided = 2;
    const float CameraDistance = 30.5f;

    static readonly string[] anims = ["Attack", "Skill", "Skill2"];

    readonly List<WarFightSide> _attackTeams = [], _defendTeams = [];
    readonly List<Node?> _fightEffect = [];
    RowPool<WarTeamNodeView>? _attackQueue, _defendQueue;
    Node? _field, _gate;
    WarCity? _city;
    int animPlayIdx;

    /// <summary>From the lower to the upper edge of a wide screen, in degrees.</summary>
    float _angle;

    public IEnumerable<WarFighterObj> Fighters => _attackTeams.Concat(_defendTeams).SelectMany(side => side.Fighters);

    public override void OnCreate()
    {
        _field = new("war field", NodeTree.Scene);
        fight_bb.Stand(_field, Vector3.Zero);
        fight_bb.Cam.Take(Cameras.Battle((int)Display.DesignWidth, (int)Display.DesignHeight, CameraDistance), _field.Position);
        _angle = fight_bb.Cam.FieldOfView;
        _gate = WarFighterObj.Make(Gate, _field, isShown: false);
        for (int slot = 1; slot <= WarRules.Places; slot++)
        {
            _attackTeams.Add(new(attack_team_obj.Children[slot - 1].Get<WarTeamNodeView>()!, slot, -1, _field, MakeBar));
            _defendTeams.Add(new(defend_team_obj.Children[slot - 1].Get<WarTeamNodeView>()!, slot, 1, _field, MakeBar));
            _fightEffect.Add(WarFighterObj.Make(ClashEffect, _field, WarFightSide.Lane(slot) + Vector3.UnitY, isShown: false));
        }
        (attack_queue_btn.Clicked, attack_queue_close_btn.Clicked) = (() => OpenQueue(true, true), () => OpenQueue(true, false));
        (defend_queue_btn.Clicked, defend_queue_close_btn.Clicked) = (() => OpenQueue(false, true), () => OpenQueue(false, false));
    }

    /// <param name="city">None for a replay.</param>
    public void Open(WarCity? city)
    {
        _city = city;
        if (city != null)
        {
            // Before the player's own city, anybody may come.
            var (own, holder) = (WarLooks.KingdomOf(Role.Instance.Camp), WarLooks.KingdomOf((int)WarMgr.Instance.CityInfo[city.ID]));
            FlyBanners(own == holder ? Kingdom.Qun : own, holder);
        }
        title_txt.Text = city == null ? "對陣重演" : $"{city.name}之戰";
        queues_obj.Active = city != null;
        OpenQueue(attack: true, open: false);
        OpenQueue(attack: false, open: false);
        Clear();
    }

    /// <summary>Only a team that is in this battle can leave it.</summary>
    public override void Redraw()
    {
        run_btn.Node.Active = _city != null && WarMgr.Instance.StandsIn(_city.ID);
        if (_city != null) OnUpdateQueue();
    }

    public void Clear()
    {
        foreach (var side in _attackTeams.Concat(_defendTeams)) side.Clear();
    }

    public void CreateFight(Msg.WarFight fight)
    {
        foreach (var (players, round) in fight.Play.Zip(fight.Roundlist)) CreateOneFight(players, round);
    }

    public void CreateOneFight(Msg.WarPlayerList players, Msg.WarRound round)
    {
        if (SlotOf(round) is not { } slot || players.Attack.Count == 0 || players.Defense.Count == 0) return;
        if (_city == null) FlyBanners(WarLooks.KingdomOf((int)players.Attack[0].Camp), WarLooks.KingdomOf((int)players.Defense[0].Camp));
        _attackTeams[slot].CreateFighters(players.Attack[0], round.Attack);
        _defendTeams[slot].CreateFighters(players.Defense[0], round.Defense);
    }

    public void UpdateView(Msg.WarRound round)
    {
        if (SlotOf(round) is not { } slot) return;
        string anim = anims[animPlayIdx++ % anims.Length];
        if (round.UidVictory > Undecided)
        {
            _attackTeams[slot].Clear();
            _defendTeams[slot].Clear();
            return;
        }
        WarFighterObj.Restart(_fightEffect[slot]);
        SoundMgr.Instance.PlayOnce(ClashSound);
        _attackTeams[slot].Apply(round.Attack, anim);
        _defendTeams[slot].Apply(round.Defense, anim);
        ZEventSystem.Dispatch(EventConst.WARFIGHTROUNDOVER, round);
    }

    void OnUpdateQueue()
    {
        ShowQueue(attack: true, _attackQueue ??= new(AttackerNode), attack_queue_cnt_txt, attack_queue_mine_txt, attack_none_txt);
        ShowQueue(attack: false, _defendQueue ??= new(DefenderNode), defend_queue_cnt_txt, defend_queue_mine_txt, defend_none_txt);
    }

    /// <summary>A narrow screen shows the lanes from end to end too, so that the plates cover nobody.</summary>
    protected override void Frame()
    {
        const double spare = .95; // the outer edges hold nobody
        double across = spare * Math.Tan(_angle * Math.PI / 360) * Display.DesignWidth / Display.DesignHeight;
        double narrow = Math.Atan(across * Display.Units.Y / Display.Units.X) * 360 / Math.PI;
        fight_bb.Cam.FieldOfView = (float)Math.Max(_angle, narrow);
    }

    protected override void Destroyed()
    {
        if (_field.Exists()) _field.DestroyNow();
    }

    static int? SlotOf(Msg.WarRound round) => round.TeamPos is >= 1 and <= WarRules.Places ? (int)round.TeamPos - 1 : null;

    static void ShowQueue(bool attack, RowPool<WarTeamNodeView> rows, Label count, Label mine, Label none)
    {
        var queue = WarMgr.Instance.GetCityQueue(attack);
        int place = queue.FindIndex(player => player.Uid == Role.Instance.RoleId) + 1;
        rows.Show(queue, (row, player) => row.Init(player));
        none.Node.Active = queue.Count == 0;
        (count.Text, mine.Text, mine.Node.Parent!.Active) = ($"{queue.Count}", $"排序:{place}", place > 0);
    }

    void FlyBanners(Kingdom attacker, Kingdom holder)
    {
        if (_gate?.Get<SceneryModel>() is not { } model) return;
        model.Scenery = (Battleground.All["gate"] with { Left = attacker, Right = holder }).Build();
        _gate.Active = true;
    }

    void OpenQueue(bool attack, bool open)
    {
        var (button, list) = attack ? (attack_queue_btn, attack_list_obj) : (defend_queue_btn, defend_list_obj);
        (button.Node.Active, list.Active) = (!open, open);
    }

    WarFightInfo MakeBar()
    {
        var bar = WarFightInfoPrefab.Copy();
        bar.Camera = fight_bb.Cam;
        return bar;
    }
}
