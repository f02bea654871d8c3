namespace Miravoll.Logging;

using System.Text.Json;
using Kelvarn;
using Miravoll.Utility;

/// <summary>
/// What a developer wants to read. Loggers whose names match a filter are silent;
/// in it * stands for anything, ? for one character.
/// </summary>
public sealed record LoggerSettings
{
    public LoggerVerbosity Verbosity { get; init; }

    public IReadOnlyList<string> IgnoreFilters { get; init; } = [];

    /// <summary>Settings that can't be read are the defaults, with a warning: a game without its log is hard to mend.</summary>
    public static LoggerSettings Parse(string? json)
    {
        if (string.IsNullOrEmpty(json))
            return new LoggerSettings();
        try
        {
            var settings = JsonSerializer.Deserialize<LoggerSettings>(json) ?? new LoggerSettings();
            return settings with { IgnoreFilters = [.. settings.IgnoreFilters.EmptyIfNull().WhereNotNull()] };
        }
        catch (JsonException error)
        {
            Log.Warning($"[LoggerSettings] can't be read, everything is logged: {error.Message}");
            return new LoggerSettings();
        }
    }
}
