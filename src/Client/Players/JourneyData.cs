using Qingshi.Battle;
using Qingshi.Battle.Record;
using Qingshi.Client.Heroes;
using Qingshi.Tables;

namespace Qingshi.Client.Players;

/// <summary>What is left of a hero after the fights of a journey.</summary>
/// <param name="heroID">The player's hero, or the opponent's.</param>
/// <param name="vigour">Of 1,000.</param>
/// <param name="Hp">Of <paramref name="MaxHp"/>.</param>
/// <param name="MaxHp">His full health.</param>
/// <param name="died">1 while he lives.</param>
public sealed record JourneyResidue(int heroID, int vigour, long Hp, long MaxHp, int died)
{
    /// <summary>From 0 to 1.</summary>
    public float Health => (float)Hp / Math.Max(1, MaxHp);

    public static JourneyResidue Read(Msg.Residue left) => new(left.HeroId, left.Vigour, left.Hp, left.MaxHp, left.IsDied);

    /// <summary>Who has grown since keeps his share of health, not the number.</summary>
    public static List<FightUnitData> Wounded(List<FightUnitData> units, List<JourneyResidue> residues) => units.ConvertAll(unit =>
        residues.Find(residue => residue.heroID == unit.ID) is not { } left ? unit
        : unit with { Vigour = left.vigour, CurHP = (long)Math.Ceiling((double)left.Hp / Math.Max(1, left.MaxHp) * unit.MaxHP) });

    public static Msg.ResidueList Report(IEnumerable<FightUnit> own, IEnumerable<FightUnit> enemies) =>
        new() { HeroRemain = { Residues(own) }, MonsterRemain = { Residues(enemies) } };

    /// <summary>Health that a skill has lent ends with the fight.</summary>
    static IEnumerable<Msg.Residue> Residues(IEnumerable<FightUnit> units) => units.Select(unit => new Msg.Residue
    {
        HeroId = unit.HeroId, Hp = unit.IsDead ? 0 : Math.Clamp(unit.CurHP, 1, unit.BaseMaxHp), MaxHp = unit.BaseMaxHp,
        Vigour = unit.Vigour, IsDied = unit.IsDead ? JourneyRules.Fallen : JourneyRules.Alive,
    });
}

/// <summary>The opponent of one stage.</summary>
public sealed class JourneyMonster(Msg.ArenaObj card)
{
    public Msg.ArenaObj Card => card;

    public List<(int Slot, HeroData Hero)> LineUp => field ??= LineUps.Read(card.Pvpdefend, card.Heros);

    public int Power => LineUp.Sum(seat => seat.Hero.FightPower);
}

/// <summary>How the player's journey stands.</summary>
public sealed class JourneyData
{
    public JourneyData(Msg.JourneyInfo info)
    {
        monsters = [.. info.Objs.Where(IsWhole).Select(card => new JourneyMonster(card))];
        SetData(info);
    }

    public List<JourneyMonster> monsters { get; }
    public bool IsNormal { get; private set; }

    /// <summary>Encouragements bought.</summary>
    public int BuffID { get; set; }

    /// <summary>Odd before a fight, even before its chest.</summary>
    public int Level { get; set; }

    public List<int> DiedHero { get; private set; } = [];
    public List<JourneyResidue> HeroRemain { get; private set; } = [];
    public List<JourneyResidue> MonsterRemain { get; private set; } = [];

    public int Stage => JourneyRules.StageOf(Level);

    public JsonData.Journey JsonData => JsonMgr.GetSingleton().GetJourneyByID(Stage)!;

    public bool HasChest => Level % 2 == 0;

    public bool IsUntouched => Level == 1 && HeroRemain.Count == 0 && BuffID == 0;

    /// <summary>Nobody while a chest waits, or when the journey is over.</summary>
    public JourneyMonster? Opponent => HasChest ? null : monsters.ElementAtOrDefault(Level / 2);

    public bool IsOver => !HasChest && Opponent == null;

    /// <summary>Takes all but the opponents.</summary>
    public void SetData(Msg.JourneyInfo info)
    {
        (IsNormal, BuffID, Level, DiedHero) = (info.IsNormal == JourneyRules.Normal, info.Encourage, info.Progress, [.. info.DiedList]);
        HeroRemain = [.. info.HeroRemain.Select(JourneyResidue.Read)];
        MonsterRemain = [.. info.MonsterRemain.Select(JourneyResidue.Read)];
    }

    /// <summary>Each place of his line-up is named once and has its hero. Any other opponent is left out.</summary>
    static bool IsWhole(Msg.ArenaObj card)
    {
        int seats = card.Pvpdefend.Count;
        bool isWhole = card.Heros.Take(seats).Count(hero => hero.HeroObj.Count > 0) == seats
            && card.Pvpdefend.DistinctBy(seat => seat.Pos).Count() == seats;
        if (!isWhole) Log.Error($"过关斩将敌人列表数据出错， 错误的 UID {card.Uid}, 请联系服务器");
        return isWhole;
    }
}

public static class Residues
{
    const float FullVigour = 1000;

    /// <summary>Shows the health and vigour that the head's hero has left, and tells whether he lives.</summary>
    public static bool ShowResidue(this HeroHeadView head, List<JourneyResidue>? residues)
    {
        var left = residues?.Find(residue => residue.heroID == head.HeroId);
        head.SetStatus(left?.Health ?? 1, (left?.vigour ?? 0) / FullVigour);
        var health = head.hp_img.Node.Get<Surface>()!;
        health.Traits = health.Traits with { Kingdom = Kingdom.Shu };
        return left is not { died: 0 };
    }
}
