namespace Miravoll.Logging;

using Miravoll.Utility;

/// <summary>Where the messages of one logger go.</summary>
public abstract class LoggerCore
{
    /// <summary>Nowhere.</summary>
    public static LoggerCore Null { get; } = new NullLoggerCore();

    // Loggers come and go on any thread, which C# events allow.
    public event EventHandler? ConfigurationUpdated;

    public abstract bool IsEnabled(LoggerVerbosity level);

    public abstract void Write(LoggerVerbosity level, string message, ReadOnlySpan<object?> args);

    /// <summary>Tells the loggers that other levels are enabled now.</summary>
    public void RaiseConfigurationUpdated() => ConfigurationUpdated.Raise(this);

    sealed class NullLoggerCore : LoggerCore
    {
        public override bool IsEnabled(LoggerVerbosity level) => false;

        public override void Write(LoggerVerbosity level, string message, ReadOnlySpan<object?> args) { }
    }
}
