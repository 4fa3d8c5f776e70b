using JsonData;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

/// <summary>A tab of the rankings: a main one, or one of those that unfold below it.</summary>
public sealed class ButtonSideView : Component
{
    /// <summary>The side type of a row that doesn't belong to the one above it.</summary>
    public const int MainTab = 1;

    public int buttonId { get; private set; }

    /// <summary>The main tab that it belongs to, or is.</summary>
    public int parentId { get; private set; }

    public RankingType type { get; private set; }

    public Toggle tg => Node.Get<Toggle>()!;

    public void SetInfo(RankingList row, int mainTab)
    {
        (buttonId, parentId, type) = (row.ID, mainTab, (RankingType)row.type);
        (Node.Name, Node.GetBelow<Label>()!.Text) = ($"{row.ID}", row.name);
    }
}
