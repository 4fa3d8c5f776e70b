using JsonData;
using Qingshi.Art.Figures;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

public sealed class AnswerQuestionView : AnswerQuestionViewBase
{
    const string Letters = "ABCD";
    const int Examiner = 10204, GoldExplained = 2058, CopperExplained = 2059, SolaceExplained = 2060, NotNow = 2185;

    RowPool<QuizOption> _options = null!;
    long _second;

    /// <summary>The run that the player has begun. It ends by itself, at the latest with its sitting.</summary>
    public Routine? Examination { get; set; }

    /// <summary>Hears the letter of the option that was clicked.</summary>
    public Action<string>? Chosen { get; set; }

    public IEnumerable<QuizOption> Options => _options.Rows;

    static AnswerQuestionMgr Quiz => AnswerQuestionMgr.Instance;

    public override void OnCreate()
    {
        _options = new(option);
        examiner_obj.Get<FigureStand>()!.Show(Cast.Find(Examiner));
        giftbag_btn.Usable = false; // it opens by itself when the run ends
        (exptip_btn.Clicked, coppertip_btn.Clicked, errortip_btn.Clicked) = (CorrectExpTip, CorrectCopperTip, ErrorCopperTip);
        hours_txt.Text = string.Join("　", JsonMgr.GetSingleton().HoursOf(DailyHours.Quiz));
        exptip_txt.Text = $"答對 +{Pay(QuizRules.RightGold)}";
        (coppertip_txt.Text, errortip_txt.Text) = ($"答對 +{Pay(QuizRules.RightCopper)}", $"答錯 +{Pay(QuizRules.WrongCopper)}");
    }

    static string Pay(int number) => $"{JsonMgr.GetSingleton().Number(number)}";

    static void CorrectExpTip() => CanvasView.Instance.AddNotice(GoldExplained, Pay(QuizRules.RightGold));

    static void CorrectCopperTip() => CanvasView.Instance.AddNotice(CopperExplained, Pay(QuizRules.RightCopper));

    static void ErrorCopperTip() => CanvasView.Instance.AddNotice(SolaceExplained, Pay(QuizRules.WrongCopper));

    public override void Redraw()
    {
        if (Examination is { } run && (!run.IsDone || Quiz.AreUnderWay)) return;
        EndRun();
        bool isTaken = Role.Instance is { Question: QuizRules.Taken, QuestionsTm: > 0 };
        if (!isTaken) Quiz.Drop();
        ShowRest(isTaken);
        startanswer_btn.Hindrance = Role.Instance.Question == QuizRules.Open ? null
            : JsonMgr.GetSingleton().Text(NotNow, JsonMgr.GetSingleton().NextOf(DailyHours.Quiz, TimeMgr.GetServerTime()));
    }

    public void EndRun()
    {
        Examination?.Stop();
        Examination = null;
    }

    /// <summary>Before a run, or after it.</summary>
    public void ShowRest(bool isTaken)
    {
        ShowOnly(isTaken ? questionover_obj : ready_obj);
        (giftbag_btn.Node.Active, giftbag_obj.Active) = (!isTaken, isTaken);
        over_txt.Text = Quiz.questionNum > 0 ? $"{Quiz.questionNum}題答對{Quiz.correctNum}題，下一場再來。" : "這一場已經考過，下一場再來。";
        Accuracy();
    }

    public void DisplayCount(int left)
    {
        ShowOnly(countdown_obj);
        countdown_txt.Text = $"{left}";
        this.Tweened(.4, share => countdown_txt.Node.Scale = new(1.6f - .6f * share));
    }

    public void UpdataQuestion(Question question)
    {
        ShowOnly(question_obj);
        (number_txt.Text, question_txt.Text) = ($"第 {Quiz.questionNum + 1} / {Quiz.questionsList.Count} 題", question.problem);
        var answers = Letters.Zip(AnswerQuestionMgr.OptionsOf(question));
        _options.Show(answers, (button, answer) => button.SetInfo($"{answer.First}", answer.Second, Chosen));
    }

    public void Mark(string chosen, string right)
    {
        foreach (var button in Options)
            (button.correct_obj.Active, button.error_obj.Active) = (button.Letter == right, button.Letter == chosen && chosen != right);
        Accuracy();
    }

    void Accuracy()
    {
        var (gold, copper) = JsonMgr.GetSingleton().QuizPay(Quiz.correctNum, Quiz.questionNum - Quiz.correctNum);
        // Who handed in before he started the game anew has no counts here.
        bool isKnown = Quiz.questionNum > 0 || !giftbag_obj.Active;
        (correct_txt.Text, answered_txt.Text) = isKnown ? ($"{Quiz.correctNum}", $"/ {Quiz.questionNum}") : ("—", "");
        (gold_txt.Text, copper_txt.Text) = isKnown ? (Util.Amount(gold), Util.Amount(copper)) : ("—", "—");
    }

    void ShowOnly(Node shown)
    {
        foreach (var part in (Node[])[ready_obj, countdown_obj, question_obj, questionover_obj]) part.Active = part == shown;
        podium_obj.Active = shown == ready_obj || shown == questionover_obj;
    }

    protected override void Frame()
    {
        if (_second == TimeMgr.GetUtcServerTime()) return;
        _second = TimeMgr.GetUtcServerTime();
        var now = TimeMgr.Utc2DateTime(_second);
        remainingtime_txt.Text = $"{(JsonMgr.GetSingleton().SittingEnds(now) ?? now) - now:hh\\:mm\\:ss}";
    }
}

public sealed class QuizOption : QuizOptionBase
{
    public string Letter => letter_txt.Text;

    public void SetInfo(string letter, string answer, Action<string>? chosen)
    {
        (Node.Name, letter_txt.Text, answer_txt.Text) = ($"{letter}_btn", letter, answer);
        correct_obj.Active = error_obj.Active = false;
        Node.Get<Button>()!.Clicked = () => chosen?.Invoke(letter);
    }
}
