namespace Miravoll.Logging;

public enum LoggerVerbosity
{
    Debug,
    Info,
    Warning,
    Error,
}

/// <summary>Takes messages with places for arguments, {0} and so on. Without arguments a message stays as it is.</summary>
public interface ILog
{
    void Debug(string message, params ReadOnlySpan<object?> args);

    void Info(string message, params ReadOnlySpan<object?> args);

    void Warn(string message, params ReadOnlySpan<object?> args);

    void Error(string message, params ReadOnlySpan<object?> args);
}
