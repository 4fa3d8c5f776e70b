namespace Qingshi.Client.Core;

/// <summary>The window's proportions beside those for which the screens are laid out.</summary>
public static class AppMgr
{
    public const int DesignWidth = 1920, DesignHeight = 1080;

    public static int ScreenWidth => Display.Pixels.Width;
    public static int ScreenHeight => Display.Pixels.Height;
    public static int Diagonal => (int)Math.Sqrt((double)ScreenWidth * ScreenWidth + (double)ScreenHeight * ScreenHeight);
    public static float DesignAspect => DesignWidth / (float)DesignHeight;
    public static float Aspect => ScreenWidth / (float)ScreenHeight;
}
