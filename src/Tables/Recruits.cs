namespace Qingshi.Tables;

/// <summary>From what a draw is taken; every tenth high draw is a sure one.</summary>
public enum RecruitPool { Ordinary, High, Sure }

public enum RecruitGain { Hero, Pieces, Goods }

/// <summary>One thing that a draw may bring.</summary>
public sealed class RecruitOdds
{
    public int ID;
    /// <summary>A <see cref="RecruitPool"/> and a <see cref="RecruitGain"/>.</summary>
    public int pool, gives;
    /// <summary>In per cent.</summary>
    public float chance;
    public int count;
    /// <summary>How often heroes of each grade from 1 on come; or the goods, of which each is as likely.</summary>
    public int[] grades = [], goods = [];
}

/// <summary>A way to recruit, and what client and server must hold alike about it.</summary>
/// <param name="Count">Draws at once, and the tokens that pay for them.</param>
/// <param name="Price">The global number of its price in copper, or for a high draw in gold.</param>
public sealed record RecruitDraw(int Count, int Price, bool IsHigh)
{
    /// <summary>Every so many high draws bring a hero of three stars.</summary>
    public const int SureEvery = 10;

    /// <summary>Seconds from one free draw to the next.</summary>
    public const int FreeEvery = 24 * 60 * 60;

    /// <summary>The request's first parameter when the player has read that the draw is free: it is, or it is refused.</summary>
    public const uint OnlyFree = 1;

    public const string NotFree = "這次免費招賢已經用過了。";

    /// <summary>The wine that comes with each draw.</summary>
    public const int OrdinaryGift = 70002, HighGift = 70056;

    const int CopperForOne = 1029, CopperForTen = 1030, CopperForHundred = 1031, GoldForOne = 1032, GoldForTen = 1033;

    /// <summary>By the number that the request has for it.</summary>
    public static RecruitDraw? Of(int kind) => kind switch
    {
        1 => new(1, CopperForOne, IsHigh: false),
        2 => new(10, CopperForTen, IsHigh: false),
        6 => new(100, CopperForHundred, IsHigh: false),
        3 => new(1, GoldForOne, IsHigh: true),
        4 => new(10, GoldForTen, IsHigh: true),
        _ => null,
    };

    public int Gift => IsHigh ? HighGift : OrdinaryGift;

    public bool MayBeFree => IsHigh && Count == 1;
}

partial class JsonMgr
{
    readonly Lazy<Table<RecruitOdds>> _recruitOdds = new(() => new(texts, "RecruitOdds", r => r.ID));
    public RecruitOdds[] GetRecruitOdds(RecruitPool pool) => Array.FindAll(_recruitOdds.Value.Rows, row => row.pool == (int)pool);
}
