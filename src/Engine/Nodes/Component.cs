using System.Collections;

namespace Qingshi.Engine.Nodes;

/// <summary>
/// Behaviour or looks on a node. The calls come in this order: Created (once, when the node is first live), Enabled,
/// Started (once, before the first frame), Frame (every frame), Disabled, Destroyed. A failure in one of them is
/// logged and ends that call only.
/// </summary>
public abstract class Component
{
    static readonly Dictionary<Type, bool> s_hasFrame = [];

    bool _isOn = true;
    bool _created;
    bool _running;
    internal bool WasStarted;
    internal bool InFrameList;

    public Node Node { get; private set; } = null!;
    public bool Gone { get; private set; }

    /// <summary>Switches this component alone; the node's own switch is <see cref="Node.Active"/>.</summary>
    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value) return;
            _isOn = value;
            if (value && Node is { Live: true }) Wake();
            else if (!value) Rest();
        }
    }

    /// <summary>On, and its node live.</summary>
    public bool Running => _running;

    protected virtual void Created() { }
    protected virtual void Enabled() { }
    protected virtual void Started() { }
    protected virtual void Frame() { }
    protected virtual void Disabled() { }
    protected virtual void Destroyed() { }

    /// <summary>Starts a routine that ends with this component's node, or when the node is switched off.</summary>
    public Routine Run(IEnumerator steps) => Routines.Start(steps, this);

    /// <summary>Calls back once after so many seconds of game time, unless the node is gone by then.</summary>
    public Routine After(double seconds, Action action)
    {
        return Run(Steps());
        IEnumerator Steps()
        {
            yield return new Wait(seconds);
            action();
        }
    }

    /// <summary>Removes the component and leaves the node.</summary>
    public void Remove()
    {
        if (Gone) return;
        Sleep();
        Node.Remove(this);
        Bury();
    }

    internal void Attach(Node node)
    {
        if (Node != null) throw new InvalidOperationException($"{GetType().Name} is on {Node.Path} already");
        Node = node;
    }

    internal void Wake()
    {
        if (Gone || _running) return;
        if (!_created)
        {
            _created = true;
            Guard(static component => component.Created());
        }
        if (!_isOn || Gone || !Node.Live || _running) return;
        _running = true;
        Guard(static component => component.Enabled());
        if (!WasStarted || HasFrame) NodeTree.Tick(this);
    }

    internal void Sleep()
    {
        Rest();
        Routines.EndOf(this);
    }

    void Rest()
    {
        if (!_running) return;
        _running = false;
        Guard(static component => component.Disabled());
    }

    internal void Bury()
    {
        if (Gone) return;
        Gone = true;
        Routines.EndOf(this);
        if (_created) Guard(static component => component.Destroyed());
    }

    /// <summary>One frame; false when the component needs no further ones.</summary>
    internal bool Step()
    {
        if (!_running) return false;
        if (!WasStarted)
        {
            WasStarted = true;
            Guard(static component => component.Started());
        }
        if (!HasFrame) return false;
        if (_running) Guard(static component => component.Frame());
        return _running;
    }

    /// <summary>A copy that has not lived yet, for <see cref="Node.Clone"/>.</summary>
    internal Component Unborn()
    {
        var copy = (Component)MemberwiseClone();
        copy.Node = null!;
        copy.Gone = copy._created = copy._running = copy.WasStarted = copy.InFrameList = false;
        return copy;
    }

    bool HasFrame
    {
        get
        {
            var type = GetType();
            if (!s_hasFrame.TryGetValue(type, out bool has))
            {
                const System.Reflection.BindingFlags Own =
                    System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic;
                has = type.GetMethod(nameof(Frame), Own, [])?.DeclaringType != typeof(Component);
                s_hasFrame[type] = has;
            }
            return has;
        }
    }

    void Guard(Action<Component> call)
    {
        try { call(this); }
        catch (Exception failure) { Log.Failure($"{GetType().Name} on {Node.Path}", failure); }
    }
}
