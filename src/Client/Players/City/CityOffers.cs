namespace Qingshi.Client.Players;

/// <summary>What other features offer in the city at the moment. Each answers here from its module's Connect.</summary>
public sealed class CityOffers : Singleton<CityOffers>
{
    public Func<bool> LimitedHero { get; set; } = static () => false;
    public Func<bool> War { get; set; } = static () => false;

    /// <summary>The second at which the present online gift can be claimed.</summary>
    public Func<long> OnlineGiftAt { get; set; } = static () => 0;

    /// <summary>Private lines that nobody has read.</summary>
    public Func<int> Unread { get; set; } = static () => 0;

    /// <summary>The channel that the chat strip shows: 1 private, 2 legion, 3 kingdom, 4 world.</summary>
    public Func<int> ChatChannel { get; set; } = static () => 4;
}
