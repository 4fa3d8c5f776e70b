namespace Qingshi.Client.War;

public sealed class UIWarCombolView : UIWarCombolViewBase;
