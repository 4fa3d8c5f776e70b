namespace Qingshi.Client.Legions;

public sealed class CorpsClickView : CorpsClickViewBase;
