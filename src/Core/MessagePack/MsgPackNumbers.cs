/*
 * Converts a decoded MsgPackValue to int, long or float for the typed getters of
 * MsgPackExtensions, which pass in the key, the default and the log. Each method switches on the
 * stored type and reads Integer or Real to match. The range checks only report: the converted
 * number is returned even after a log entry. Text, booleans, nil, maps and lists give the default,
 * with nothing logged.
 */
namespace Kelvarn;

/// <summary>Turns any stored number into the one asked for, and tells the log when it doesn't fit.</summary>
public static class MsgPackNumbers
{
    public static int ToInt(MsgPackValue value, string key, int defaultValue, Action<LogLevel, string> log)
    {
        // For a Single or Double these are the raw bits of a double, so those cases read Real
        // instead.
        var whole = value.Integer;
        switch (value.Type)
        {
            case TypeCode.Int32:
                return (int)whole;
            case TypeCode.UInt32:
                if (whole > int.MaxValue)
                    Warn("uint", "int");
                // Keeps the low 32 bits: 4294967295 is logged and comes back as -1.
                return unchecked((int)whole);
            case TypeCode.Int64:
                if (whole != (int)whole)
                    Warn("long", "int");
                return unchecked((int)whole);
            case TypeCode.UInt64:
                // Above long.MaxValue the stored bits are negative; without the cast they would
                // pass as a small number.
                if ((ulong)whole > int.MaxValue)
                    Warn("ulong", "int");
                return unchecked((int)whole);
            case TypeCode.Single:
                return (int)value.Real;
            case TypeCode.Double:
                if (value.Real is > int.MaxValue or < int.MinValue)
                    Warn("double", "int", LogLevel.Warning);
                return (int)value.Real;
            default:
                return defaultValue;
        }

        void Warn(string from, string to, LogLevel level = LogLevel.Error) => log(level, Loss(key, from, to, value));
    }

    public static long ToLong(MsgPackValue value, string key, long defaultValue, Action<LogLevel, string> log)
    {
        switch (value.Type)
        {
            case TypeCode.Int32 or TypeCode.UInt32 or TypeCode.Int64:
                return value.Integer;
            case TypeCode.UInt64:
                // Negative bits mean a ulong above long.MaxValue; its largest value comes back as
                // -1.
                if (value.Integer < 0)
                    log(LogLevel.Error, Loss(key, "ulong", "long", value));
                return value.Integer;
            case TypeCode.Single:
                return (long)value.Real;
            case TypeCode.Double:
                if (value.Real is > long.MaxValue or < long.MinValue)
                    log(LogLevel.Error, Loss(key, "double", "long", value));
                return (long)value.Real;
            default:
                return defaultValue;
        }
    }

    public static float ToFloat(MsgPackValue value, string key, float defaultValue, Action<LogLevel, string> log)
    {
        switch (value.Type)
        {
            case TypeCode.Int32 or TypeCode.UInt32 or TypeCode.Int64:
                return value.Integer;
            case TypeCode.UInt64:
                // The cast keeps numbers from 2^63 up positive.
                return (ulong)value.Integer;
            case TypeCode.Single:
                return (float)value.Real;
            case TypeCode.Double:
                // 1e39 is logged and becomes infinity; mere rounding, as of 0.1, isn't logged.
                if (value.Real is > float.MaxValue or < float.MinValue)
                    log(LogLevel.Error, $"{key}: converting double to float may result in data loss.");
                return (float)value.Real;
            default:
                return defaultValue;
        }
    }

    static string Loss(string key, string from, string to, MsgPackValue value) =>
        $"{key}: converting {from} to {to} may result in data loss, value {value}.";
}
