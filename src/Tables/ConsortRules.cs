namespace Qingshi.Tables;

public static class ConsortRules
{
    /// <summary>Global numbers: prices in gold.</summary>
    public const int CultivatePrice = 2099, ResetPrice = 2100;

    public const string Fulfilled = "情誼已經圓滿，不能再提升了。", NothingProposed = "還沒有可以確認的結果。",
        NothingElse = "再試也只會是這個結果，確認它便是。";
}
