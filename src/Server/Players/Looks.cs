namespace Qingshi.Server.Players;

/// <summary>The figures that a lord can have, and the frames round his portrait.</summary>
static class Looks
{
    public const int First = 10301, Last = 10304, DefaultFrame = Tables.PlayerRules.PlainFrame, Kingdoms = 3;
    const int FirstWoman = 10303, FirstKingdomFrame = 20606;

    /// <summary>1 for a man, 2 for a woman.</summary>
    public static int SexOf(int look) => look < FirstWoman ? 1 : 2;

    public static int FrameOf(int camp) => FirstKingdomFrame + camp - 1;
}
