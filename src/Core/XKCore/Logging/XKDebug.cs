namespace XKCore;

using static Kelvarn.LogLevel;

/// <summary>
/// The log of the studio library, for any thread. A message can carry tags: <c>XKDebug.Log([Net, Chat], "joined")</c> writes
/// [Net][Chat] joined. A format has places for arguments, {0} and so on.
/// </summary>
public static class XKDebug
{
    static readonly Sink sink = new();

    /// <summary>The built-in configuration until the game has loaded the developer's own.</summary>
    public static LogsConfig Config { get; } = new();

    public static Logger GetLogger() => sink.Logger;

    public static void SetLogger(Logger logger) => sink.Logger = logger;

    public static void Log(string message) => sink.Logger.Write(Info, [], message, []);

    public static void Log(ReadOnlySpan<LogTag> tags, string message) => sink.Logger.Write(Info, tags, message, []);

    public static void LogFormat(string format, params ReadOnlySpan<object?> args) => sink.Logger.Write(Info, [], format, args);

    public static void LogFormat(ReadOnlySpan<LogTag> tags, string format, params ReadOnlySpan<object?> args) =>
        sink.Logger.Write(Info, tags, format, args);

    public static void LogWarning(string message) => sink.Logger.Write(Warning, [], message, []);

    public static void LogWarning(ReadOnlySpan<LogTag> tags, string message) => sink.Logger.Write(Warning, tags, message, []);

    public static void LogWarningFormat(string format, params ReadOnlySpan<object?> args) =>
        sink.Logger.Write(Warning, [], format, args);

    public static void LogWarningFormat(ReadOnlySpan<LogTag> tags, string format, params ReadOnlySpan<object?> args) =>
        sink.Logger.Write(Warning, tags, format, args);

    public static void LogError(string message) => sink.Logger.Write(Error, [], message, []);

    public static void LogError(ReadOnlySpan<LogTag> tags, string message) => sink.Logger.Write(Error, tags, message, []);

    public static void LogErrorFormat(string format, params ReadOnlySpan<object?> args) => sink.Logger.Write(Error, [], format, args);

    public static void LogErrorFormat(ReadOnlySpan<LogTag> tags, string format, params ReadOnlySpan<object?> args) =>
        sink.Logger.Write(Error, tags, format, args);

    sealed class Sink
    {
        public volatile Logger Logger = new GamehostBasedLogger();
    }
}
