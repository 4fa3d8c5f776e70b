namespace Qingshi.Client.Journey;

public sealed class JourneyReplaceView : JourneyReplaceViewBase;
