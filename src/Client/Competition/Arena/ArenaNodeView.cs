using Qingshi.Art.Figures;
using Qingshi.Art.Models;
using Qingshi.Client.Formations;
using Qingshi.Client.Players;
using Qingshi.Engine.Rendering;

namespace Qingshi.Client.Competition;

/// <summary>An opponent in person, with his plate and the button that challenges him.</summary>
public sealed class ArenaNodeView : ArenaNodeViewBase
{
    const int FX_BODY = 10524, FX_ZHAN = 10525, Warrior = 10302, Champion = 10305;
    const int NotOneself = 2192, NotOneselfAcross = 2332;

    /// <summary>Between servers the first three stand broad, and the others make room for them.</summary>
    const int BroadRanks = 3;
    const float Narrow = 3.2f / 4.4f;

    (uint RoleId, int Rank, bool IsBest) _shown;

    public ArenaEnemy Enemy { get; private set; } = null!;

    public void SetInfo(LadderSide ladder, ArenaEnemy enemy)
    {
        Enemy = enemy;
        (rank_txt.Text, name_txt.Text) = ($"第 {enemy.rank} 名", enemy.rolename);
        power_txt.Text = $"戰力 {Util.Amount(enemy.fightpower)}";
        level_txt.Text = ladder.isCrossArena ? enemy.server : $"{enemy.level} 級";
        fight_btn.Clicked = () => Preview(ladder, enemy);

        var shown = (enemy.roleid, enemy.rank, IsBest: enemy == ladder.Enemies[0]);
        if (shown != _shown) ShowFigure(ladder.isCrossArena, shown.IsBest);
        _shown = shown;
    }

    void ShowFigure(bool isCross, bool isBest)
    {
        bool reigns = isCross && Enemy.rank == 1;
        var stand = show_bb.Node.Get<FigureStand>()!;
        stand.Clear(); // with its throne and its lights
        stand.Show(Cast.Find(reigns && Enemy.avatar2d == Warrior ? Champion : Enemy.avatar2d));
        if (reigns) Enthrone(stand.Figure!);
        if (isCross && Enemy.rank > BroadRanks) stand.Figure!.Node.Scale = new(Narrow, 1, 1);
        if (isBest) stand.Surround(FX_BODY);
        if (isBest && !isCross) stand.Surround(FX_ZHAN);
    }

    static void Enthrone(FigureModel champion)
    {
        champion.Actor.Play("Sit");
        var seat = new Node("throne", champion.Node) { Layer = champion.Node.Layer };
        seat.Add(new ThingModel { Mesh = Furnishings.Throne() });
    }

    static void Preview(LadderSide ladder, ArenaEnemy enemy)
    {
        if (enemy.roleid == Role.Instance.RoleId) CanvasView.Instance.AddNotice(ladder.isCrossArena ? NotOneselfAcross : NotOneself);
        else if (Look() is { } opponent) JourneyMosterStubCtrl.Open(opponent with { Challenge = Challenge, Look = Look });
        else Log.Error($"get {(ladder.isCrossArena ? "crossarena" : "arena")} stub info failed, uid {enemy.roleid}");

        Matchup? Look() => ladder.GetArenaEnemyStub(enemy.roleid)?.Preview(StubType.PVE);

        void Challenge() => ArenaModule.GetSiongleton().Challenge(ladder, enemy);
    }
}
