namespace XKCore;

using Kelvarn;

/// <summary>Puts the tags before a message and hands it to its sink. Warnings and errors always get there.</summary>
public abstract class Logger
{
    public void Write(LogLevel kind, ReadOnlySpan<LogTag> tags, string message, ReadOnlySpan<object?> args)
    {
        if (kind > LogLevel.Info || XKDebug.Config.MessageEnabled(tags))
            HandleLogMessage(kind, Prefix(tags) + message, args);
    }

    /// <summary>Without arguments the text is to be written as it stands.</summary>
    protected abstract void HandleLogMessage(LogLevel kind, string text, ReadOnlySpan<object?> args);

    static string Prefix(ReadOnlySpan<LogTag> tags) => tags switch
    {
        [] => "",
        [var only] => $"[{only}] ",
        [var first, .. var others] => $"[{first}]{Prefix(others)}",
    };
}

/// <summary>Writes to the platform's log.</summary>
public sealed class GamehostBasedLogger : Logger
{
    protected override void HandleLogMessage(LogLevel kind, string text, ReadOnlySpan<object?> args) =>
        Log.Write(kind, LogText.Fill(text, args));
}
