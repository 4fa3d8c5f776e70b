using System.Numerics;
using Qingshi.Client.Core;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using Qingshi.Protocol;

namespace Qingshi.Client.Tests.Mischief;

// What he does, and how often.
partial class Monkey
{
    static readonly Key[] s_keys = [Key.Escape, Key.Escape, Key.Enter, Key.Enter, Key.Tab, Key.Space, Key.Backspace, Key.Left, Key.Down];

    static readonly string[] s_words =
    [
        "虎豹騎", "常山趙", "7", "0", "-1", "99999999999", " ", "<color=#f00>紅", "<quad name=", "{0}%s", "😀\n", new('長', 300),
    ];

    static readonly TimeSpan[] s_absences = [TimeSpan.FromMinutes(4), TimeSpan.FromMinutes(50), TimeSpan.FromHours(16)];

    (int Share, Action Act)[] Habits => field ??=
    [
        (500, ClickSomething), (140, TapSomething), (20, TapWithBothHands), (70, ClickAnywhere), (20, ClickTwice), (70, Drag),
        (30, TurnWheel), (10, Hold), (50, Write), (40, PressKey),
        (35, Watch), (6, BeAbsent), (4, Resize), (3, LoseLine), (2, LogOut), (3, Rise), (15, LeaveAndReturn),
    ];

    void Act()
    {
        int lot = random.Next(Habits.Sum(habit => habit.Share));
        Habits.First(habit => (lot -= habit.Share) < 0).Act();
    }

    T Any<T>(T[] things) => things[random.Next(things.Length)];

    Vector2 AnyPixel() => new(random.Next(Display.Pixels.Width), random.Next(Display.Pixels.Height));

    void WithSomething(Action<Node> use)
    {
        if (Reachable(_ => true) is { } target) use(target);
        else ClickAnywhere();
    }

    void ClickSomething() => WithSomething(Click);

    void Click(Node target)
    {
        Touch(target);
        Do($"clicks {target.Path} {target.GetBelow<Label>()?.Text}", () => game.Driver.Click(target));
    }

    void TapSomething() => WithSomething(target =>
    {
        Touch(target);
        Do($"taps {target.Path} {target.GetBelow<Label>()?.Text}", () => game.Driver.Tap(ScreenDriver.MiddleOf(target)));
    });

    void TapWithBothHands() => WithSomething(one =>
    {
        var (left, path) = (ScreenDriver.MiddleOf(one), one.Path);
        WithSomething(other => Do($"taps {path} and {other.Path} at once", () =>
        {
            var right = ScreenDriver.MiddleOf(other);
            Input.Post(new PointerPressed(left.X, left.Y, Touch: 1));
            Input.Post(new PointerPressed(right.X, right.Y, Touch: 2));
            game.Wait(.05);
            Input.Post(new PointerReleased(left.X, left.Y, Touch: 1));
            Input.Post(new PointerReleased(right.X, right.Y, Touch: 2));
        }));
    });

    void ClickAnywhere()
    {
        var pixel = AnyPixel();
        Do($"clicks at {pixel}", () => game.Driver.Click(pixel));
    }

    /// <summary>The second click comes before the answer to the first.</summary>
    void ClickTwice() => WithSomething(target => Do($"clicks twice on {target.Path}", () =>
    {
        var pixel = ScreenDriver.MiddleOf(target);
        game.Driver.Click(pixel);
        game.Driver.Click(pixel);
    }));

    void Drag() => WithSomething(target =>
    {
        var way = Display.ToUnits(AnyPixel()) - Display.ToUnits(ScreenDriver.MiddleOf(target));
        Do($"drags {target.Path} by {way}", () => game.Driver.Drag(target, way));
    });

    void TurnWheel() =>
        WithSomething(target => Do($"turns the wheel over {target.Path}", () => game.Driver.Wheel(target, random.Next(-9, 4))));

    void Hold() => WithSomething(target => Do($"holds {target.Path}", () => game.Driver.Hold(target, .8)));

    void Write()
    {
        if (Reachable(node => node.Get<InputField>() != null) is not { } field)
        {
            ClickSomething();
            return;
        }
        string words = Any(s_words);
        Do($"writes {words[..Math.Min(words.Length, 16)]} into {field.Path}", () =>
        {
            game.Driver.Click(field);
            game.Driver.Press(Key.A, KeyModifiers.Control);
            game.Driver.Type(words);
        });
    }

    void PressKey()
    {
        var key = Any(s_keys);
        Do($"presses {key}", () => game.Driver.Press(key));
    }

    void Watch() => Do("watches", () => game.Wait(Open.Any(screen => screen is UIID.Match or UIID.War) ? 20 : 2));

    void BeAbsent()
    {
        var time = Any(s_absences);
        Do($"is away for {time}", () => game.Pass(time));
    }

    /// <summary>The popup of a new level comes over whatever is open.</summary>
    void Rise() => Do("gains experience", () => game.OnServer(player => player.Give(ItemID.Exp, 30_000)));

    void Resize() => Do("pulls at the window", () => Input.Post(new WindowResized(random.Next(1024, 2560), random.Next(640, 1440))));

    /// <summary>He clicks on while the server is away.</summary>
    void LoseLine() => Do("loses the line", () =>
    {
        game.StopServer();
        if (Reachable(_ => true) is { } target) game.Driver.Click(target);
        game.Read("重新連線");
        game.StartServer();
        game.Until(() =>
        {
            if (CanvasView.Instance.IsOpenConnect) game.Click("重新連線"); // a try of his own may still have been under way
            return !CanvasView.Instance.IsOpenConnect && Client.GetSiongleton().IsLogin;
        });
    });

    void LogOut() => Do("logs out", () => game.SwitchTo(PlayWorld.Name));
}
