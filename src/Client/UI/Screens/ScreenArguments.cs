using System.Runtime.CompilerServices;

namespace Qingshi.Client.UI;

/// <summary>
/// What a screen is opened with. Its controller's own <c>Open</c> passes one typed value; a row of a sheet or a script gives the parts
/// of that value one by one. Whole numbers serve for each other and for enums; what doesn't fit is logged and counts as left out.
/// </summary>
public readonly record struct ScreenArguments(Type Screen, object?[] Given)
{
    /// <param name="usual">Stands for what was left out.</param>
    public T As<T>(T usual) => Given is [T whole, ..] ? whole : usual is ITuple parts ? (T)Join(typeof(T), parts) : At(0, usual);

    public T At<T>(int place, T usual) => (T)At(place, typeof(T), usual)!;

    object Join(Type type, ITuple usual)
    {
        var types = type.GetGenericArguments();
        var parts = new object?[types.Length];
        for (int i = 0; i < parts.Length; i++) parts[i] = At(i, types[i], usual[i]);
        return Activator.CreateInstance(type, parts)!;
    }

    object? At(int place, Type type, object? usual)
    {
        if (place >= Given.Length) return usual;
        if (TryFit(Given[place], type, out object? value)) return value;
        Log.Error($"{Screen.Name} can't be opened with {Given[place] ?? "null"} where it takes {type.Name}, at place {place}.");
        return usual;
    }

    static bool TryFit(object? given, Type type, out object? value)
    {
        value = given;
        var plain = Nullable.GetUnderlyingType(type) ?? type;
        if (given == null) return plain != type || !type.IsValueType;
        if (plain.IsInstanceOfType(given)) return true;
        if (!IsNumber(given.GetType()) || !IsNumber(plain)) return false;
        try
        {
            decimal number = Convert.ToDecimal(given);
            value = Convert.ChangeType(number, Type.GetTypeCode(plain));
            if (!plain.IsEnum) return Type.GetTypeCode(plain) >= TypeCode.Single || decimal.IsInteger(number);
            value = Enum.ToObject(plain, value);
            return Enum.IsDefined(plain, value);
        }
        catch (OverflowException) { return false; }
    }

    static bool IsNumber(Type type) => Type.GetTypeCode(type) is >= TypeCode.SByte and <= TypeCode.Decimal;
}
