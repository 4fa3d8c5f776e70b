using System.Collections;
using Qingshi.Client.Core;
using Qingshi.Engine;
using Qingshi.Engine.Nodes;
using Qingshi.Protocol;

namespace Qingshi.Client.Tests.Core;

public sealed class CoreTests
{
    readonly List<string> _calls = [];

    public CoreTests()
    {
        NodeTree.Reset();
        Log.Output = TextWriter.Null;
    }

    public sealed class Listener(List<string> calls, string name)
    {
        public Action? Meanwhile;

        public void Hear(int number)
        {
            calls.Add($"{name}{number}");
            Meanwhile?.Invoke();
        }

        public void Hear(string text) => calls.Add($"{name}'{text}'");

        public void Fail(int number) => throw new InvalidOperationException($"{number}");
    }

    Listener Listening(string name, string method = nameof(Listener.Hear))
    {
        var listener = new Listener(_calls, name);
        ZEventSystem.Register("E", listener, method);
        return listener;
    }

    string Dispatch(params object?[] args)
    {
        _calls.Clear();
        ZEventSystem.Dispatch("E", args);
        return string.Join(' ', _calls);
    }

    [Fact]
    public void The_bus_calls_everybody_whatever_fails_joins_or_leaves_meanwhile()
    {
        var a = Listening("a");
        Listening("broken", nameof(Listener.Fail));
        var b = Listening("b");
        var c = Listening("c");
        ZEventSystem.Register("E", a, nameof(Listener.Hear));
        Assert.Equal("a1 b1 c1", Dispatch(1));
        Assert.Equal("a'x' b'x' c'x'", Dispatch("x"));
        a.Meanwhile = () =>
        {
            a.Meanwhile = null;
            ZEventSystem.DeRegister("E", a);
            ZEventSystem.Dispatch("E", 9);
            ZEventSystem.DeRegister("E", b);
            Listening("d");
        };
        Assert.Equal("a1 b9 c9 c1 d1", Dispatch(1));
        Assert.Equal("c2 d2", Dispatch(2));
        ZEventSystem.DeRegister("E");
        Assert.Equal("", Dispatch(3));
    }

    sealed class Ticking(List<string> calls, ProcessCtrl process) : IUpdate
    {
        public void Update()
        {
            calls.Add("tick");
            if (calls.Count == 1) process.AddUpdate(new Ticking(calls, process));
        }
    }

    [Fact]
    public void The_process_ticks_its_list_and_refuses_a_running_name()
    {
        var process = ProcessCtrl.Create();
        var first = new Ticking(_calls, process);
        Assert.True(process.AddUpdate(first));
        Assert.False(process.AddUpdate(first));
        NodeTree.Step(.1);
        Assert.Equal(2, _calls.Count);
        process.Pause = true;
        NodeTree.Step(.1);
        Assert.Equal(2, _calls.Count);

        Assert.True(process.GoCoroutine("r", Steps()));
        Assert.False(process.GoCoroutine("r", Steps()));
        NodeTree.Step(.1);
        NodeTree.Step(.1);
        Assert.False(process.KillCoroutine("r"));
        Assert.True(process.GoCoroutine("r", Steps()));
        process.KillAllCoroutine();
        Assert.True(process.GoCoroutine("r", Steps()));
        Assert.True(process.KillCoroutine("r"));

        static IEnumerator Steps()
        {
            yield return null;
        }
    }

    [Fact]
    public void Equal_rewards_are_put_together()
    {
        Item[] items = [new() { ItemID = 5, ItemNum = 2 }, new() { ItemID = 7, ItemNum = 1 }, new() { ItemID = 5, ItemNum = 3 }];
        Assert.Equal([(5, 5), (7, 1)], Util.ArrangeItems(items).Select(item => (item.ItemID, item.ItemNum)));
        Assert.Equal(2, items[0].ItemNum);
    }

    [Fact]
    public void Base64_that_is_none_comes_back()
    {
        Assert.Equal("劉備", Util.DecodeBase64(Util.EncodeBase64("utf-8", "劉備")));
        Assert.Equal("劉備", Util.DecodeBase64("劉備"));
        Assert.Equal("/w==", Util.DecodeBase64("/w=="));
    }
}
