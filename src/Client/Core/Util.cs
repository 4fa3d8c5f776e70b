using System.Globalization;
using System.Numerics;
using System.Text;
using Qingshi.Protocol;

namespace Qingshi.Client.Core;

/// <summary>Small helpers shared by many features.</summary>
public static class Util
{
    public static int[] Str2IntArr(string? text, char delimiter) => Numbers(text, delimiter, int.Parse);

    public static uint[] Str2UintArr(string? text, char delimiter) => Numbers(text, delimiter, uint.Parse);

    /// <summary>Unlike its kin it refuses an empty text.</summary>
    public static float[] Str2FloatArr(string text, char delimiter) =>
        [.. text.Split(delimiter).Select(piece => float.Parse(piece, CultureInfo.InvariantCulture))];

    public static string IntArr2Str(int[]? numbers, char delimiter) => string.Join(delimiter, numbers ?? []);

    public static string UintArr2Str(uint[]? numbers, char delimiter) => string.Join(delimiter, numbers ?? []);

    /// <summary>
    /// How every amount is written: "18,640", "326.5萬", "1.2億". The one place after the point is cut off, never rounded up.
    /// </summary>
    /// <param name="count">Goods, prices, experience, damage.</param>
    /// <param name="exactBelow">Lower where there is little room, as in a slot.</param>
    public static string Amount(long count, long exactBelow = 1_000_000) => Math.Abs((decimal)count) switch
    {
        var size when size < exactBelow => count.ToString("N0", CultureInfo.InvariantCulture),
        < 100_000_000 => Tenths(count / 1_000) + "萬",
        _ => Tenths(count / 10_000_000) + "億",
    };

    static string Tenths(long tenths) => (tenths / 10m).ToString("0.#", CultureInfo.InvariantCulture);

    /// <summary>The sign: 1, -1 or 0.</summary>
    public static int Judge(int value) => Math.Sign(value);

    /// <summary>How far a point lies from the endless line through two others.</summary>
    public static float PointToStraightlineDistance(Vector2 start, Vector2 end, Vector2 point)
    {
        float a = end.Y - start.Y, b = start.X - end.X, c = start.Y * end.X - start.X * end.Y;
        return MathF.Abs(a * point.X + b * point.Y + c) / MathF.Sqrt(a * a + b * b);
    }

    /// <summary>Equal items put together, in the order in which they first appear. The given ones stay as they are.</summary>
    public static List<Item> ArrangeItems(IEnumerable<Item> items)
    {
        var arranged = new Dictionary<int, Item>();
        foreach (var item in items)
            if (!arranged.TryAdd(item.ItemID, item.Clone())) arranged[item.ItemID].ItemNum += item.ItemNum;
        return [.. arranged.Values];
    }

    /// <param name="encoding">The name of how characters become bytes, such as "utf-8".</param>
    /// <param name="text">What is written in Base64.</param>
    public static string EncodeBase64(string encoding, string text) =>
        Convert.ToBase64String(Encoding.GetEncoding(encoding).GetBytes(text));

    /// <summary>Text that isn't Base64 of UTF-8 comes back as it is.</summary>
    public static string DecodeBase64(string text)
    {
        try { return s_strict.GetString(Convert.FromBase64String(text)); }
        catch (Exception failure) when (failure is FormatException or ArgumentException) { return text; }
    }

    /// <summary>Gives a text its angle brackets back, which some servers escape and then lose the backslash of.</summary>
    public static string WithBrackets(string text) => text.Replace("u003c", "<").Replace("u003e", ">");

    static readonly UTF8Encoding s_strict = new(false, throwOnInvalidBytes: true);

    static T[] Numbers<T>(string? text, char delimiter, Func<string, T> parse) =>
        string.IsNullOrEmpty(text) ? [] : [.. text.Split(delimiter).Select(parse)];
}
