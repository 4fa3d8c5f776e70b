namespace Qingshi.Client.War;

public sealed class WarFailed : WarFailedViewBase;
