using Qingshi.Battle;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Battle;

/// <summary>What somebody who has just lost should do first.</summary>
static class DefeatAdvice
{
    const string Comfort = "勝敗乃兵家常事，整軍再戰",
        Cast = "頭像發亮時點一下，武將才會施放技能；「自動」能替您點",
        Place = "還有武將沒上陣，進「調整陣型」按「一鍵上陣」",
        Raise = "有武將沒跟上主公的等級，先用儲備經驗替他升級",
        Focus = "敵將身邊的謀士最難纏，下次用「集火」先拿下他";

    /// <param name="hasCast">One of his heroes has fired his active skill.</param>
    public static string After(FightLogic fight, bool hasCast)
    {
        if (fight.IsPvp) return Comfort;
        if (!hasCast) return Cast;
        if (fight.Fighters.Count < Math.Min(HeroMgr.Instance.UnLockHero.Count, FormationRules.MostHeroes)) return Place;
        if (fight.Fighters.Exists(hero => hero.Level < Role.Instance.Level)) return Raise;
        return fight is { TakesFocus: true, FocusTarget: null } && fight.AllFighters.Exists(IsStrategist) ? Focus : Comfort;
    }

    static bool IsStrategist(FightUnit unit) => unit is { IsEnemy: true, IsDead: false, Type: HeroType.Adviser, Star: > 1 };
}
