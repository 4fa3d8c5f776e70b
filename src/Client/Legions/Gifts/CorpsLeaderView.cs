namespace Qingshi.Client.Legions;

public sealed class CorpsLeaderView : CorpsLeaderViewBase;
