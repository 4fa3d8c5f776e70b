using Qingshi.Art.Figures;

namespace Qingshi.Client.Competition;

/// <summary>An opponent in person, with his plate and the button that challenges him.</summary>
public sealed class ArenaNodeView : ArenaNodeViewBase
{
    const int FX_BODY = 10524, FX_ZHAN = 10525, Warrior = 10302, Champion = 10305;
    const int NotOneself = 2192, NotOneselfAcross = 2332;

    (uint RoleId, int Rank, bool IsBest) _shown;

    public ArenaEnemy Enemy { get; private set; } = null!;

    public void SetInfo(LadderSide ladder, ArenaEnemy enemy)
    {
        var card = enemy.Card;
        Enemy = enemy;
        (rank_txt.Text, name_txt.Text, power_txt.Text) = ($"第 {enemy.Rank} 名", card.Nickname, $"戰力 {Util.Amount(card.Power)}");
        level_txt.Text = ladder.IsCross ? $"{enemy.ServerId} 服" : $"{card.Lv} 級";
        fight_btn.Clicked = () => Preview(ladder);

        var shown = (enemy.RoleId, enemy.Rank, IsBest: enemy == ladder.Enemies[0]);
        if (shown != _shown) ShowFigure(ladder.IsCross, shown.IsBest);
        _shown = shown;
    }

    void ShowFigure(bool isCross, bool isBest)
    {
        bool reigns = isCross && Enemy.Rank == 1;
        var stand = show_obj.Get<FigureStand>()!;
        stand.Show(Cast.Find(reigns && Enemy.Card.ImageId == Warrior ? Champion : (int)Enemy.Card.ImageId));
        if (reigns) stand.Figure!.Actor.Play("Sit");
        if (isBest) stand.Surround(FX_BODY);
        if (isBest && !isCross) stand.Surround(FX_ZHAN);
    }

    void Preview(LadderSide ladder)
    {
        var enemy = Enemy;
        if (enemy.RoleId == Role.Instance.RoleId) CanvasView.Instance.AddNotice(ladder.IsCross ? NotOneselfAcross : NotOneself);
        else UIFace.GetSingleton().Open(UIID.JourneyMonsterStub, enemy.Preview(() => ArenaModule.GetSiongleton().Challenge(ladder, enemy)));
    }
}
