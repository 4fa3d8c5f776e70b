using Qingshi.Server.Core;
using Qingshi.Server.Equipment;
using Qingshi.Tables;

namespace Qingshi.Server.Heroes;

/// <summary>Heroes as other players meet them: on a card, and as units of a fight.</summary>
public static class Fighters
{
    /// <param name="player">The hero's lord.</param>
    /// <param name="hero">Whom the card shows.</param>
    /// <param name="power">What he counts where he is met; null for his own power.</param>
    public static Msg.ArenaHero Card(Player player, Msg.HeroMsg hero, int? power = null) =>
        Card(hero, player.Gear(), player.Totems(), power);

    public static Msg.ArenaHero Card(Msg.HeroMsg hero, GearStore gear, TotemStore totems, int? power = null) => new()
    {
        HeroObj = { hero }, Fightpower = power ?? hero.Fighting,
        Equips = { hero.Equips.Select(gear.Pieces.GetValueOrDefault).OfType<Msg.EquipMsg>() },
        Relations = { hero.RelationInfo.Select(gear.Pieces.GetValueOrDefault).OfType<Msg.EquipMsg>() },
        Totems = { hero.Totems.Select(totems.Totems.GetValueOrDefault).OfType<Msg.TotemMsg>() },
    };

    /// <summary>A player's hero in a fight, with what his lieutenants of this kind of fight add.</summary>
    public static Msg.FightUnit Unit(Player player, Msg.HeroMsg hero, LineUpKind kind = LineUpKind.Pve)
    {
        var strength = new Strength(player);
        var deputies = player.Heroes().DeputiesOf(kind, hero.Id);
        return Unit(hero, strength.Attributes(hero, hero.Star)
            .With(Deputies.Share(player.World.Tables, deputies.Select(deputy => strength.Attributes(deputy, deputy.Star)))));
    }

    public static Msg.FightUnit Unit(Msg.HeroMsg hero, AttrMap attributes)
    {
        float Of(Attr attr) => attributes.Of(attr);
        return new()
        {
            ID = hero.Id, Level = hero.Level, Star = hero.Star, Rare = hero.Rare, SkillData = { hero.SkillInfo },
            LeadPower = Of(Attr.LeadPower), Power = Of(Attr.Power), Strategy = Of(Attr.Strategy), MaxHp = Of(Attr.MaxHp),
            Atk = Of(Attr.Atk), MAtk = Of(Attr.Matk), Def = Of(Attr.Def), MDef = Of(Attr.MDef),
            DefRate = Of(Attr.DefRate), MDefRate = Of(Attr.MdefRate), DefBreak = Of(Attr.DefBreak), MDefBreak = Of(Attr.MdefBreak),
            DodgeRate = Of(Attr.DodgeRate), HitRate = Of(Attr.HitRate), BlockRate = Of(Attr.BlockRate), RoutRate = Of(Attr.RoutRate),
            FirmRate = Of(Attr.FirmRate), CritRate = Of(Attr.CritRate), CritInc = Of(Attr.CritInc),
            HpRec = Of(Attr.HpRec), VigourRec = Of(Attr.VigourRec), HpSuck = Of(Attr.HpSuck), VigourSuck = Of(Attr.VigourSuck),
            Asp = Of(Attr.Asp), AspRate = Of(Attr.AspRate), HarmRate = Of(Attr.HarmRate), HealRate = Of(Attr.HealRate),
            FaintRate = Of(Attr.FaintRate), DeFaintRate = Of(Attr.DeFaintRate), SowRate = Of(Attr.SowRate), DeSowRate = Of(Attr.DeSowRate),
            SpoofRate = Of(Attr.SpoofRate), DeSpoofRate = Of(Attr.DeSpoofRate),
            BetrayRate = Of(Attr.BetrayRate), DeBetrayRate = Of(Attr.DeBetrayRate),
        };
    }
}
