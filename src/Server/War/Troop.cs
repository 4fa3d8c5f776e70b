using Qingshi.Server.Core;

namespace Qingshi.Server.War;

/// <summary>A hero or a soldier of a troop, reduced to what a <see cref="Duel"/> asks of him.</summary>
public sealed record Warrior(int Id, int Seat, int MaxHp, int Attack, int Defence)
{
    public int Hp { get; set; } = MaxHp;

    public bool IsAlive => Hp > 0;

    public Msg.WarHeroState Show() => new() { Id = (uint)Id, Hp = (uint)Hp, MaxHp = (uint)MaxHp, IsDied = !IsAlive };
}

/// <summary>Somebody's line-up in the field. Its wounds stay from one duel to the next, and it can be kept as it is.</summary>
public sealed record Troop(uint Id, string Name, int Level, int Camp, int HeadId, int FrameId, Warrior[] Warriors)
{
    public int Hp => Warriors.Sum(warrior => warrior.Hp);

    public int MaxHp => Warriors.Sum(warrior => warrior.MaxHp);

    public bool IsBeaten => !Array.Exists(Warriors, warrior => warrior.IsAlive);

    public bool IsWounded => Array.Exists(Warriors, warrior => warrior.Hp < warrior.MaxHp);

    public static Troop Of(IContender who, LineUpKind kind) => new(who.Id, who.Name, who.Level, who.Camp, who.HeadId, who.FrameId,
    [
        .. who.LineUp(kind).Zip(who.Fighters(kind), (seat, unit) =>
            new Warrior(unit.ID, seat.Pos, (int)unit.MaxHp, (int)Math.Max(unit.Atk, unit.MAtk), (int)(unit.Def + unit.MDef) / 2)),
    ]);

    /// <summary>The same heroes with so much of their strength.</summary>
    public Troop Times(double strength) => this with
    {
        Warriors = Array.ConvertAll(Warriors, one =>
            new Warrior(one.Id, one.Seat, Part(one.MaxHp, strength), Part(one.Attack, strength), Part(one.Defence, strength))),
    };

    static int Part(int whole, double share) => Math.Max(1, (int)Math.Round(whole * share));

    /// <summary>Gives everybody, the fallen too, this share of his health back.</summary>
    public void Heal(double share = 1)
    {
        foreach (var warrior in Warriors) warrior.Hp = (int)Math.Min(warrior.MaxHp, warrior.Hp + Math.Ceiling(warrior.MaxHp * share));
    }

    public Msg.WarPlayer Show() => new()
    {
        Uid = Id, Nickname = Name, Lv = (uint)Level, Camp = (uint)Camp, FaceId = (uint)HeadId, FrameId = (uint)FrameId,
        Hp = (uint)Hp, MaxHp = (uint)MaxHp,
        Formation = { Warriors.Select(warrior => new Msg.StubNode { Heroid = warrior.Id, Pos = warrior.Seat }) },
    };
}
