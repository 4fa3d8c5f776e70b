using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Campaign;

/// <summary>A chapter is passed, the furthest open one of its type, or has not been entered.</summary>
public enum SectionState { Pass, Now, Not }

/// <summary>How a player stands with one stage.</summary>
public sealed class Section(JsonData.CopyLevel row)
{
    public JsonData.CopyLevel Row => row;
    public int Id => row.ID;

    /// <summary>The best result.</summary>
    public int Stars { get; set; }

    /// <summary>Attempts left today, and those bought today.</summary>
    public int Num { get; set; } = row.times;
    public int BuyNum { get; set; }
    public bool Completed { get; set; }

    /// <summary>"2-15". The ids of elite stages are odd, and count as 1, 2, 3 …</summary>
    public string Label => $"{BattleMgr.SetBattle(Id)}-{(BattleMgr.getTpe(Id) == ChapterType.Normal ? Id % 100 : (Id % 100 + 1) / 2)}";
}

/// <summary>How a player stands with one chapter.</summary>
public sealed class CopyData(JsonData.Battle row)
{
    readonly bool[] _taken = new bool[CampaignRules.Chests];

    public JsonData.Battle JsonData => row;
    public int CopyID => row.ID;

    /// <summary>A chapter that a victory has just opened stays <see cref="SectionState.Not"/> until its map was shown.</summary>
    public SectionState CopyPass { get; set; } = SectionState.Not;

    /// <summary>In the order of play.</summary>
    public List<Section> SectionList { get; } = [.. row.section.Select(id => new Section(JsonMgr.GetSingleton().GetCopyLevelByID(id)!))];

    public int StarCount
    {
        get
        {
            int stars = 0;
            foreach (var stage in SectionList) stars += stage.Row.IsLarge() ? stage.Stars : 0;
            return stars;
        }
    }

    /// <summary>Attempts left that the stages of a weekday chapter share.</summary>
    public int ShareTime { get; set; } = row.times;

    public bool isPalss => SectionList is [.., { Completed: true }];

    public bool HasChest => CanTake(1) || CanTake(2) || CanTake(3);

    /// <summary>"第四章".</summary>
    public string Ordinal
    {
        get
        {
            const string Digits = " 一二三四五六七八九";
            var (tens, ones) = Math.DivRem(CopyID % 100, 10);
            return $"第{(tens > 1 ? Digits[tens] : "")}{(tens > 0 ? "十" : "")}{(ones > 0 ? Digits[ones] : "")}章";
        }
    }

    public Section? GetSectionData(int stage) => SectionList.Find(section => section.Id == stage);

    public bool IsTaken(int chest) => _taken[chest - 1];

    public bool CanTake(int chest) => !IsTaken(chest) && StarCount >= row.Chest(chest).Stars;

    public void Take(int chest) => _taken[chest - 1] = true;

    /// <summary>Whether a first victory or a chest still gives this; the pieces of a hero may come as himself.</summary>
    public bool HasGift(int item)
    {
        var tables = JsonMgr.GetSingleton();
        var chests = Enumerable.Range(1, CampaignRules.Chests).Where(chest => !IsTaken(chest));
        return SectionList.Exists(stage => !stage.Completed && tables.GetStageLoot(stage.Id)?.first.Any(gift => Is(gift.item)) == true)
            || chests.Any(chest => row.Chest(chest).Awards.Any(gift => Is(gift.item)));

        bool Is(int gift) => gift == item || gift == item + HeroRules.AsItem;
    }

    public int AttemptsLeft(Section stage) => row.SharesAttempts() ? ShareTime : stage.Num;

    /// <summary>Sets the attempts that are left, where they are counted: for the stage or for the chapter.</summary>
    public void Alter(Section stage, int left)
    {
        if (row.SharesAttempts()) ShareTime = Math.Max(0, left);
        else stage.Num = Math.Max(0, left);
    }

    public void CopyServerData(chapter_object chapter)
    {
        foreach (var told in chapter.Objs)
        {
            if (GetSectionData((int)told.Id) is not { } stage) continue;
            (stage.Stars, stage.Num, stage.BuyNum, stage.Completed) = ((int)told.Stars, (int)told.Num, (int)told.BuyNum, told.Completed);
        }
        (_taken[0], _taken[1], _taken[2], ShareTime) = (chapter.Award1, chapter.Award2, chapter.Award3, chapter.ShareTime);
    }
}

/// <summary>A stage where an item drops.</summary>
/// <param name="Barrier">Why the player can't fight it yet; empty when he can.</param>
public sealed record CustomsData(int ID, int type, string Name, string Barrier, int times)
{
    public bool isOpen => Barrier == "";
}
