namespace Qingshi.Art;

public static class Kingdoms
{
    /// <summary>The character on its banners and seals.</summary>
    public static string Sign(this Kingdom kingdom) => kingdom switch
    {
        Kingdom.Wei => "魏",
        Kingdom.Shu => "蜀",
        Kingdom.Wu => "吳",
        _ => "群",
    };
}
