using Qingshi.Battle;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Playing.Month;

/// <summary>The tower and the seven stars: upwards until he has lost twice.</summary>
sealed class Trials(Lord lord)
{
    const int Patience = 2, DearestWeakening = 20;

    /// <summary>The highest that he has won.</summary>
    public int Tier { get; private set; }

    public void Climb() => lord.Visit(GameFunction.Tower, () =>
    {
        if (!lord.FirstToday("tower")) return;
        for (int defeats = 0; defeats < Patience && lord.Tables.GetTowerValue(Tier + 1) is { } tier;)
        {
            int check = (int)lord.Ask(MsgId.CCMD_TOWER_CHALLENGE).Head(MsgId.SCMD_TOWER_ECTYPE).param2;
            bool won = lord.Fight("tower", tier.id, EFightType.Tower, tier.monsters).Win;
            lord.Diary.Tried($"tier {tier.id}", won);
            lord.Do(MsgId.CCMD_TOWER_CHALLENGE_END, new TierList { Level = tier.id }, won ? 1 : 0, param2: check);
            if (won) Tier++;
            else defeats++;
        }
        if (Tier > 0) lord.Do(MsgId.CCMD_TOWER_SWEEP);
    });

    public void FaceShadows() => lord.Visit(GameFunction.SevenStar, () =>
    {
        if (lord.Knows.LineUps.SevenStar.Count < FormationRules.MostHeroes || !lord.FirstToday("stars")) return;
        if (lord.Role is { SevenStar: > 0, SevenStarReset: > 0 }) lord.Do(MsgId.CCMD_SVEVENSTAR_RESET);
        for (int defeats = 0; defeats < Patience && lord.Role.SevenStar is var star and < SevenStarRules.Stars;)
        {
            lord.Ask(MsgId.CCMD_SVEVENSTAR_CHALLENGE, subId: star, param1: SevenStarRules.Begin);
            float difficulty = lord.Tables.Difficulty(star, lord.Role.SevenStarWeaken);
            var shadows = lord.Own().ConvertAll(hero => UnitStart.Shadow(hero, difficulty));
            bool won = lord.Fight($"star {star + 1}", EFightType.Challenge, lord.Own(), [shadows], star + 1).Win;
            lord.Do(MsgId.CCMD_SVEVENSTAR_CHALLENGE, subId: star, param2: won ? 1 : 0);
            if (won) lord.Do(MsgId.CCMD_SVEVENSTAR_BOX, subId: star);
            else if (!Weaken()) defeats++;
        }
    });

    bool Weaken()
    {
        int price = SevenStarRules.WeakeningPrice(lord.Role.SevenStarWeaken);
        if (price > DearestWeakening || lord.Gold < price) return false;
        lord.Do(MsgId.CCMD_SVEVENSTAR_WEAKEN);
        return true;
    }
}
