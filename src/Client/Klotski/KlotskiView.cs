using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Klotski;

public sealed class KlotskiView : KlotskiViewBase
{
    const int Rules = 1009, ResetQuestion = 36, AnotherInPlay = 2217;

    static KlotskiMgr Puzzle => KlotskiMgr.Instance;
    KlotskiCard[] Cards => [easy, difficult, limit];

    public static string NameOf(DifficultyType difficulty) => difficulty switch
    {
        DifficultyType.Easy => "普通",
        DifficultyType.Difficulty => "困難",
        _ => "極難",
    };

    public override void OnCreate()
    {
        foreach (var (i, reset) in new[] { putong_btn, kunnan_btn, jinan_btn }.Index())
        {
            var difficulty = DifficultyType.Easy + i;
            Cards[i].Init(difficulty, () => KlotskiReset(difficulty, false));
            reset.Clicked = () => ThisTips(difficulty);
        }
        reset_btn.Clicked = () => Reset(true);
        close_btn.Clicked = () => Reset(false);
        ins_btn.Clicked = () => ArenaRuleCtrl.Open(Rules);
        enter_btn.Clicked = LoadScene;
    }

    public override void Redraw() => KlotskiReset(Puzzle._type, true);

    /// <param name="ison">The puzzle is so; otherwise the player has clicked that card.</param>
    public void KlotskiReset(DifficultyType type, bool ison)
    {
        Time_txt.Text = $"{KlotskiModule.ResetsLeft}/{KlotskiModule.Resets}";
        enter_btn.Hindrance = Puzzle.isKlotskiPass ? JsonMgr.GetSingleton().Text(ErrorConst.這一局已經解開) : null;
        reset_btn.Hindrance = KlotskiModule.ResetsLeft == 0 ? KlotskiRules.NoResetsLeft
            : Puzzle.IsBegun ? null : KlotskiRules.NothingToReset;
        (begin_dot.Node.Active, reset_dot.Node.Active) = (!Puzzle.isKlotskiPass, Puzzle.isKlotskiPass);
        if (ison || !Puzzle.IsBegun)
        {
            Puzzle._type = type;
            foreach (var card in Cards) card.Show(Puzzle);
            GenerateAward();
        }
        else if (type != Puzzle._type) CanvasView.Instance.AddNotice(AnotherInPlay);
        else if (Puzzle.isKlotskiPass) isOpenKlotsk();
    }

    void GenerateAward() => awardlist.Show(Puzzle.AwardItems.Select(item => new ItemData(item.ItemID, item.ItemNum)));

    static void isOpenKlotsk() => CanvasView.Instance.AddNotice(ErrorConst.這一局已經解開);

    public void Reset(bool isopen) => klotskiTip_obj.Active = isopen;

    void ThisTips(DifficultyType difficulty) => TipCtrl.Ask(ResetQuestion, () =>
    {
        KlotskiModule.GetSiongleton().ResetTo(difficulty);
        Reset(false);
    }, null, NameOf(difficulty));

    static void LoadScene() => SceneMgr.Instance.LoadScene(Scene.Klotski);
}

/// <summary>One difficulty, with a small board of its kind.</summary>
public sealed class KlotskiCard : KlotskiCardBase
{
    const float Cell = 62;

    DifficultyType _difficulty;

    public void Init(DifficultyType difficulty, Action clicked)
    {
        (_difficulty, name_txt.Text, Node.Get<Button>()!.Clicked) = (difficulty, KlotskiView.NameOf(difficulty), clicked);
        var example = new KlotskiLayout(JsonMgr.GetSingleton(), Role.Instance, new((int)difficulty)).Example(difficulty);
        new RowPool<KlotskiItemView>(piece).Show(example, (widget, chess) => widget.SetHero(chess, Cell));
    }

    public void Show(KlotskiMgr puzzle)
    {
        bool chosen = puzzle._type == _difficulty;
        chosen_obj.Active = chosen;
        playing_obj.Active = chosen && puzzle.IsBegun && !puzzle.isKlotskiPass;
        through_obj.Active = chosen && puzzle.isKlotskiPass;
    }
}
