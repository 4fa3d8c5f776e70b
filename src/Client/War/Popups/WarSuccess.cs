namespace Qingshi.Client.War;

public sealed class WarSuccess : WarSuccessViewBase;
