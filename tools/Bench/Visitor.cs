using Qingshi.Engine;
using Qingshi.Engine.Nodes;
using Qingshi.Playing;

namespace Qingshi.Bench;

/// <summary>
/// Sits at the window of the real game, plays, and reports on the standard output. He has a thread of his own, which takes turns
/// with the game's: in each frame one waits for the other. The window closes when he is done.
/// </summary>
abstract class Visitor : ScreenPlayer
{
    /// <summary>The variable of the environment that names his class.</summary>
    public const string Setting = "QINGSHI_VISITOR";

    readonly SemaphoreSlim _his = new(0), _games = new(0);
    Action? _wish;

    public override double Played => Clock.RealNow;

    public void SitDown()
    {
        new Node(GetType().Name, NodeTree.Lasting).Add(new Turns(this));
        new Thread(Visit) { IsBackground = true }.Start();
    }

    protected abstract void Play();

    protected override void Step()
    {
        _games.Release();
        _his.Wait();
    }

    /// <summary>
    /// Has the game do something in its own turn: whatever makes or frees pictures needs the thread that draws them. The game logs
    /// what goes wrong there.
    /// </summary>
    protected void Ask(Action wish)
    {
        _wish = wish;
        Step();
    }

    /// <summary>A visit that breaks off ends the program as a failure.</summary>
    void Visit()
    {
        _his.Wait();
        try { Play(); }
        catch (Exception failure)
        {
            Console.Error.WriteLine(failure);
            Environment.Exit(1);
        }
        GameWindow.Current!.Close();
        _games.Release();
    }

    sealed class Turns(Visitor visitor) : Component
    {
        protected override void Frame()
        {
            visitor._his.Release();
            visitor._games.Wait();
            Interlocked.Exchange(ref visitor._wish, null)?.Invoke();
        }
    }
}
