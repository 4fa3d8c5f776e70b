using JsonData;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

public sealed class ProbabilityView : ProbabilityViewBase
{
    const int All = -1;

    static readonly string[] s_realms = ["全部", "魏國", "蜀國", "吳國", "群雄"];

    RowPool<HeroHaveInfo> _cards = null!;

    /// <summary>The kingdom that is shown, counted from 0.</summary>
    int State = All;

    public IEnumerable<HeroHaveInfo> heros => _cards.Rows;

    public override void OnCreate()
    {
        _cards = new(hero);
        foreach (var (kingdom, toggle) in new[] { quan_tog, wei_tog, shu_tog, wu_tog, qun_tog }.Index())
        {
            toggle.Node.Get<Surface>()!.Traits = new() { Kingdom = (Kingdom)kingdom };
            toggle.WhenChosen(() => HeadState(All + kingdom));
        }
        Quality_tog.Changed = Occupation_tog.Changed = _ => HeadState(State);
        Quit_btn.Closes(UIID.RecruitingProbability);
    }

    public void ShowHero()
    {
        Quality_tog.SetSilently(true);
        quan_tog.SetSilently(true);
        HeadState(All);
    }

    public void HeadState(int state)
    {
        State = state;
        Redraw();
        allhero_sr.Share = new(0, 1);
    }

    public override void Redraw()
    {
        var rows = JsonMgr.GetSingleton().GetHeroArray(false).Where(row => State == All || row.camp == State).ToArray();
        var sorted = Occupation_tog.On ? HeadOccupation(rows) : HeadSort(rows);
        Title_txt.Text = $"{s_realms[State - All]}英雄收集進度";
        UpdateHero([.. sorted.Select(row => new IsHeroHead(row, HeroMgr.Instance.GetHeroData(row.ID) is { UnLock: true }))]);
    }

    void UpdateHero(List<IsHeroHead> herolist)
    {
        _cards.Show(herolist, (card, entry) => card.SetHeroHaveInfo(entry));
        int possess = herolist.Count(entry => entry.isLock);
        int all = herolist.Count(entry => HeroMgr.Instance.GetHeroData(entry.heros.ID) is { MayJoin: true });
        (Num_txt.Text, Fill_img.Share) = all > 0 ? ($"{possess}/{all}", (float)possess / all) : ("效力他國", 0);
    }

    static IEnumerable<Hero> HeadSort(Hero[] rows) => rows.OrderByDescending(row => row.niubility).ThenBy(row => row.ID);

    static IEnumerable<Hero> HeadOccupation(Hero[] rows) =>
        rows.OrderBy(row => row.type).ThenByDescending(row => row.niubility).ThenByDescending(row => row.ID);
}

/// <summary>A hero of the collection; <paramref name="isLock"/> says that the player has him.</summary>
public readonly record struct IsHeroHead(Hero heros, bool isLock);

/// <summary>A card of the collection; that of a hero whom the player hasn't got is grey.</summary>
public sealed class HeroHaveInfo : HeroHaveInfoBase
{
    public void SetHeroHaveInfo(IsHeroHead entry)
    {
        var row = entry.heros;
        Node.Name = $"{row.ID}";
        card.Show(row);
        card.bigcard_img.Grey = Image_obj.Active = !entry.isLock;
        Node.Get<Button>()!.Clicked = () => HeroDetail.Open(row.ID, EHEROSHOWTYPE.OnlyShow);
    }
}
