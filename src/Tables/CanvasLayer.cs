namespace Qingshi.Tables;

/// <summary>What a screen lies on, from back to front. "Back" walks through the screens of the first two.</summary>
public static class CanvasLayer
{
    public const string Default = "Default", Screens = "UI1", Overlays = "UI2", Notices = "UI3", Guide = "Guide";
}
