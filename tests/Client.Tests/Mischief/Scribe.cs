using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;

namespace Qingshi.Client.Tests.Mischief;

/// <summary>How his word stands when he goes on.</summary>
enum Word
{
    Finished,
    /// <summary>Still underlined. The system forgets it as soon as it hears that he has gone on.</summary>
    Forgotten,
    /// <summary>Still underlined. The system enters it by itself, wherever the keyboard is by then.</summary>
    Late,
}

/// <summary>Writes into one field with an input method, and goes on in some way. Then he writes another word.</summary>
/// <param name="page">The name of a sample.</param>
/// <param name="place">The path of the field.</param>
sealed class Scribe(ScreenDriver driver, string page, string place)
{
    /// <summary>No name that the game proposes has these.</summary>
    const string Written = "墨硯", Next = "筆", Beside = "2";
    const int Frames = 10, LongestName = 8;

    bool _isAway;

    public string Name => $"{page}, {place[(place.LastIndexOf('/') + 1)..]}";

    public InputField Field => Reached<InputField>().First(line => line.Node.Path == place);

    /// <summary>His line is gone, and he isn't in the field to write the next.</summary>
    public bool IsPutOut => Reached<InputField>().Any(line => line.Node.Path == place && line is { Text: "", HasFocus: false });

    public string[] OtherFields => [.. Reached<InputField>().Select(line => line.Node.Path).Where(path => path != place)];

    /// <summary>One of each kind: the rows of a list have the same.</summary>
    public static (string Path, string Name, bool Spends)[] Buttons =>
    [
        .. from button in Reached<Control>().Where(control => control is Button or Toggle).DistinctBy(control => control.Node.Path)
           let words = button.Node.GetBelow<Label>()?.Text ?? ""
           select (button.Node.Path, words.Length is 0 or > LongestName ? button.Node.Name : words, button.Spends),
    ];

    /// <summary>What waits for the server.</summary>
    public static string[] Sent =>
        [.. Client.GetSiongleton().Waiting.Select(request => $"{request.MsgID} {Convert.ToHexString(request.Data)}")];

    public static string[] FieldsOf(string page)
    {
        Open(page);
        return [.. Reached<InputField>().Select(line => line.Node.Path)];
    }

    public void Open() => Open(page);

    /// <summary>Fills the page anew: he marks what stands in his field, and writes over it.</summary>
    public void Write(Word word = Word.Finished)
    {
        Open();
        foreach (var line in Reached<InputField>()) line.Text = Beside;
        Click(place);
        driver.Press(Key.A, KeyModifiers.Control);
        if (word == Word.Finished) driver.Type(Written);
        else Compose(Written);
    }

    /// <summary>What he has sent, and what stands in each open field after he has written the next word.</summary>
    public (string[] Sent, string[] Kept) Outcome(Word word, Action? goOn = null)
    {
        Write(word);
        (_isAway, var line) = (false, Focus.Current);
        goOn?.Invoke();
        bool isStillThere = Focus.Current == line && !_isAway; // then the system hears of nothing, and he finishes his word
        if (word != Word.Finished) Compose("");
        if (word == Word.Late || word == Word.Forgotten && isStillThere) driver.Type(Written);
        driver.Type(Next);
        Pass();
        var open = NodeTree.Lasting.GetAll<InputField>().Where(field => field.Running && field.Node.Layer != Layers.HideUI);
        return (Sent, [.. open.Select(field => $"{field.Node.Path} {Own(field.Text)}")]);
    }

    public void Click(string path)
    {
        driver.Click(Reached<Control>().First(control => control.Node.Path == path).Node);
        Pass();
    }

    public void ClickAtBeginning()
    {
        var (middle, half) = (ScreenDriver.MiddleOf(Field.Node), Field.Node.Box.Width / 2);
        driver.Click(middle with { X = middle.X - (half - 8) * Display.Scale });
    }

    public void LookElsewhere()
    {
        _isAway = true;
        Input.Post(new FocusLost());
        driver.Frames();
    }

    /// <summary>The page closes under him, and he opens it again.</summary>
    public void Reopen()
    {
        foreach (var screen in Sample.ShownBy(page))
        {
            UIFace.GetSingleton().Close(screen);
            driver.Frames();
            UIFace.GetSingleton().Open(screen);
        }
        Pass();
    }

    static IEnumerable<T> Reached<T>() where T : Control =>
        NodeTree.Lasting.GetAll<T>().Where(control => control is { Running: true, Usable: true } && HitTester.Reaches(control.Node));

    static string Own(string text) => string.Concat(text.Where((Written + Next + Beside).Contains));

    static void Open(string page)
    {
        Client.GetSiongleton().SetLoginData("", "", ""); // forgets what waits
        Sample.Open(page);
        Pass();
    }

    void Compose(string text)
    {
        Input.Post(new TextComposed(text));
        driver.Frames();
    }

    static void Pass()
    {
        for (int i = 0; i < Frames; i++) Display.Frame(1.0 / Frames);
    }
}
