using System.Collections;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

public sealed class ExpPoolView : ExpPoolViewBase
{
    const int Explanation = 2377;

    readonly Wait _holdStep = new(.1);
    HeroData _hero = null!;
    LevelChoice _choice = null!;
    Routine? _hold;

    public override void OnCreate()
    {
        Steps(minus_btn, -1);
        Steps(add_btn, 1);
        cancel_btn.Closes(UIID.ExpPool);
        descrip_txt.Text = JsonMgr.GetSingleton().Text(Explanation);
    }

    public void Open(int heroId)
    {
        _hero = HeroMgr.Instance.GetHeroData(heroId)!;
        _choice = new(_hero, Role.Instance.ExpPool, Role.Instance.Level);
        levelup_btn.Clicked = () => HeroModule.GetSiongleton().OnHeroLevelUp(heroId, _choice.tempLv);
    }

    public override void Redraw()
    {
        var role = Role.Instance;
        head.Show(_hero);
        raised.Show(_hero);
        exp_txt.Text = Whole(role.ExpPool);
        pool_img.Share = (float)role.ExpPool / (JsonMgr.GetSingleton().GetExpByID(role.Level)?.exppool ?? 1);
        _choice = _choice.With(role.ExpPool, role.Level);
        ShowChoice();
    }

    public void Release() => _hold?.Stop();

    void Steps(Button button, int way)
    {
        button.Clicked = () => Step(way);
        var listener = EventListener.Get(button);
        listener.PointerUp = _ => Release();
        listener.PointerDown = _ =>
        {
            Release();
            _hold = Run(OnPress(way));
        };
    }

    IEnumerator OnPress(int way)
    {
        do yield return _holdStep;
        while (Step(way));
    }

    bool Step(int way)
    {
        bool isDone = _choice.Step(way) == null;
        ShowChoice();
        return isDone;
    }

    void ShowChoice()
    {
        (targetLv_txt.Text, expend_txt.Text) = ($"{_choice.tempLv}", Whole(_choice.Cost));
        (minus_btn.Hindrance, add_btn.Hindrance) = (WhyNot(-1), WhyNot(1));
        levelup_btn.Offer(_hero.NeedHero > 0 ? null : Offers.TopLevel, _choice.Rises ? [] : [_choice.Further]);
        levelup_btn.Hindrance ??= _choice.Rises || _choice.WhyNot(1) == ErrorConst.儲備經驗不足 ? null
            : add_btn.Hindrance ?? "請先選擇要升到幾級。";
        raised.SetLv(_choice.tempLv);
    }

    string? WhyNot(int way) => _choice.WhyNot(way) switch
    {
        null => null,
        ErrorConst.儲備經驗不足 => "儲備經驗只夠升到這一級。",
        ErrorConst.武將等級已達到上限 when _choice.tempLv >= HeroMgr.MaxHeroLevel => Offers.TopLevel,
        var why => JsonMgr.GetSingleton().Text(why.Value),
    };

    static string Whole(long amount) => Util.Amount(amount, exactBelow: long.MaxValue);
}
