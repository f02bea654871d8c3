/*
 * Gives the web server's logging a provider whose writers pass messages on to Kelvarn.Log, with
 * the category's name in front. What is below a warning is dropped.
 */
namespace Kelvarn.Service;

using Microsoft.Extensions.Logging;
using Level = Microsoft.Extensions.Logging.LogLevel;

/// <summary>Brings the web server's warnings and errors into the log of the program.</summary>
sealed class LogBridge : ILoggerProvider
{
    public ILogger CreateLogger(string categoryName) => new Writer(categoryName);

    public void Dispose() { }

    sealed class Writer(string name) : ILogger
    {
        public IDisposable? BeginScope<TState>(TState state) where TState : notnull => null;

        public bool IsEnabled(Level logLevel) => logLevel >= Level.Warning;

        /// <summary>
        /// The level is checked here too, since a caller can log without asking IsEnabled first.
        /// Errors and critical messages both go on as errors, together with their exception.
        /// </summary>
        public void Log<TState>(
            Level logLevel, EventId eventId, TState state, Exception? exception, Func<TState, Exception?, string> formatter)
        {
            if (logLevel == Level.Warning)
                Kelvarn.Log.Warning($"[{name}] {formatter(state, exception)}");
            else if (IsEnabled(logLevel))
                Kelvarn.Log.Error($"[{name}] {formatter(state, exception)}", exception);
        }
    }
}
