namespace Qingshi.Client.Legions;

public sealed class CorpsNoticeView : CorpsNoticeViewBase;
