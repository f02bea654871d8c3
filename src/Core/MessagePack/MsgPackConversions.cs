namespace Kelvarn;

/// <summary>
/// Turns a stored number into the one asked for, whatever its width. What doesn't fit or is no number is refused: by the first
/// four with false, by the others with a cast error.
/// </summary>
public static class MsgPackConversions
{
    public static bool TryAsInt(this MsgPackValue value, out int result)
    {
        var fits = value.Type switch
        {
            TypeCode.Int32 or TypeCode.UInt32 or TypeCode.Int64 => value.Integer is >= int.MinValue and <= int.MaxValue,
            TypeCode.UInt64 => (ulong)value.Integer <= int.MaxValue,
            TypeCode.Single => true,
            // What is behind the point is cut off.
            TypeCode.Double => value.Real is >= int.MinValue and < int.MaxValue + 1.0,
            _ => false,
        };
        result = !fits ? 0 : IsReal(value) ? (int)value.Real : (int)value.Integer;
        return fits;
    }

    public static bool TryAsInt64(this MsgPackValue value, out long result)
    {
        var fits = IsNumber(value) && (value.Type != TypeCode.UInt64 || value.Integer >= 0);
        result = !fits ? 0 : IsReal(value) ? (long)value.Real : value.Integer;
        return fits;
    }

    public static bool TryAsFloat(this MsgPackValue value, out float result)
    {
        var fits = value.TryAsDouble(out var real)
            && (value.Type != TypeCode.Double || real is not (< float.MinValue or > float.MaxValue));
        // Whole numbers are rounded once, not first to a double.
        result = !fits ? 0 : value.Type == TypeCode.Int64 ? value.Integer : (float)real;
        return fits;
    }

    public static bool TryAsDouble(this MsgPackValue value, out double result)
    {
        result = value.Type == TypeCode.UInt64 ? (ulong)value.Integer : IsReal(value) ? value.Real : value.Integer;
        return IsNumber(value);
    }

    public static int AsInt(this MsgPackValue value) => value.TryAsInt(out var number) ? number : throw Unfit("int", value);

    public static long AsInt64(this MsgPackValue value) =>
        value.TryAsInt64(out var number) ? number : throw Unfit("int64", value);

    public static float AsFloat(this MsgPackValue value) =>
        value.TryAsFloat(out var number) ? number : throw Unfit("float", value);

    public static double AsDouble(this MsgPackValue value) =>
        value.TryAsDouble(out var number) ? number : throw Unfit("double", value);

    /// <summary>The text, or the text form of another value.</summary>
    public static string AsString(this MsgPackValue value) =>
        value.Type != TypeCode.Empty ? value.ToString() : throw Unfit("string", value);

    /// <summary>Whether values of this type are numbers, also where one may be missing.</summary>
    public static bool IsNumericType(Type? type) => type is not null && (Nullable.GetUnderlyingType(type) ?? type) is { IsEnum: false } plain
        && Type.GetTypeCode(plain) is >= TypeCode.SByte and <= TypeCode.Decimal;

    static InvalidCastException Unfit(string wanted, MsgPackValue value) =>
        new($"Failed to cast to {wanted} from {(value.ToObject() is { } stored ? $"type {stored.GetType().Name}" : "null")}.");

    static bool IsReal(MsgPackValue value) => value.Type is TypeCode.Single or TypeCode.Double;

    static bool IsNumber(MsgPackValue value) =>
        value.Type is TypeCode.Int32 or TypeCode.UInt32 or TypeCode.Int64 or TypeCode.UInt64 || IsReal(value);
}
