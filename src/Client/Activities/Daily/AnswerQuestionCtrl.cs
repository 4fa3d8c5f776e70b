/*
 * Runs the quiz screen as a coroutine. StartQuestions draws the questions and hands the view
 * Examine, which counts 3, 2, 1 and then shows one question after another. SelectOption and
 * Examine meet in _chosen: the click sets it and the loop looks at it once a frame. Running out of
 * questions or of time leads to the same closing steps.
 */
using System.Collections;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

/// <summary>Ten questions, twice a day. A run that is left half-way is lost; one that its hour ends is paid as far as it came.</summary>
[Screen(UIID.AnswerQuestion)]
public sealed class AnswerQuestionCtrl : UICtrlBase<AnswerQuestionView>
{
    const int Rules = 1010, Right = 2056, Wrong = 2057;
    const int RightSound = 100625, WrongSound = 100626, EndSound = 100627;
    const int CountFrom = 3;

    readonly Wait _second = new(1);
    /// <summary>
    /// Null while a question waits for its answer; it stays set during the pause after one, so
    /// further clicks are ignored.
    /// </summary>
    string? _chosen;

    static AnswerQuestionMgr Quiz => AnswerQuestionMgr.Instance;

    /// <summary>The sitting goes on.</summary>
    static bool Lasts => Role.Instance.Question == QuizRules.Open;

    public override void OnInit()
    {
        mView.introduce_btn.Clicked = () => ArenaRuleCtrl.Open(Rules);
        mView.startanswer_btn.Clicked = StartQuestions;
        mView.Chosen = SelectOption;
    }

    public override void OnClose() => mView.EndRun();

    /// <summary>Only the first click on a question counts.</summary>
    void SelectOption(string letter) => _chosen ??= letter;

    void StartQuestions()
    {
        Quiz.RandomQues();
        mView.Examination = mView.Run(Examine());
    }

    IEnumerator Examine()
    {
        for (int left = CountFrom; left > 0; left--)
        {
            mView.DisplayCount(left);
            yield return _second;
        }
        Quiz.Begun = TimeMgr.GetUtcServerTime();
        while (Quiz.Current is { } question && Lasts)
        {
            mView.UpdataQuestion(question);
            // The reset opens the question for a click and drops one made during the countdown.
            for (_chosen = null; _chosen == null && Lasts;) yield return null;
            // Still null means that time ended the wait, so this question is not answered.
            if (_chosen == null) break;
            bool isRight = Quiz.Answer(_chosen);
            mView.Mark(_chosen, question.correct);
            CanvasView.Instance.AddNotice(isRight ? Right : Wrong);
            SoundMgr.Instance.PlaySound(isRight ? RightSound : WrongSound);
            yield return _second;
        }
        SoundMgr.Instance.PlaySound(EndSound);
        mView.ShowRest(isTaken: true);
        // Above 0 when time cut the run short: 10 questions with 7 answered leave 3.
        int open = Quiz.questionsList.Count - Quiz.questionNum;
        if (open > 0)
            CanvasView.Instance.AddNotice(Quiz.questionNum == 0 ? "時辰已到，這一場結束了。" : $"時辰已到，答過的 {Quiz.questionNum} 題照樣計分。", 0);
        if (Quiz.questionNum > 0) Quiz.HandIn();
    }
}
