namespace Qingshi.Server.Core;

/// <summary>The line-ups that a player keeps, numbered as the client numbers them.</summary>
public enum LineUpKind { Pve = 1, War, Defence, March, SevenStar, LegionRob, Mine }

/// <summary>Somebody whom a player can meet: another player or a rival that the computer runs. Modes need not know which.</summary>
public interface IContender
{
    World World { get; }
    uint Id { get; }
    string Name { get; }
    int Level { get; }

    /// <summary>The kingdom, 1 to 3; 0 for a player who has not chosen yet.</summary>
    int Camp { get; }
    int HeadId { get; }
    int FrameId { get; }
    int VipLevel { get; }
    bool IsOnline { get; }
    bool IsRival { get; }

    /// <summary>To be read only.</summary>
    IEnumerable<Msg.HeroMsg> OwnedHeroes { get; }

    /// <summary>Never empty, and of own heroes only.</summary>
    IReadOnlyList<Msg.StubNode> LineUp(LineUpKind kind);

    /// <summary>The heroes of the line-up, in its order, as units of a fight.</summary>
    /// <param name="kind">Which line-up.</param>
    /// <param name="seats">Another one of own heroes in its place.</param>
    IReadOnlyList<Msg.FightUnit> Fighters(LineUpKind kind, IReadOnlyList<Msg.StubNode>? seats = null);

    /// <summary>What other players see, with the line-up and its gear. It is the caller's to change.</summary>
    Msg.ArenaObj Card(LineUpKind kind = LineUpKind.Defence);

    /// <summary>Of the heroes of the line-up together.</summary>
    int Power(LineUpKind kind);
}

/// <summary>The feature that keeps the players' line-ups.</summary>
public interface ILineUps
{
    /// <summary>As the player saved it; empty when he never did.</summary>
    IReadOnlyList<Msg.StubNode> LineUp(Player player, LineUpKind kind);
}

public static class Contenders
{
    /// <summary>Those whose defence is nearest to the power come first.</summary>
    public static IEnumerable<IContender> NearPower(this IEnumerable<IContender> all, long power) =>
        all.OrderBy(other => Math.Abs(other.Power(LineUpKind.Defence) - power));

    public static IEnumerable<IContender> NearLevel(this IEnumerable<IContender> all, int level) =>
        all.OrderBy(other => Math.Abs(other.Level - level));

    /// <summary>Both sides of a fight, as the messages that start one carry them.</summary>
    /// <param name="own">Who attacks.</param>
    /// <param name="foe">Who defends.</param>
    /// <param name="defence">The defence that the attacker was shown, if it may have changed since.</param>
    public static Msg.ArenaFightList Against(this IContender own, IContender foe, IReadOnlyList<Msg.StubNode>? defence = null) =>
        new() { OwnFighters = { own.Fighters(LineUpKind.Pve) }, Fighters = { foe.Fighters(LineUpKind.Defence, defence) } };

    /// <summary>The card of anybody, from what his heroes show. It shares nothing with the state that it was made from.</summary>
    internal static Msg.ArenaObj CardOf(World world, IContender who, LineUpKind kind, int figure, Func<int, Msg.ArenaHero> hero)
    {
        var lineUp = who.LineUp(kind);
        var card = new Msg.ArenaObj
        {
            Uid = who.Id, Nickname = who.Name, Lv = (uint)who.Level, Camp = (uint)who.Camp,
            FaceId = (uint)who.HeadId, FrameId = (uint)who.FrameId, ImageId = (uint)figure,
            Power = (uint)who.Power(kind), HeroNum = (uint)who.OwnedHeroes.Count(),
            Pvpdefend = { lineUp }, Heros = { lineUp.Select(seat => hero(seat.Heroid)) },
        }.Clone();
        foreach (var feature in world.Features) feature.Complete(who, card);
        return card;
    }
}
