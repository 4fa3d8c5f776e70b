namespace Qingshi.Tables;

public static class ConsortRules
{
    /// <summary>Global numbers: prices in gold.</summary>
    public const int CultivatePrice = 2099, ResetPrice = 2100;
}
