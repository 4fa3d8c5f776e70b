using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Campaign;

public sealed class AelecttheDifficultyView : AelecttheDifficultyViewBase
{
    RowPool<DifficultyView> DifficultyList = null!;

    public IEnumerable<DifficultyView> Difficulties => DifficultyList.Rows;

    public CopyData? Chapter { get; set; }

    public override void OnCreate() => DifficultyList = new(Difficulty);

    public override void Redraw()
    {
        if (Chapter != null) Init(Chapter);
    }

    public void Init(CopyData chapter)
    {
        (title_txt.Text, Time_txt.Text, Num_txt.Text) = (chapter.JsonData.title, $"{chapter.ShareTime}", $"/{chapter.JsonData.times}");
        DifficultyList.Show(chapter.SectionList, (cell, stage) => cell.Init(stage));
    }
}

public sealed class DifficultyView : DifficultyViewBase
{
    const int WonPicture = 0, FreshPicture = 1, NameText = 2;

    public void Init(Section stage)
    {
        var row = stage.Row;
        bool isOpen = Role.Instance.Level >= row.level;
        Node.Name = $"{stage.Id}";
        Icon.Show(row.pass[stage.Completed ? WonPicture : FreshPicture]);
        Icon.Grey = !isOpen;
        Difficulty.Text = JsonMgr.GetSingleton().Text(row.pass[NameText]);
        level_txt.Text = isOpen ? $"推薦戰力 {Util.Amount(row.combat)}" : $"主公 {row.level} 級開啟";
        level_txt.Style = Styles.Text(isOpen ? "label" : "label unaffordable");
        pentagon.Get<StarView>()!.SetStar(stage.Stars);
        var drops = JsonMgr.GetSingleton().GetStageLoot(row.ID)?.drops ?? [];
        spoils.Show(drops.Take(1).Select(drop => new ItemData(drop.item, drop.num)));
        Node.Get<Button>()!.Clicked = () => BattleMgr.Instance.OpenCustoms(stage.Id);
    }
}
