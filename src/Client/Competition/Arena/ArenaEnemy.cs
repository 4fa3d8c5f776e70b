using Qingshi.Client.Formations;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;

namespace Qingshi.Client.Competition;

/// <summary>An opponent as the list shows him. In the server's own arena the id of his server is 0, and it goes without a name.</summary>
public sealed record ArenaEnemy(
    uint roleid, int avatar2d, int level, string rolename, int rank, long fightpower, int serverId, string server)
{
    public ArenaEnemy(Msg.ArenaObj card, uint rank, uint serverId, string server)
        : this(card.Uid, (int)card.ImageId, (int)card.Lv, card.Nickname, (int)rank, card.Power, (int)serverId, server) { }
}

/// <summary>Another player's defence: who stands where.</summary>
public sealed class ArenaStubData(Msg.ArenaObj card)
{
    public string rolename => card.Nickname;

    /// <summary>By seat.</summary>
    public IReadOnlyDictionary<int, HeroData> stubData { get; } =
        LineUps.Read(card.Pvpdefend, card.Heros).DistinctBy(place => place.Slot).ToDictionary();

    public int fightpower => stubData.Values.Sum(hero => hero.FightPower);

    public Matchup Preview(StubType own) =>
        new(own, card.Uid, stubData, (int)card.FaceId, (int)card.FrameId, (int)card.Lv, rolename, fightpower, card.GidName);
}
