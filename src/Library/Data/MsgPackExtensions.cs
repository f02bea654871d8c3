/*
 * Reads typed values out of a decoded map by key. The number getters look the key up themselves
 * and hand a found value to MsgPackNumbers, together with the key, the default and one shared log
 * action. The other getters, except GetVersion, pass straight on to the class of the same name in
 * Kelvarn. A key that isn't found gives the caller's default before any conversion, so this class
 * logs nothing about it.
 */
namespace XKCore;

using Kelvarn;
using Shared = Kelvarn.MsgPackExtensions;

/// <summary>The game's typed getters over a decoded map. What doesn't fit is told to the library's log.</summary>
public static class MsgPackExtensions
{
    /// <summary>
    /// Messages go out with an empty list of tags, so they carry no system's name. The lambda
    /// captures nothing, and one delegate serves all number getters.
    /// </summary>
    static readonly Action<LogLevel, string> log = static (level, message) => XKDebug.Write(level, [], message);

    public static int GetInt(this MsgPackMap dict, string key, int defaultValue) =>
        dict.Find(key, out var value) ? MsgPackNumbers.ToInt(value, key, defaultValue, log) : defaultValue;

    public static long GetLong(this MsgPackMap dict, string key, long defaultValue) =>
        dict.Find(key, out var value) ? MsgPackNumbers.ToLong(value, key, defaultValue, log) : defaultValue;

    public static float GetFloat(this MsgPackMap dict, string key, float defaultValue) =>
        dict.Find(key, out var value) ? MsgPackNumbers.ToFloat(value, key, defaultValue, log) : defaultValue;

    /// <inheritdoc cref="Shared.GetString"/>
    public static string? GetString(this MsgPackMap dict, string key, string? defaultValue) =>
        Shared.GetString(dict, key, defaultValue);

    /// <inheritdoc cref="Shared.GetBoolean"/>
    public static bool GetBoolean(this MsgPackMap dict, string key, bool defaultValue) =>
        Shared.GetBoolean(dict, key, defaultValue);

    /// <inheritdoc cref="Shared.GetMap"/>
    public static MsgPackMap? GetMap(this MsgPackMap dict, string key) => Shared.GetMap(dict, key);

    /// <inheritdoc cref="Shared.GetList"/>
    public static MsgPackList? GetList(this MsgPackMap dict, string key) => Shared.GetList(dict, key);

    /// <inheritdoc cref="Shared.GetSuccess"/>
    public static bool GetSuccess(this MsgPackMap dict) => Shared.GetSuccess(dict);

    /// <inheritdoc cref="Shared.GetResponse"/>
    public static string GetResponse(this MsgPackMap dict) => Shared.GetResponse(dict);

    /// <inheritdoc cref="Shared.GetData"/>
    public static object? GetData(this MsgPackMap dict) => Shared.GetData(dict);

    /// <summary>
    /// A map without "v" counts as version 1, while one with "v" = 3 gives 3. An unfit value takes
    /// GetInt's path, with 1 as the default.
    /// </summary>
    public static int GetVersion(this MsgPackMap dict) => dict.GetInt("v", 1);

    /// <inheritdoc cref="Shared.PrettyPrint"/>
    public static string PrettyPrint(this MsgPackMap dict) => Shared.PrettyPrint(dict);
}
