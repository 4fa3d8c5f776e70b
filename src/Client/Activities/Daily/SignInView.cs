using JsonData;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

public sealed class SignInView : SignInViewBase
{
    /// <summary>Seconds for which the gift is looked at before its button comes.</summary>
    const double Looking = .8;

    RowPool<SignInEntry>? SignInItem;

    /// <summary>What signing in or making up a day would bring now.</summary>
    public static LoginReward? Next => Gift(Role.Instance.GetSigninTime(1) + 1);

    public static LoginReward? Gift(int place) => JsonMgr.GetSingleton().SignInGift(TimeMgr.GetServerTime().Month, place);

    public override void Redraw()
    {
        Init();
        // A new day may have begun: a gift that is on offer is then another.
        if (GetAward_obj.Active && Next is { } gift) ShowGift(gift);
    }

    public void Init()
    {
        var (me, now, tables) = (Role.Instance, TimeMgr.GetServerTime(), JsonMgr.GetSingleton());
        var gifts = tables.GetRewardByMonth(now.Month);
        int taken = me.GetSigninTime(1), open = Math.Max(0, me.GetSigninTime(0));
        (SignInItem ??= new(SignInViem)).Show(gifts.Take(DateTime.DaysInMonth(now.Year, now.Month)).Index(),
            (entry, day) => entry.SetInfo(day.Item, day.Index + 1, isTaken: day.Index < taken, isNext: day.Index == taken && open > 0));
        (taken_txt.Text, signInNum_txt.Text) = ($"{taken}", $"{Math.Max(0, me.isSignIn ? open : open - 1)}");
        replenish_txt.Text = me.isSignIn ? "補簽" : "簽到";
        var price = new Price((int)ItemID.Gold, me.isSignIn ? Gift(me.ReplSign + 1)?.spend ?? 0 : 0, FromOnePurse: true) { IsAsked = true };
        Replenish_btn.Offer(me.isSignIn && open < 1 ? tables.Text(ErrorConst.沒有需要補簽的日子) : null, price);
        if (gifts is not [var first, ..] || tables.GetHeroByID(first.GeneralAward) is not { } hero) return;
        Name_img.Show(first.SignMonth);
        (Name_txt.Text, Hint_txt.Text) = (hero.name, hero.desc.Split('#', ' ')[0]);
        hero_obj.Get<HeroFigure>()!.Show(hero.ID);
    }

    void ShowGift(LoginReward gift)
    {
        item.SetInfo(gift.ItemId, gift.SignInCount(Role.Instance.Vip));
        gift_txt.Text = $"{ItemData.ConfigOf(gift.ItemId).name} ×{Util.Amount(item.num)}";
    }

    public void SignIn()
    {
        GetAward_obj.Active = true;
        Redraw();
        this.Tweened(.4, share => item.Node.Scale = new(.4f + .6f * share), Ease.Overshoot);
        Ensure_btn.Node.Active = false;
        this.After(Looking, Ensure);
    }

    void Ensure() => Ensure_btn.Node.Active = true;
}

public sealed class SignInEntry : SignInEntryBase
{
    public void SetInfo(LoginReward gift, int place, bool isTaken, bool isNext)
    {
        item.SetInfo(gift.ItemId, gift.ItemNum);
        (item.isShow, item.IsTaken, bg.Active) = (true, isTaken, isNext);
        item.SetSelectActive(isNext);
        day_txt.Text = $"{place}";
        (vip_img.Node.Active, Re.Active) = (gift.vipLevel > 0 && !isNext, isNext);
        re_txt.Text = Role.Instance.isSignIn ? "補簽" : "今日";
        if (gift.vipLevel > 0) vip_img.Show(gift.vipIconID);
    }
}
