using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Campaign;

/// <summary>A stage on the map: grey ahead, vermilion when it is the next one, gold when won.</summary>
public sealed class LevelViewbs : LevelViewbsBase
{
    const int Ahead = 0, Current = 1, Won = 2;
    const float NameBelowLarge = 52, NameBelowSmall = 44;

    public int ID { get; private set; }

    public void Endow(Section stage, bool isCurrent)
    {
        var row = stage.Row;
        int state = stage.Completed ? Won : isCurrent ? Current : Ahead;
        (ID, Node.Name, Node.Box.Position) = (stage.Id, $"{stage.Id}", new(row.position[0], row.position[1]));
        PassIcon.Show(row.pass[state]);
        PassIcon.TakeOwnSize();
        name_txt.Text = $"{stage.Label} {row.name}";
        name_txt.Style = Styles.Text(state == Current ? "over lacquer chosen centred" : "over centred");
        name_bj.Box.Position = new(0, -(row.IsLarge() ? NameBelowLarge : NameBelowSmall));
        pentagon.Active = row.IsLarge() && stage.Completed;
        pentagon.Get<StarView>()!.SetStar(stage.Stars);
        closed_obj.Active = state == Current && Role.Instance.Level < row.level;
        closed_txt.Text = $"{row.level}級開啟";
        string? closed = state == Ahead ? "先打贏前面的關卡。" : state == Won && !row.IsLarge() ? "小關打贏一次就夠了。" : null;
        enter_btn.Clicked = () =>
        {
            if (closed == null) BattleMgr.Instance.OpenCustoms(ID);
            else CanvasView.Instance.AddNotice(closed, 0);
        };
    }
}

/// <summary>A chest that stars unlock. While it is locked, a press shows what is in it.</summary>
public sealed class StarChest : StarChestBase
{
    const int OpeningSound = 100621;

    public void Show(CopyData chapter, int chest)
    {
        var (stars, awards) = chapter.JsonData.Chest(chest);
        Show($"{stars}", chapter.IsTaken(chest), chapter.CanTake(chest), awards.Select(award => (award.item, award.num)),
            () => BattleMgr.Instance.AskForChest(chapter.CopyID, chest));
    }

    public void Show(string need, bool isTaken, bool canTake, IEnumerable<(int Item, int Count)> awards, Action take)
    {
        need_txt.Text = need;
        (Open_obj.Active, Clear_btn.Node.Active, Lock_obj.Active) = (isTaken, canTake, !isTaken && !canTake);

        var tip = Lock_obj.Get<ButtonScale>()!;
        (tip.isShow, tip.rect, tip.vct, tip.ItemData) = (true, Node, new(0, 220), [.. awards]);
        Clear_btn.Clicked = () =>
        {
            SoundMgr.Instance.PlaySound(OpeningSound);
            take();
        };
    }
}
