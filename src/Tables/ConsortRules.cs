namespace Qingshi.Tables;

public static class ConsortRules
{
    /// <summary>Sub ids: a cultivation takes the result that was proposed, and the data is that of one consort.</summary>
    public const int Accept = 1, OneConsort = 1;

    /// <summary>Global numbers: prices in gold.</summary>
    public const int CultivatePrice = 2099, ResetPrice = 2100;

    public const string Fulfilled = "情誼已經圓滿，不能再提升了。", NothingProposed = "還沒有可以確認的結果。",
        NothingElse = "再試也只會是這個結果，確認它便是。";
}
