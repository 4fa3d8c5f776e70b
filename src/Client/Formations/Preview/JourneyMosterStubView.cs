using Qingshi.Client.Heroes;
using Qingshi.Client.Players;

namespace Qingshi.Client.Formations;

public sealed class JourneyMosterStubView : JourneyMosterStubViewBase
{
    CorpsHeadView _selfHead => me_trf.Get<CorpsHeadView>()!;
    CorpsHeadView _otherHead => else_trf.Get<CorpsHeadView>()!;
    UIStubView _selfStub => mestub_trf.Get<UIStubView>()!;
    UIStubView _otherStub => elsestub_trf.Get<UIStubView>()!;

    public Matchup Match { get; set; } = null!;

    public override void Redraw()
    {
        var opponent = Match.Look?.Invoke();
        var (match, role, isGone) = (opponent ?? Match, Role.Instance, Match.Look != null && opponent == null);
        var own = getSelfStubData(match.Type);
        int power = role.GetStubFightPower(match.Type);
        bool isMine = match.Type == StubType.MINE, isHeld = isMine && match.Garrison is { Count: > 0 };
        bool isEmpty = isMine && match.EnemyStub is { Count: 0 };

        _selfHead.SetView(role.HeadCaseId, role.HeadId, role.Level, role.RoleName, power, role.CoprsName);
        _selfStub.SetInfo(match.Type, own, isEnemy: false);
        int against = match.EnemyStub == null ? (int)(power * match.PowerRate) : match.Power;
        _otherHead.SetView(match.BorderId, match.HeadId, match.Level, match.Name, against, match.CorpsName);
        _otherStub.SetInfo(match.Type, match.EnemyStub ?? own, isEnemy: true);

        (title_txt.Text, sign_txt.Text) = isEmpty ? ("駐守礦脈", "守") : ("兩軍對陣", "戰");
        else_trf.Active = elsestub_trf.Active = !isEmpty;
        prospect.Node.Active = isEmpty;
        if (isEmpty) prospect.Show(VeinMgr.Instance.MineID);
        (nobody_txt.Node.Active, nobody_txt.Text) = (isEmpty, isHeld ? "這處礦由我軍駐守" : "這處礦無人駐守");
        challenge_btn.Hindrance = isGone ? "名次有了變動，這位主公已不在對手之列。"
            : own.Count == 0 ? "這套陣容還沒有武將，請先點「布陣」。"
            : match.Barrier?.Invoke();
        occupy_btn.Hindrance = challenge_btn.Hindrance;
        hint_txt.Text = challenge_btn.Hindrance ?? "點擊武將，查看裝備與屬性。";
        phantom_obj.Active = match.Type == StubType.SevenStar;
        challenge_btn.Node.Active = !isMine;
        occupy_btn.Node.Active = isMine && !isHeld;
        descend_btn.Node.Active = isHeld;
    }

    /// <summary>The player's heroes as their opponent meets them: each with the power that he has in this line-up.</summary>
    static Dictionary<int, HeroData> getSelfStubData(StubType type)
    {
        var lineUp = new Dictionary<int, HeroData>();
        foreach (var (place, id) in Role.Instance.LineUp(type))
        {
            if (HeroMgr.Instance.GetHeroData(id) is not { } hero) continue;
            lineUp[place] = new(hero.ToMsg()) { FightPower = Role.PowerIn(type, id) };
        }
        return lineUp;
    }
}
