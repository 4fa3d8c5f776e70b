namespace Qingshi.Client.Core;

/// <summary>A screen with what it was opened with.</summary>
/// <param name="IsWindow">It lies over a page, which stays in sight.</param>
public readonly record struct OpenScreen(UIID Id, object?[] Arguments, bool IsWindow = false);
