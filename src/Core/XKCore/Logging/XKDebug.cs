namespace XKCore;

using Kelvarn;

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

    /// <summary>Without arguments the message is written as it stands.</summary>
    public static void Write(LogLevel kind, ReadOnlySpan<LogTag> tags, string message, params ReadOnlySpan<object?> args) =>
        sink.Logger.Write(kind, tags, message, args);

    public static void Log(string message) => Write(LogLevel.Info, [], message);

    public static void Log(ReadOnlySpan<LogTag> tags, string message) => Write(LogLevel.Info, tags, message);

    public static void LogFormat(string format, params ReadOnlySpan<object?> args) =>
        Write(LogLevel.Info, [], format, args);

    public static void LogFormat(ReadOnlySpan<LogTag> tags, string format, params ReadOnlySpan<object?> args) =>
        Write(LogLevel.Info, tags, format, args);

    public static void LogWarning(string message) => Write(LogLevel.Warning, [], message);

    public static void LogWarning(ReadOnlySpan<LogTag> tags, string message) => Write(LogLevel.Warning, tags, message);

    public static void LogWarningFormat(string format, params ReadOnlySpan<object?> args) =>
        Write(LogLevel.Warning, [], format, args);

    public static void LogWarningFormat(ReadOnlySpan<LogTag> tags, string format, params ReadOnlySpan<object?> args) =>
        Write(LogLevel.Warning, tags, format, args);

    public static void LogError(string message) => Write(LogLevel.Error, [], message);

    public static void LogError(ReadOnlySpan<LogTag> tags, string message) => Write(LogLevel.Error, tags, message);

    public static void LogErrorFormat(string format, params ReadOnlySpan<object?> args) =>
        Write(LogLevel.Error, [], format, args);

    public static void LogErrorFormat(ReadOnlySpan<LogTag> tags, string format, params ReadOnlySpan<object?> args) =>
        Write(LogLevel.Error, tags, format, args);

    sealed class Sink
    {
        public volatile Logger Logger = new GamehostBasedLogger();
    }
}
