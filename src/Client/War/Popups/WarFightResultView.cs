namespace Qingshi.Client.War;

public sealed class WarFightResultView : WarFightResultViewBase;
