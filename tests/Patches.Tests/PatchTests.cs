/*
 * Runs Lua patches against the sample types and checks three things: that a patch takes effect
 * until it is removed, that a failing or endless one reaches the C# caller as a LuaException, and
 * that scripts can't get at what is closed to them. The constructor gives each test its own LuaEnv
 * with G standing for General. A patch changes the type itself and not one object, so it must be
 * gone before the next test; disposing the environment sees to that. xUnit runs the tests of one
 * class one after another, which this needs.
 */
using System.Collections;

namespace Qingshi.Patches.Tests;

public sealed class PatchTests : IDisposable
{
    /// <summary>
    /// Each case holds a script, a use from C#, and the result without and with the patch. In
    /// "overload" the last argument, 1, picks the second Sum, while G.Sum(1, 2) inside still finds
    /// the first and gives 3. In "getter" 9.7 arrives as 9, because the property is an int. Results
    /// are compared as objects, so their types must agree too: the patched Chest&lt;float&gt; must
    /// give 2f, not the number 2 as another type.
    /// </summary>
    static readonly Dictionary<string, (string Script, Func<object?> Use, object Own, object Patched)> Cases = new()
    {
        ["instance"] = ("patch(G, 'Rank', function(self) return self._rank * 2 end)", () => new General(1).Rank(), 3, 6),
        ["static"] = ("patch(G, 'Sum', function(a, b) return a * b end)", () => General.Sum(3, 4), 7, 12),
        ["overload"] = ("patch(G, 'Sum', function(a, b) return b .. a .. G.Sum(1, 2) end, 1)", () => General.Sum("關", "羽"), "關羽", "羽關3"),
        ["getter"] = ("patch(G, 'get_Troops', function() return 9.7 end)", () => new General(1).Troops, 1, 9),
        ["setter"] = ("patch(G, 'set_Troops', function(self, n) self.Marks:Add(n) end)", () => new General(8).Marks[^1], 5, 8),
        ["constructor"] = ("patch(G, '.ctor', function(self, n) self.Troops = self._rank + n end)", () => new General(-1).Troops, 0, 2),
        ["out and ref"] = ("patch(G, 'Split', function(_, n, half, note) return half ~= nil, n - 1, note .. 'b' end)", () =>
        {
            // The patch receives nil for the out parameter, so its first result is false; the
            // results after it fill half and note in the order of the parameters, giving 9 and
            // "ab".
            string note = "a";
            return (new General(1).Split(10, out int half, ref note), half, note);
        }, (true, 5, "a"), (false, 9, "ab")),
        ["calling with out"] = ("patch(G, 'Rank', function(self) return (select(2, self:Split(8, ''))) end)",
            () => new General(1).Rank(), 3, 4),
        ["many arguments"] = ("patch(G, 'Many', function(a, b, c, d, e, rest) return e + rest[1] end)",
            () => General.Many(1, 1, 1, 1, 2, 7, 8), 8, 10),
        ["base version"] = ("patch(G, 'Cry', function(self, word) return self:base_Cry(word) .. '?' end)",
            () => new General(1).Cry("殺"), "殺!!!", "殺!?"),
        ["routine"] = ("patch(G, 'March', function(self) return function() for _, n in each(self.Marks) do coroutine.yield(n) end end end)",
            () => Steps(new General(1).March()), "own", "4 5"),
        ["struct"] = ("patch(CS.Place, 'Move', function(self, n) self.X = self.X - n end)", () =>
        {
            // The patch must change the caller's own struct: 5 - 2 = 3. Working on a copy would
            // leave 5.
            var place = new Place(5);
            place.Move(2);
            return place.X;
        }, 7, 3),
        ["generic method"] = ("patch(G, 'Same', function(v) return v .. v end)", () => General.Same("a"), "a", "aa"),
        ["generic class"] = ("patch(CS['Chest`1'], 'Open', function() return 2 end)", () => new Chest<float>(1).Open(), 1f, 2f),
        ["enum, default, new"] = ("patch(G, 'Rank', function() return G(1):Feel() == CS.Mood.Angry and 1 or 0 end)",
            () => new General(1).Rank(), 3, 1),
        ["large number"] = ("patch(G, 'Same', function(v) return v.Id end)",
            () => General.Same<object>(new General(1) { Id = long.MaxValue }) as long? ?? 0, 0L, long.MaxValue),
        ["callback"] = ("patch(G, '.ctor', function(self) self:add_Hurt(function(n) self.Troops = self.Troops - n end) end)", () =>
        {
            // A patched constructor still runs its own body: Troops is 10 before the hit and 7
            // after it, though the patch only subscribes to the event.
            var general = new General(10);
            general.Hit(3);
            return general.Troops;
        }, 10, 7),
        ["other threads"] = ("local n = 0 patch(G, 'Sum', function() n = n + 1 return n end)",
            () => Enumerable.Range(0, 2000).AsParallel().Select(_ => General.Sum(0, 0)).Distinct().Count(), 1, 2000),
    };

