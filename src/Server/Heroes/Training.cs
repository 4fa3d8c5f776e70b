using JsonData;
using Qingshi.Protocol;
using Qingshi.Server.Core;

namespace Qingshi.Server.Heroes;

/// <summary>Levels, stars and skills.</summary>
sealed class Training : Feature
{
    const int StarItem = 71012, StarPrice = 1014, StarLimit = 1019;
    const int TooLow = 2107, AtLimit = 2108, LacksExp = 2109, SkillAtLimit = 2115, LacksPieces = 2112, LacksStarItem = 2344;

    protected internal override void Register(Requests requests)
    {
        requests.On(MsgId.CCMD_HERO_LEVELINGUP, RaiseLevel);
        requests.On(MsgId.CCMD_HERO_STARUP, RaiseStar);
        requests.On(MsgId.CCMD_NEXTSTARFIGHTING, TellNextStar);
        requests.On(MsgId.CCMD_UP_SKILL, RaiseSkill);
    }

    /// <summary>Up to the wanted level, at most the player's own, from his store of experience. What the hero has counts.</summary>
    static void RaiseLevel(Call call)
    {
        var (player, hero, level) = (call.Player, call.Player.Hero(call.SubId), call.Param2);
        Refusal.Unless(level > hero.Level, TooLow);
        Refusal.Unless(level <= player.Role.Level, AtLimit);
        long price = -hero.Exp;
        for (int i = hero.Level; i < level; i++) price += (call.World.Tables.GetExpByID(i) ?? throw new Refusal(AtLimit)).NeedHero;
        player.Take(ItemID.ExpPool, Math.Max(0, price));
        (hero.Level, hero.Exp) = (level, 0);
        Barracks.OpenGrooves(player, hero);
        Strength.Refresh(player);
        call.Send(MsgId.SCMD_HERO_LEVELINGUP, hero);
    }

    static void RaiseStar(Call call)
    {
        var (player, hero, tables) = (call.Player, call.Player.Hero(call.SubId), call.World.Tables);
        Refusal.Unless(hero.Star < tables.Number(StarLimit), "星級已經達到上限。");
        var row = tables.GetHeroStarByID(hero.Id)!;
        int pieces = row.matnum[Math.Min(hero.Star, row.matnum.Length - 1)], items = row.soulnum[hero.Star];
        Refusal.Unless(hero.Piece >= pieces, LacksPieces);
        Refusal.Unless(player.Count(StarItem) >= items, LacksStarItem);
        player.Take(ItemID.Cash, (long)tables.Number(StarPrice + hero.Star));
        player.Take(StarItem, items);
        hero.Piece -= pieces;
        hero.Star++;
        Bonds.Raise(player, hero.Id);
        Strength.Refresh(player);
        call.Send(MsgId.SCMD_HERO_STARUP, hero);
    }

    static void TellNextStar(Call call)
    {
        var hero = call.Player.Hero(call.SubId);
        call.Send(MsgId.SCMD_NEXTSTARFIGHTING, param1: (uint)new Strength(call.Player).Power(hero, hero.Star + 1));
    }

    /// <summary>As many of the wanted levels as the hero's own level and the purse allow.</summary>
    static void RaiseSkill(Call call)
    {
        var (player, hero, tables) = (call.Player, call.Player.Hero(call.SubId), call.World.Tables);
        var skill = hero.SkillInfo.FirstOrDefault(skill => skill.SkillID == call.Param2) ?? throw new Refusal("這位武將沒有這個技能。");
        int level = skill.Lv, wanted = (int)Math.Min(hero.Level, skill.Lv + Math.Max(1L, call.Param1));
        Refusal.Unless(level < wanted && tables.GetSkillUpByID(level) != null, SkillAtLimit);
        long exp = 0, copper = 0;
        while (level < wanted && tables.GetSkillUpByID(level) is { } row && CanPay(row))
        {
            exp += row.Exp;
            copper += row.Money;
            level++;
        }
        // Not even one: the price of that one says what is missing.
        if (level == skill.Lv && tables.GetSkillUpByID(level) is { } first) (exp, copper) = (first.Exp, first.Money);
        Refusal.Unless(player.Count(ItemID.ExpPool) >= exp, LacksExp);
        player.Take(ItemID.Cash, copper);
        player.Take(ItemID.ExpPool, exp);
        skill.Lv = level;
        Strength.Refresh(player);
        call.Send(MsgId.SCMD_UP_SKILL, skill, hero.Id);

        bool CanPay(SkillUp row) => player.Count(ItemID.ExpPool) >= exp + row.Exp && player.Count(ItemID.Cash) >= copper + row.Money;
    }
}
