namespace Kelvarn;

public enum LogLevel
{
    Debug,
    Info,
    Warning,
    Error,
}

/// <summary>The platform's log: one line an entry, from any thread. Named loggers stand on top of it.</summary>
public static class Log
{
    static readonly AsyncLocal<Captured?> captured = new();

    /// <summary>
    /// Where lines go that nobody captures, in the whole process. A program chooses it before it does anything else.
    /// </summary>
    public static Action<LogLevel, string> Output { get; set; } = Show;

    public static void Info(string message) => Write(LogLevel.Info, message);

    public static void Warning(string message) => Write(LogLevel.Warning, message);

    public static void Error(string message, Exception? error = null) =>
        Write(LogLevel.Error, error is null ? message : $"{message}: {error}");

    public static void Write(LogLevel level, string message)
    {
        if (captured.Value is { } lines)
            lines.Add(level, message);
        else
            Output(level, message);
    }

    /// <summary>Shows it in the terminal.</summary>
    public static void Show(LogLevel level, string message) => Console.Error.WriteLine(Line(level, message));

    internal static string Line(LogLevel level, string message) => $"{level.ToString().ToLowerInvariant()} {message}";

    /// <summary>Collects what this flow of control, and whatever it starts, writes until the result is disposed.</summary>
    public static Captured Capture() => captured.Value = new Captured(captured.Value);

    public sealed class Captured : IDisposable
    {
        readonly Captured? outer;
        readonly List<(LogLevel Level, string Message)> lines = [];

        internal Captured(Captured? outer) => this.outer = outer;

        public IReadOnlyList<(LogLevel Level, string Message)> Lines
        {
            get { lock (lines) return [.. lines]; }
        }

        internal void Add(LogLevel level, string message)
        {
            lock (lines)
                lines.Add((level, message));
        }

        public void Dispose() => captured.Value = outer;
    }
}
