using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Heroes;

/// <summary>Officers' ranks and posts.</summary>
sealed class Officers : Feature
{
    protected internal override void Register(Requests requests)
    {
        requests.On(MsgId.CCMD_UP_HERO_RARE, Promote);
        requests.On(MsgId.CCMD_TAKE_OFFICER, Appoint);
    }

    static void Promote(Call call)
    {
        var (player, hero, tables) = (call.Player, call.Player.Hero(call.SubId), call.World.Tables);
        Refusal.Unless(hero.Rare < tables.Number(HeroRules.RankLimit) && tables.GetHeroRareByID(hero.Rare + 1) != null, "官階已經達到上限。");
        player.Take(ItemID.Medal, tables.GetHeroRareByID(hero.Rare + 1)!.NeedNum);
        hero.Rare++;
        Strength.Refresh(player);
        player.Did(DeedKind.HeroPromoted, hero.Id);
        call.Send(MsgId.SCMD_UP_HERO_RARE, hero);
    }

    /// <summary>A post has one holder: the answer holds both heroes whose post changed.</summary>
    static void Appoint(Call call)
    {
        var (player, hero, post) = (call.Player, call.Player.Hero(call.SubId), call.Param2);
        Refusal.Unless(call.World.Tables.GetHeroRareByID(hero.Rare)?.UnLock.Contains(post) == true, "官階不足，不能就任。");
        var changed = new Msg.HeroOfficerCollect();
        foreach (var holder in player.Heroes().Owned.Where(other => other != hero && other.Officer == post))
        {
            holder.Officer = 0;
            changed.Heros.Add(holder);
        }
        hero.Officer = post;
        changed.Heros.Add(hero);
        Strength.Refresh(player);
        call.Send(MsgId.SCMD_TAKE_OFFICER, changed);
    }
}
