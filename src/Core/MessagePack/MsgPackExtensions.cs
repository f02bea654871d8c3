namespace Kelvarn;

using System.Text;

/// <summary>
/// Typed getters over a decoded map. An absent key gives the default; a number is converted to the type asked for, anything else
/// of another type is a cast error.
/// </summary>
public static class MsgPackExtensions
{
    static readonly Action<LogLevel, string> log = Log.Write;

    public static int GetInt(this MsgPackMap dict, string key, int defaultValue) =>
        dict.Find(key, out var value) ? MsgPackNumbers.ToInt(value, key, defaultValue, log) : defaultValue;

    public static long GetLong(this MsgPackMap dict, string key, long defaultValue) =>
        dict.Find(key, out var value) ? MsgPackNumbers.ToLong(value, key, defaultValue, log) : defaultValue;

    public static float GetFloat(this MsgPackMap dict, string key, float defaultValue) =>
        dict.Find(key, out var value) ? MsgPackNumbers.ToFloat(value, key, defaultValue, log) : defaultValue;

    /// <summary>The text; nothing, not the default, for a key that holds nil.</summary>
    public static string? GetString(this MsgPackMap dict, string key, string? defaultValue) =>
        dict.TryGetValue(key, out var value) ? (string?)value : defaultValue;

    /// <summary>The flag. A key that holds nil is an error.</summary>
    public static bool GetBoolean(this MsgPackMap dict, string key, bool defaultValue) =>
        dict.TryGetValue(key, out var value) ? (bool)value! : defaultValue;

    /// <summary>Whether the key is there and holds a true flag. Nothing else does, nor is an error.</summary>
    public static bool IsTrue(this MsgPackMap dict, string key) => dict.TryGetValue(key, out var value) && value is true;

    /// <summary>The map inside, nothing when absent or nil.</summary>
    public static MsgPackMap? GetMap(this MsgPackMap dict, string key) =>
        dict.TryGetValue(key, out var value) ? (MsgPackMap?)value : null;

    /// <summary>The list inside, nothing when absent or nil.</summary>
    public static MsgPackList? GetList(this MsgPackMap dict, string key) =>
        dict.TryGetValue(key, out var value) ? (MsgPackList?)value : null;

    /// <summary>Whether the request succeeded that this is the reply to.</summary>
    public static bool GetSuccess(this MsgPackMap dict) => dict.GetBoolean("s", false);

    /// <summary>The reply's text, by which failures are told apart.</summary>
    public static string GetResponse(this MsgPackMap dict)
    {
        if (!dict.Find("r", out var value))
            return "";
        return value.Type != TypeCode.Empty ? value.ToString() : throw new NullReferenceException("The reply has no text.");
    }

    /// <summary>What the reply carries, often a map.</summary>
    public static object? GetData(this MsgPackMap dict) => dict.TryGetValue("d", out var value) ? value : null;

    public static int GetVersion(this MsgPackMap dict) => dict.GetInt("v", 1);

    /// <summary>One line for each entry, for logs.</summary>
    public static string PrettyPrint(this MsgPackMap dict)
    {
        var text = new StringBuilder();
        foreach (var (key, value) in dict)
            text.Append(value is null ? "NULL => NULL" : $"{key} => {new MsgPackValue(value)}").Append('\n');
        return text.ToString();
    }
}
