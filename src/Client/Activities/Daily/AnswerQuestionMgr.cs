using System.Globalization;
using JsonData;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

/// <summary>One run of the quiz: its questions, and how they were answered.</summary>
public sealed class AnswerQuestionMgr : Singleton<AnswerQuestionMgr>
{
    /// <summary>Their answers were shown: they come again only when there are no others.</summary>
    readonly HashSet<int> _answered = [];

    uint _handedIn;

    /// <summary>The server hasn't yet said what it makes of the answers.</summary>
    public bool AreUnderWay => NumberedRequests.GetSiongleton().IsUnderWay(_handedIn);

    public IReadOnlyList<Question> questionsList { get; private set; } = [];

    public int correctNum { get; private set; }
    /// <summary>How many are answered.</summary>
    public int questionNum { get; private set; }

    /// <summary>When the first question was asked, in seconds of the server.</summary>
    public long Begun { get; set; }

    /// <summary>Null when all are answered.</summary>
    public Question? Current => questionsList.ElementAtOrDefault(questionNum);

    public void RandomQues()
    {
        int[] all = [.. JsonMgr.GetSingleton().GetAnswerQuestionArray().Select(question => question.ID)];
        Random.Shared.Shuffle(all);
        ServerData(all.OrderBy(_answered.Contains).Take(QuizRules.Questions));
    }

    /// <summary>Begins a run of these questions, in this order; one that the table lacks is left out.</summary>
    public void ServerData(IEnumerable<int> ids)
    {
        var rows = JsonMgr.GetSingleton().GetAnswerQuestionArray();
        (questionsList, correctNum, questionNum) = ([.. ids.Join(rows, id => id, row => row.ID, (_, row) => row)], 0, 0);
        ZEventSystem.Dispatch(EventConst.UPDATAQUESTION);
    }

    /// <summary>Four numbers lose their fractions, with which a spreadsheet may have written them.</summary>
    public static string[] OptionsOf(Question question)
    {
        string[] texts = [question.option1, question.option2, question.option3, question.option4];
        string?[] whole = Array.ConvertAll(texts, text =>
            decimal.TryParse(text, CultureInfo.InvariantCulture, out decimal number) ? $"{decimal.Truncate(number):0}" : null);
        return whole.Contains(null) ? texts : [.. whole.OfType<string>()];
    }

    /// <summary>Marks the current question and goes on to the next; true if the letter was right.</summary>
    public bool Answer(string letter)
    {
        bool isRight = Current?.correct == letter;
        if (Current != null) _answered.Add(Current.ID);
        if (isRight) correctNum++;
        questionNum++;
        return isRight;
    }

    public void HandIn() => _handedIn = NumberedRequests.GetSiongleton()
        .Ask(MsgId.CCMD_QUESTION_AWARD, subId: correctNum, param1: (uint)Begun, param2: questionsList.Count - questionNum);

    /// <summary>Nothing is paid for a run that its sitting didn't outlast.</summary>
    public void Drop() => (questionsList, correctNum, questionNum, Begun) = ([], 0, 0, 0);

    public void Clear()
    {
        Drop();
        _answered.Clear();
    }
}
