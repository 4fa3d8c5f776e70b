using JsonData;
using Qingshi.Art.Figures;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.War;

/// <summary>A foe on the war map: his figure or chest, his name, and a mark while somebody fights him.</summary>
public sealed class RobberView : RobberViewBase
{
    const int AskToFight = 66;

    Node? monster;
    int _shown;

    public void Show(Robber robber)
    {
        if (JsonMgr.GetSingleton().GetGradeNPCyId(robber.NPCID) is not { } row) return;
        (Node.Name, Node.Box.Position, name_txt.Text) = ($"{(int)robber.Type}{robber.Pos}", new(robber.X, robber.Y), row.name);
        RobberState(iscombat: robber.Uid != 0 && robber.Type != RobberKind.Tennyo);
        (chief_obj.Active, chief_txt.Text) = (robber.Type == RobberKind.Invader, robber.HPs.Count > 0 ? "負傷" : "強敵");
        bool isTaken = robber.Uid != 0 && robber.Uid != Role.Instance.RoleId;
        (guard_obj.Active, guard_txt.Text) = (isTaken || robber.Type == RobberKind.Tennyo, isTaken ? "有人交戰" : $"{CaptainOf(row)}看守");
        string foe = robber.Type == RobberKind.Tennyo ? $"看守{row.name}的{CaptainOf(row)}" : row.name;
        string warning = robber.Type == RobberKind.Invader ? "\n對手是強敵，打傷了還能再戰。" : "";
        click.Clicked = () =>
        {
            if (isTaken) CanvasView.Instance.AddNotice(WarRules.Taken, 0);
            else TipCtrl.Ask(AskToFight, () => RobberMgr.Instance.Send(robber.Type, robber.Pos), null, foe, warning);
        };
        if (_shown != row.show) Stand(_shown = row.show, isChest: robber.Type == RobberKind.Tennyo);
    }

    /// <summary>Whom the player has to beat last.</summary>
    static string CaptainOf(GradeNPCData foe)
    {
        var tables = JsonMgr.GetSingleton();
        int[] last = tables.GetMonstersByID(tables.GetGradeDataByLevel(foe.grade, Role.Instance.Level)?.monsters[^1] ?? 0)?.monster ?? [];
        return last.Length > 0 ? tables.GetMonsterByID(last[0])?.name ?? "" : "無人";
    }

    void RobberState(bool iscombat) => arroParent_xiao.Node.Active = iscombat;

    protected override void Destroyed()
    {
        if (monster.Exists()) monster.DestroyNow();
    }

    void Stand(int resource, bool isChest)
    {
        Destroyed();
        monster = ResourceMgr.Instance.Place(resource, NodeTree.Scene);
        if (monster == null) return;
        monster.Turn = new(isChest ? 16 : 0, 205, 0);
        if (!isChest) monster.Add<InvadeAnim>();
        figure_bb.OrthoSize = isChest ? 1.3f : 1.9f;
        figure_bb.Stand(monster, new(0, -.8f * figure_bb.OrthoSize, 10));
    }
}

/// <summary>Lets a figure wait for five to nine seconds, jeer for one, and wait again.</summary>
public sealed class InvadeAnim : Component
{
    const int ShortestWait = 5, LongestWait = 9;
    const float WinTime = 1;

    float IntervalTime = Random.Shared.Next(ShortestWait, LongestWait + 1);
    bool isPlay;

    protected override void Frame()
    {
        if ((IntervalTime -= Clock.Delta) > 0) return;
        isPlay = !isPlay;
        IntervalTime = isPlay ? WinTime : Random.Shared.Next(ShortestWait, LongestWait + 1);
        Node.Get<FigureModel>()?.Actor.Play(isPlay ? "Win" : "Idle");
    }
}
