/*
 * Sample types whose members PatchTests replaces, calls from Lua or tries in vain to reach. What
 * they return unpatched is written down there as the expected result before a patch and after its
 * removal, so a changed body here needs a changed case there.
 */
using System.Collections;

namespace Qingshi.Patches.Tests;

enum Mood { Calm, Angry }

class Soldier
{
    public virtual string Cry(string word) => word + "!";
}

/// <summary>One of each kind of member.</summary>
sealed class General : Soldier
{
    /// <summary>
    /// Set before the constructor's body runs, so a patched constructor already reads 3.
    /// </summary>
    readonly int _rank = 3;

    public General(int troops)
    {
        // Leaves early to show that the patch of a constructor runs even so: for -1 it sets Troops
        // to 3 - 1 = 2, where the body alone leaves 0.
        if (troops < 0) return;
        Troops = troops;
    }

    public event Action<int>? Hurt;

    public int Troops { get; set; }
    public long Id { get; init; }
    public List<int> Marks { get; } = [4, 5];

    public static int Sum(int a, int b) => a + b;
    public static string Sum(string a, string b) => a + b;
    /// <summary>
    /// Many(1, 1, 1, 1, 2, 7, 8) is 6 plus the 2 entries of rest, so 8. The patch adds e and
    /// rest[1], 2 + 8 = 10: in Lua, too, the array counts from 0.
    /// </summary>
    public static int Many(int a, int b, int c, int d, in long e, params int[] rest) => a + b + c + d + (int)e + rest.Length;
    public static T Same<T>(T value) => value;
    public static int Length(ReadOnlySpan<char> text) => text.Length;
    public static string Secret(string path) => File.ReadAllText(path);
    public static Func<bool> Later(string path) => () => File.Exists(path);
    public static object Kind() => typeof(General);
    public static object Stream() => new MemoryStream();

    public int Rank() => _rank;
    public Mood Feel(Mood mood = Mood.Angry) => mood;
    public void Hit(int harm) => Hurt?.Invoke(harm);
    public override string Cry(string word) => word + "!!!";

    public bool Split(int whole, out int half, ref string note)
    {
        half = whole / 2;
        return true;
    }

    public IEnumerator March()
    {
        yield return "own";
    }
}

record struct Place(int X)
{
    public void Move(int steps) => X += steps;
}

sealed class Chest<T>(T content)
{
    public T Open() => content;
}
