namespace Qingshi.Client.Battle;

public sealed class FightTellView : FightTellViewBase;
