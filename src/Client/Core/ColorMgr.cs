using Qingshi.Tables;

namespace Qingshi.Client.Core;

/// <summary>Colours that the game's own texts use, and those of the rarities from 1 on.</summary>
public static class ColorMgr
{
    public static readonly SkiaSharp.SKColor EnoughGreen = new(74, 224, 0), LackRed = new(255, 25, 0), YellowWish = new(232, 231, 165),
        SkyBlue = new(0, 255, 255), SnowWhite = new(255, 255, 255);

    const int RarityColours = 10002, RarityFrames = 10003;

    static JsonMgr? s_tables;
    static string[] s_colors = [];
    static int[] s_border = [];

    /// <summary>Six hexadecimal digits for each rarity.</summary>
    public static string[] Colors { get { GetConfig(); return s_colors; } }

    /// <summary>The sprite of the frame around an icon of each rarity.</summary>
    public static int[] Border { get { GetConfig(); return s_border; } }

    static void GetConfig()
    {
        var tables = JsonMgr.GetSingleton();
        if (s_tables == tables) return;
        s_tables = tables;
        s_colors = tables.Text(RarityColours).Split('#');
        s_border = Util.Str2IntArr(tables.Text(RarityFrames), '#');
    }
}
