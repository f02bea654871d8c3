namespace Miravoll.Logging;

/// <summary>The loggers of the program: <c>static readonly ILog log = LogManager.GetLogger&lt;MapSystem&gt;();</c></summary>
public static class LogManager
{
    static readonly LoggingService service = new();

    public static Logger GetLogger<T>() => GetLogger(typeof(T));

    public static Logger GetLogger(Type type) => service.GetLogger(type.FullName ?? type.Name);

    public static IDisposable AddFactory(Func<string, LoggerCore?> createLoggerCore) => service.AddFactory(createLoggerCore);
}
