using System.Collections;
using System.Reflection;
using Qingshi.Client.Core;
using Qingshi.Client.Players;
using Qingshi.Client.Tests.Limits;
using Qingshi.Client.UI;

namespace Qingshi.Client.Tests;

/// <summary>Looks into every manager and module, so that a new feature needs no test of its own for this.</summary>
public sealed class NextPlayerTests
{
    const int Deepest = 4;
    const string Something = "something";

    [Fact]
    public void Who_signs_in_after_another_finds_nothing_but_what_a_new_start_gives_him()
    {
        using var game = Extremes.AtTheTop();
        foreach (var (_, open) in Starts.All())
        {
            open();
            game.Wait(.3);
            UIFace.GetSingleton().GoHome();
        }
        game.SwitchTo("司馬仲達");
        var found = Memory();
        game.Restart();
        var fresh = Memory();
        Assert.True(found.Count > 400);
        string kept = string.Join('\n', found.Where(entry => !IsSame(entry.Value, fresh.GetValueOrDefault(entry.Key)))
            .Select(entry => $"{entry.Key} is {entry.Value}, after a new start {fresh.GetValueOrDefault(entry.Key)}"));
        Assert.True(kept == "", kept);
    }

    /// <summary>The second sign-in is some moments later.</summary>
    static bool IsSame(string found, string? fresh) =>
        found == fresh
        || long.TryParse(found, out long time) && long.TryParse(fresh, out long later) && time > 1e9 && later - time is > 0 and < 10;

    /// <summary>What the fields of all managers and modules hold. Of a list only the length counts.</summary>
    static Dictionary<string, string> Memory()
    {
        var found = new Dictionary<string, string>();
        foreach (var type in Singletons.Made.Keys)
        {
            var instance = type.GetProperty("Instance", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy)!;
            NoteFields(type.Name, instance.GetValue(null)!, 0);
        }
        foreach (var module in ServerModules.Instance.All) NoteFields(module.GetType().Name, module, 0);
        found.Remove($"{nameof(NotifyMgr)}.{nameof(NotifyMgr.Evaluations)}"); // counts on and on
        return found;

        void NoteFields(string path, object owner, int depth)
        {
            const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
            for (var type = owner.GetType(); type != null; type = type.BaseType)
                foreach (var field in type.GetFields(own))
                    Note($"{path}.{field.Name.Replace("<", "").Replace(">k__BackingField", "")}", field.GetValue(owner), depth);
        }

        void Note(string path, object? value, int depth)
        {
            if (value is Delegate or Type) return;
            found[path] = value switch
            {
                null => "nothing", string or ValueType => $"{value}", ICollection list => $"{list.Count} long", _ => Something,
            };
            bool isOwn = value?.GetType().Assembly == typeof(Role).Assembly;
            if (found[path] == Something && isOwn && depth < Deepest) NoteFields(path, value!, depth + 1);
        }
    }
}
