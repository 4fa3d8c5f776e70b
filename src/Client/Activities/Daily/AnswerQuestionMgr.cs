using JsonData;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

/// <summary>One run of the quiz: its questions, and how they were answered.</summary>
public sealed class AnswerQuestionMgr : Singleton<AnswerQuestionMgr>
{
    public IReadOnlyList<Question> questionsList { get; private set; } = [];

    public int correctNum { get; private set; }
    public int Answered { get; private set; }

    /// <summary>Null when all are answered.</summary>
    public Question? Current => questionsList.ElementAtOrDefault(Answered);

    public void RandomQues()
    {
        Question[] all = [.. JsonMgr.GetSingleton().GetAnswerQuestionArray()];
        Random.Shared.Shuffle(all);
        (questionsList, correctNum, Answered) = ([.. all.Take(QuizRules.Questions)], 0, 0);
    }

    /// <summary>Marks the current question and goes on to the next; true if the letter was right.</summary>
    public bool Answer(string letter)
    {
        bool isRight = Current?.correct == letter;
        if (isRight) correctNum++;
        Answered++;
        return isRight;
    }

    public void Clear() => (questionsList, correctNum, Answered) = ([], 0, 0);
}
