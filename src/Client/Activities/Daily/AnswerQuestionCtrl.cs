using System.Collections;
using Qingshi.Protocol;

namespace Qingshi.Client.Activities;

/// <summary>Ten questions, twice a day. A run that is left half-way is lost.</summary>
[Screen(UIID.AnswerQuestion)]
public sealed class AnswerQuestionCtrl : UICtrlBase<AnswerQuestionView>
{
    const int Rules = 1010, Right = 2056, Wrong = 2057;
    const int RightSound = 100625, WrongSound = 100626, EndSound = 100627;
    const int CountFrom = 3;

    readonly Wait _second = new(1);
    string? _chosen;

    static AnswerQuestionMgr Quiz => AnswerQuestionMgr.Instance;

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
        while (Quiz.Current is { } question)
        {
            mView.UpdataQuestion(question);
            for (_chosen = null; _chosen == null;) yield return null;
            bool isRight = Quiz.Answer(_chosen);
            mView.Mark(_chosen, question.correct);
            CanvasView.Instance.AddNotice(isRight ? Right : Wrong);
            SoundMgr.Instance.PlaySound(isRight ? RightSound : WrongSound);
            yield return _second;
        }
        SoundMgr.Instance.PlaySound(EndSound);
        mView.ShowRest(isTaken: true);
        Client.GetSiongleton().Send(MsgId.CCMD_QUESTION_AWARD, Quiz.correctNum);
    }
}
