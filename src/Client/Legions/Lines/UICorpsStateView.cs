namespace Qingshi.Client.Legions;

public sealed class UICorpsStateView : UICorpsStateViewBase;