    /// <summary>
    /// The second assembly is the one that holds File, so when CS['System.IO.File'] fails below, it
    /// isn't for want of the assembly. The long patience keeps a slow machine from stopping honest
    /// scripts.
    /// </summary>
    readonly LuaEnv _lua =
        new([typeof(General).Assembly, typeof(File).Assembly], _ => null, _ => { }) { Patience = TimeSpan.FromSeconds(60) };

    public PatchTests() => _lua.DoString("G = CS.General");

    /// <summary>
    /// The runner gets just the names; the delegates of a case stay in Cases and are looked up by
    /// the test.
    /// </summary>
    public static TheoryData<string> Names => [.. Cases.Keys];

    public void Dispose() => _lua.Dispose();

    static string Steps(IEnumerator routine)
    {
        var steps = new List<object?>();
        while (routine.MoveNext()) steps.Add(routine.Current);
        return string.Join(' ', steps);
    }

    [Theory, MemberData(nameof(Names))]
    public void A_patch_replaces_a_member_until_its_slot_is_emptied(string name)
    {
        var (script, use, own, patched) = Cases[name];
        // Shows that no patch is left over from an earlier test.
        Assert.Equal(own, use());
        _lua.DoString(script);
        // In "other threads" 2000 parallel calls give 2000 different numbers only if calls into
        // Lua don't overlap, since n = n + 1 would otherwise lose steps.
        Assert.Equal(patched, use());
        // Disposing empties the slots. Dispose of this class does it once more after the test, so
        // LuaEnv must bear a second call.
        _lua.Dispose();
        Assert.Equal(own, use());
    }

    [Theory]
    [InlineData("error('no luck')", "fix.lua:2: no luck")]
    [InlineData("return self.nothing", "fix.lua:2: General has no member nothing")]
    [InlineData("return self.Marks[7]", "fix.lua:2: Index was out of range")]
    [InlineData("return 'three'", "gave string where Int32 is needed")]
    [InlineData("return self:Rank()", "nested too deeply")]
    [InlineData("local function f() return 1 + f() end return f()", "overflow")]
    [InlineData("local function f() assert(pcall(f)) end f()", "overflow")]
    [InlineData("coroutine.yield()", "yield")]
    public void A_failing_patch_is_named_to_its_caller(string body, string complaint)
    {
        _lua.DoString($"patch(G, 'Rank', function(self)\n{body} end)", "fix.lua");
        string message = Assert.Throws<LuaException>(() => new General(1).Rank()).Message;
        // The place is given as type, member and number of the overload.
        Assert.Contains("General:Rank:0", message);
        Assert.True(message.Contains(complaint), message);
        // Setting nil removes the patch, and the environment must still work after the error, even
        // after an overflow.
        _lua.DoString("patch(G, 'Rank', nil)");
        Assert.Equal(3, new General(1).Rank());
    }

    [Theory]
    [InlineData("while true do end")]
    [InlineData("for i = 1, math.huge do end")]
    [InlineData("while true do pcall(function() while true do end end) end")]
    [InlineData("local function f() return f() end f()")]
    [InlineData("coroutine.wrap(function() while true do end end)()")]
    public void A_patch_that_never_ends_is_stopped(string body)
    {
        _lua.DoString($"patch(G, 'Rank', function()\n{body} end)", "fix.lua");
        // Lowered only after the patch is loaded, so the short limit applies to the call and not
        // to the loading.
        _lua.Patience = TimeSpan.FromSeconds(1); // enough to reach the loop on a busy machine
        string message = Assert.Throws<LuaException>(() => new General(1).Rank()).Message;
        // One of the bodies wraps its loop in pcall inside another loop, so the stop must get past
        // pcall; otherwise the script would catch it and go on.
        Assert.Contains("General:Rank:0: fix.lua:2: doesn't end", message);
        _lua.Patience = TimeSpan.FromSeconds(60);
        // An ordinary loop must run again: the stop may not linger in the environment.
        _lua.DoString("for i = 1, 10 do end");
    }

    /// <summary>
    /// The cases cover Lua's own libraries, loading code, reflection, changing metatables and
    /// members that are closed to scripts. A private field of a patched class may be read, as _rank
    /// is above, but the private _items of a List may not. Secret and Later must fail when they are
    /// merely named, before any call.
    /// </summary>
    [Theory]
    [InlineData("io.open('x')")]
    [InlineData("os.exit()")]
    [InlineData("debug.getregistry()")]
    [InlineData("package.loadlib('x')")]
    [InlineData("dofile('x')")]
    [InlineData("load('return 1')")]
    [InlineData("require('io')")]
    [InlineData("return CS['System.IO.File']")]
    [InlineData("return G(1):GetType()")]
    [InlineData("return G.Assembly")]
    [InlineData("return G.Kind().Name")]
    [InlineData("return G.Stream().Length")]
    [InlineData("return G(1).Marks._items")]
    [InlineData("return G.Secret")]
    [InlineData("return G.Later")]
    [InlineData("patch(G, 'Secret', print)")]
    [InlineData("patch(G, 'Length', print)")]
    [InlineData("getmetatable(G).__index = nil")]
    [InlineData("G.Same(G, G)")]
    public void Scripts_stay_in_their_sandbox(string script) => Assert.Throws<LuaException>(() => _lua.DoString(script));
}
