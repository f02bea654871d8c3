namespace Miravoll.Logging;

using Miravoll.Utility;

/// <summary>
/// One logger for each name, for good. Factories decide where its messages go and may come later: until then it is silent.
/// </summary>
public sealed class LoggingService
{
    readonly Lock gate = new();
    readonly Dictionary<string, Logger> loggers = [];
    readonly LinkedList<Func<string, LoggerCore?>> factories = [];

    public Logger GetLogger(string name)
    {
        lock (gate)
        {
            if (!loggers.TryGetValue(name, out var logger))
            {
                loggers.Add(name, logger = new Logger(name));
                logger.SetLoggerCore(ChooseCore(name));
            }
            return logger;
        }
    }

    /// <summary>Asked after the factories that are there already. Disposing the result takes it out again.</summary>
    public IDisposable AddFactory(Func<string, LoggerCore?> factory)
    {
        lock (gate)
        {
            var place = factories.AddLast(factory);
            Rewire();
            return Scope.Create(() => Remove(place));
        }
    }

    void Remove(LinkedListNode<Func<string, LoggerCore?>> place)
    {
        lock (gate)
        {
            factories.Remove(place);
            Rewire();
        }
    }

    void Rewire()
    {
        foreach (var logger in loggers.Values)
            logger.SetLoggerCore(ChooseCore(logger.Name));
    }

    /// <summary>The first factory that answers with a real core decides, and so does one that answers nothing.</summary>
    LoggerCore? ChooseCore(string name) =>
        factories.Select(factory => factory(name)).FirstOrDefault(core => core != LoggerCore.Null);
}
