/*
 * Passes messages to a replaceable core and keeps that core's answers about levels in four flags.
 * SetLoggerCore swaps the core; Refresh asks it again then, and whenever it raises
 * ConfigurationUpdated. Until the first swap the flags are false.
 */
namespace Miravoll.Logging;

using Miravoll.Utility;

/// <summary>The logger of one name. A message of a level that isn't enabled costs a look at a flag.</summary>
public sealed class Logger(string name) : ILog
{
    LoggerCore core = LoggerCore.Null;

    public event EventHandler? ConfigurationUpdated;

    public string Name { get; } = name;

    public bool IsDebugEnabled { get; private set; }

    public bool IsInfoEnabled { get; private set; }

    public bool IsWarnEnabled { get; private set; }

    public bool IsErrorEnabled { get; private set; }

    public void SetLoggerCore(LoggerCore? newCore)
    {
        // Without this, a replaced core would still hold this logger and call Refresh, and setting
        // the same core twice would refresh twice for each change.
        core.ConfigurationUpdated -= Refresh;
        core = newCore ?? LoggerCore.Null;
        core.ConfigurationUpdated += Refresh;
        // Subscribing alone doesn't read the levels, so the flags would still describe the
        // previous core.
        Refresh(this, EventArgs.Empty);
    }

    public void Debug(string message, params ReadOnlySpan<object?> args)
    {
        if (IsDebugEnabled)
            core.Write(LoggerVerbosity.Debug, message, args);
    }

    public void Info(string message, params ReadOnlySpan<object?> args)
    {
        if (IsInfoEnabled)
            core.Write(LoggerVerbosity.Info, message, args);
    }

    public void Warn(string message, params ReadOnlySpan<object?> args)
    {
        if (IsWarnEnabled)
            core.Write(LoggerVerbosity.Warning, message, args);
    }

    public void Error(string message, params ReadOnlySpan<object?> args)
    {
        if (IsErrorEnabled)
            core.Write(LoggerVerbosity.Error, message, args);
    }

    void Refresh(object? sender, EventArgs e)
    {
        IsDebugEnabled = core.IsEnabled(LoggerVerbosity.Debug);
        IsInfoEnabled = core.IsEnabled(LoggerVerbosity.Info);
        IsWarnEnabled = core.IsEnabled(LoggerVerbosity.Warning);
        IsErrorEnabled = core.IsEnabled(LoggerVerbosity.Error);
        // Comes after the flags, so handlers see the new values; it is raised even when none of
        // them changed.
        ConfigurationUpdated.Raise(this);
    }
}
