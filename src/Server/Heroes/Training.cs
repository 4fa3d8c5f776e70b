using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Heroes;

/// <summary>Levels, stars and skills.</summary>
sealed class Training : Feature
{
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
        Refusal.Unless(level > hero.Level, ErrorConst.不能低於武將當前等級);
        Refusal.Unless(level <= player.Role.Level, ErrorConst.武將等級已達到上限);
        long price = -hero.Exp;
        for (int i = hero.Level; i < level; i++)
            price += (call.World.Tables.GetExpByID(i) ?? throw new Refusal(ErrorConst.武將等級已達到上限)).NeedHero;
        player.Take(ItemID.ExpPool, Math.Max(0, price));
        SetLevel(player, hero, level);
    }

    public static void SetLevel(Player player, Msg.HeroMsg hero, int level)
    {
        (hero.Level, hero.Exp) = (level, 0);
        Barracks.OpenGrooves(player, hero);
        Strength.Refresh(player);
        player.Did(DeedKind.HeroLevelled, hero.Id);
        player.Send(MsgId.SCMD_HERO_LEVELINGUP, hero);
    }

    static void RaiseStar(Call call)
    {
        var (player, hero, tables) = (call.Player, call.Player.Hero(call.SubId), call.World.Tables);
        Refusal.Unless(hero.Star < tables.Number(HeroRules.StarLimit), HeroRules.NoMoreStars);
        var row = tables.GetHeroStarByID(hero.Id)!;
        int pieces = row.matnum[Math.Min(hero.Star, row.matnum.Length - 1)], items = row.soulnum[hero.Star];
        Refusal.Unless(hero.Piece >= pieces, ErrorConst.武將好感度不足);
        Refusal.Unless(player.Count(HeroRules.StarItem) >= items, ErrorConst.升星用道具不足);
        player.Take(ItemID.Cash, (long)tables.Number(HeroRules.StarPrice(hero.Star)));
        player.Take(HeroRules.StarItem, items);
        hero.Piece -= pieces;
        hero.Star++;
        Bonds.Raise(player, hero.Id);
        Strength.Refresh(player);
        player.Did(DeedKind.HeroStarred, hero.Id);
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
        int wanted = (int)Math.Min(hero.Level, skill.Lv + Math.Max(1L, call.Param1));
        var (level, exp, copper) = tables.RaisedSkill(skill.Lv, wanted, player.Count(ItemID.ExpPool), player.Count(ItemID.Cash));
        Refusal.Unless(level > skill.Lv, ErrorConst.技能等級已達到上限);
        Refusal.Unless(player.Count(ItemID.ExpPool) >= exp, ErrorConst.儲備經驗不足);
        player.Take(ItemID.Cash, copper);
        player.Take(ItemID.ExpPool, exp);
        int raised = level - skill.Lv;
        skill.Lv = level;
        Strength.Refresh(player);
        player.Did(DeedKind.SkillRaised, hero.Id, raised);
        call.Send(MsgId.SCMD_UP_SKILL, skill, hero.Id);
    }
}
