using Qingshi.Server.Core;

namespace Qingshi.Server.Rivals;

/// <summary>A player whom the computer runs. He has one team for every kind of fight, made when somebody first looks at it.</summary>
sealed class Rival(World world, uint id, string name, int level, int camp, int look) : IContender
{
    RivalTeam? _team;

    public World World => world;
    public uint Id => id;
    public string Name => name;
    public int Level => level;
    public int Camp => camp;
    public int HeadId => look;
    public int FrameId { get; init; }
    public int VipLevel { get; init; }
    public bool IsOnline => false;
    public bool IsRival => true;
    public IEnumerable<Msg.HeroMsg> OwnedHeroes => Team.Heroes.Values;

    RivalTeam Team => _team ??= new(world.Tables, world.RandomFor("rival", id), this);

    public IReadOnlyList<Msg.StubNode> LineUp(LineUpKind kind) => Seating.Strongest(world.Tables, Team.LineUp);

    public IReadOnlyList<Msg.FightUnit> Fighters(LineUpKind kind, IReadOnlyList<Msg.StubNode>? seats = null) =>
        [.. (seats ?? LineUp(kind)).Select(seat => Team.Unit(seat.Heroid))];

    public Msg.ArenaObj Card(LineUpKind kind = LineUpKind.Defence) => Contenders.CardOf(world, this, kind, look, Team.Card);

    public int Power(LineUpKind kind) => Team.LineUp.Sum(hero => hero.Fighting);
}
