using JsonData;

namespace Qingshi.Tables;

/// <summary>The parts of a hero's attributes that follow from the tables. <see cref="HeroStrength"/> puts them together.</summary>
public static class HeroAttributes
{
    const int FlatDonation = 2;

    /// <summary>What the hero has by himself. What grows with the level is 0 here.</summary>
    public static AttrMap Inborn(Hero row) => new()
    {
        [Attr.LeadPower] = row.leadpower, [Attr.Power] = row.power, [Attr.Strategy] = row.strategy,
        [Attr.MaxHp] = 0, [Attr.Atk] = 0, [Attr.Matk] = 0, [Attr.Def] = 0, [Attr.MDef] = 0, [Attr.MdefRate] = 0, [Attr.DefRate] = 0,
        [Attr.VigourSuck] = row.vigoursuck, [Attr.DefBreak] = row.defbreak, [Attr.MdefBreak] = row.mdefbreak,
        [Attr.VigourRec] = row.vigourrec, [Attr.CritInc] = row.critinc + AttrUtil.BASE_CRITINC, [Attr.HpRec] = row.hprec,
        [Attr.HealRate] = row.healrate, [Attr.HpSuck] = row.hpsuck, [Attr.Asp] = row.asp, [Attr.HarmRate] = row.harmrate,
        [Attr.DodgeRate] = row.dodge, [Attr.HitRate] = row.hit, [Attr.BlockRate] = row.block, [Attr.RoutRate] = row.rout,
        [Attr.CritRate] = row.crit, [Attr.FirmRate] = row.firm,
    };

    /// <summary>The five attributes that grow with level and stars. Stars beyond the table grow like the nearest it has.</summary>
    public static AttrMap Growth(int leadPower, int power, int strategy, int level, HeroStar row, int star)
    {
        float At(float[] rates) => rates.Length == 0 ? 0 : rates[Math.Clamp(star - 1, 0, rates.Length - 1)];
        return new()
        {
            [Attr.MaxHp] = AttrUtil.CalMaxHp(leadPower, level, At(row.starhp)),
            [Attr.Atk] = AttrUtil.CalAtk(power, level, At(row.staratk)),
            [Attr.Def] = AttrUtil.CalDef(power, level, At(row.stardef)),
            [Attr.Matk] = AttrUtil.CalMatk(strategy, level, At(row.starmatk)),
            [Attr.MDef] = AttrUtil.CalMdef(strategy, level, At(row.starmdef)),
        };
    }

    /// <summary>What an officer's rank gives: nothing at the first, and each further one more than the last.</summary>
    public static AttrMap Rank(OfficerPro row, int rank)
    {
        float Sum(float start)
        {
            float sum = 0;
            for (int i = 1; i <= rank; i++) sum += CalculateProperty(start, i);
            return sum;
        }
        return new()
        {
            [Attr.MaxHp] = Sum(row.maxhp), [Attr.Atk] = Sum(row.atk), [Attr.Matk] = Sum(row.matk),
            [Attr.DefBreak] = Sum(row.defbreak), [Attr.MdefBreak] = Sum(row.mdefbreak),
            [Attr.DefRate] = Sum(row.defrate), [Attr.MdefRate] = Sum(row.mdefrate), [Attr.VigourRec] = Sum(row.vigourrec),
            [Attr.DodgeRate] = Sum(row.dodgerate), [Attr.BlockRate] = Sum(row.blockrate), [Attr.FirmRate] = Sum(row.firmrate),
            [Attr.HitRate] = Sum(row.hitrate), [Attr.RoutRate] = Sum(row.routrate), [Attr.CritRate] = Sum(row.critrate),
            [Attr.CritInc] = Sum(row.critinc), [Attr.HpRec] = Sum(row.hprec), [Attr.HealRate] = Sum(row.healrate),
            [Attr.HpSuck] = Sum(row.hpsuck), [Attr.AspRate] = Sum(row.asprate),
        };
    }

    public static float CalculateProperty(float baseNum, int rank) => (rank - 1f) * MathF.Pow(baseNum, 1.1f);

    /// <summary>What an officer's post gives to its holder.</summary>
    public static AttrMap Post(Officer? row) => new((row?.attrerty ?? []).Select(term => KeyValuePair.Create((Attr)term.attr, term.num)));

    /// <summary>Bonuses that count several times, as those of levelled gear do.</summary>
    public static Pro[] Times(IEnumerable<Pro> terms, int times) =>
        [.. terms.Select(term => new Pro { attr = term.attr, num = term.num * times, per = term.per * times })];

    /// <summary>All that a piece of gear gives: what grows with its strength, what is fixed, its refined lines and its gems.</summary>
    public static IEnumerable<Pro> Gear(JsonMgr tables, int equipId, int strengthenLv, IEnumerable<Pro> wishes, IEnumerable<uint> gems) =>
    [
        .. Bond(tables, equipId, strengthenLv),
        .. tables.GetEquipByID(equipId)?.Innate ?? [],
        .. wishes,
        .. gems.SelectMany(gem => tables.GetDiamondByID((int)gem)?.attribute ?? []),
    ];

    /// <summary>What a bond between heroes gives: only what grows.</summary>
    public static Pro[] Bond(JsonMgr tables, int equipId, int strengthenLv) =>
        Times(tables.GetEquipByID(equipId)?.Attribute ?? [], Math.Max(0, strengthenLv) + 1);

    /// <summary>What the open places of the formation give to every hero.</summary>
    public static IEnumerable<Pro> Formation(JsonMgr tables, int openPlaces) =>
        tables.GetStubDatas().Take(openPlaces).SelectMany(place => place.attrerty);

    /// <summary>What the legion's donations give, by the attribute that each donation raises: amounts or fractions.</summary>
    public static IEnumerable<Pro> Legion(JsonMgr tables, IEnumerable<KeyValuePair<int, float>> donations) =>
        donations.Select(gift => tables.GetDonateByAttr(gift.Key)?.type == FlatDonation
            ? new Pro { attr = gift.Key, num = gift.Value }
            : new Pro { attr = gift.Key, per = gift.Value });

    /// <summary>One number for how well a hero fights. Players compare it, and modes choose opponents by it.</summary>
    public static int FightPower(AttrMap attributes, int skillLevels)
    {
        double Sum(params ReadOnlySpan<Attr> attrs)
        {
            double sum = 0;
            foreach (var attr in attrs) sum += attributes.Of(attr);
            return sum;
        }
        double strength = 0.3 * Sum(Attr.MaxHp) + 1.8 * Sum(Attr.Atk, Attr.Matk) + 3 * Sum(Attr.Def, Attr.MDef);
        double rates = Sum(Attr.HitRate, Attr.CritRate, Attr.DodgeRate, Attr.BlockRate, Attr.RoutRate, Attr.FirmRate,
            Attr.DefRate, Attr.MdefRate, Attr.DefBreak, Attr.MdefBreak, Attr.HpSuck);
        return (int)Math.Clamp(strength * (1 + 0.2 * rates + 0.0005 * skillLevels), 0, int.MaxValue);
    }
}
