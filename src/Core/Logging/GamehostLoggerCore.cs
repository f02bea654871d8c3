namespace Miravoll.Logging.Gamehost;

using Kelvarn;
using Miravoll.Utility;

/// <summary>Writes to the platform's log, with the last part of the logger's name as title.</summary>
public sealed class GamehostLoggerCore(string name, LoggerVerbosity verbosity) : LoggerCore
{
    readonly string title = name[(name.LastIndexOf('.') + 1)..];

    /// <summary>The factory that follows these settings. Tools of the editor are always silent.</summary>
    public static Func<string, LoggerCore> Factory(LoggerSettings settings)
    {
        var silent = settings.IgnoreFilters.Append("*.Editor.*").Distinct().Select(RegexUtility.FromGlob).ToArray();
        return name => silent.Any(filter => filter.IsMatch(name)) ? Null : new GamehostLoggerCore(name, settings.Verbosity);
    }

    public override bool IsEnabled(LoggerVerbosity level) => level >= verbosity || level == LoggerVerbosity.Error;

    public override void Write(LoggerVerbosity level, string message, ReadOnlySpan<object?> args)
    {
        var platformLevel = level switch
        {
            LoggerVerbosity.Warning => LogLevel.Warning,
            LoggerVerbosity.Error => LogLevel.Error,
            _ => LogLevel.Info,
        };
        Log.Write(platformLevel, $"[{title}]: {LogText.Fill(message, args)}");
    }
}
