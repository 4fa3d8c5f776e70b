namespace Qingshi.Client.Battle;

/// <summary>A past fight between two players, as the log of one of them has it.</summary>
public sealed record LoggedFight(string Owner, string Other, bool Won)
{
    /// <summary>As the other has it.</summary>
    public LoggedFight FromOtherSide => new(Other, Owner, !Won);
}
