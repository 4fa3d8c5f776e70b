namespace Qingshi.Client.Social;

/// <param name="Card">Who he is.</param>
/// <param name="OutLine">When he was last there; 0 while he is.</param>
/// <param name="Job">His office, the highest first.</param>
public sealed record LegionMember(ChatData Card, long OutLine, int Job);

/// <summary>What the chat and the player's popup need of the legion, which answers here from its module's Connect.</summary>
public sealed class LegionLink : Singleton<LegionLink>
{
    /// <summary>The player too; nobody without a legion.</summary>
    public Func<IEnumerable<LegionMember>> Members { get; set; } = static () => [];
    public Func<int> Capacity { get; set; } = static () => 0;
    public Func<bool> IsLeader { get; set; } = static () => false;

    public Action<uint>? Promote { get; set; }
    public Action<uint>? Demote { get; set; }
    public Action<uint>? HandOver { get; set; }
    public Action<uint>? Expel { get; set; }
}
