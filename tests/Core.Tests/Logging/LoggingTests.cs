/*
 * Checks the way of a message from a named logger to the log, which Log.Capture collects for
 * comparison. LoggingService hands out loggers and connects them to cores made by the factories
 * added to it. A GamehostLoggerCore drops what lies below its verbosity and writes the rest as
 * "[name]: message". LoggerSettings, parsed from JSON, decide which names get the silent
 * LoggerCore.Null instead.
 */
namespace Kelvarn.Tests;

using Miravoll.Logging;
using Miravoll.Logging.Gamehost;

public class LoggingTests
{
    [Fact]
    public void A_logger_made_early_speaks_while_there_is_a_factory()
    {
        using var log = Log.Capture();
        var service = new LoggingService();
        var logger = service.GetLogger("Kelvarn.Systems.MapSystem");
        // With no factory present the message is dropped, not kept for later: the expected lines
        // hold only the one written inside the using block.
        logger.Error("too early");

        using (service.AddFactory(GamehostLoggerCore.Factory(new LoggerSettings())))
            logger.Info("{0} tiles", 12);
        logger.Error("too late");

        // The prefix is the part of the name after the last dot, so "Kelvarn.Systems.MapSystem"
        // writes as "[MapSystem]".
        Assert.Equal([(LogLevel.Info, "[MapSystem]: 12 tiles")], log.Lines);
        Assert.Same(logger, service.GetLogger("Kelvarn.Systems.MapSystem"));
    }

    [Theory]
    [InlineData(LoggerVerbosity.Debug, "debug info warning error")]
    [InlineData(LoggerVerbosity.Warning, "warning error")]
    [InlineData(LoggerVerbosity.Error, "error")]
    public void The_verbosity_leaves_out_what_matters_less(LoggerVerbosity verbosity, string written)
    {
        using var log = Log.Capture();
        var logger = new Logger("Plain");
        logger.SetLoggerCore(new GamehostLoggerCore("Plain", verbosity));

        logger.Debug("debug");
        logger.Info("info");
        logger.Warn("warning");
        logger.Error("error");

        Assert.Equal(written.Split(' ').Select(each => $"[Plain]: {each}"), log.Lines.Select(line => line.Message));
    }

    [Fact]
    public void Braces_in_a_message_do_no_harm()
    {
        using var log = Log.Capture();
        var logger = new Logger("Chat");
        logger.SetLoggerCore(new GamehostLoggerCore("Chat", LoggerVerbosity.Debug));

        logger.Info("he wrote {smile}");
        // "{smile}" is no valid placeholder, so the text stays unformatted and the argument
        // follows in brackets, which keeps it from being lost.
        logger.Info("he wrote {smile} to {0}", "her");

        Assert.Equal(
            ["[Chat]: he wrote {smile}", "[Chat]: he wrote {smile} to {0} (her)"], log.Lines.Select(line => line.Message));
    }

    [Fact]
    public void Each_factory_serves_until_its_own_end()
    {
        using var log = Log.Capture();
        var service = new LoggingService();
        var logger = service.GetLogger("Map");
        // A factory that answers with the null core does not end the search: "a" goes on to First,
        // which was added before Second and therefore wins.
        var quiet = service.AddFactory(_ => LoggerCore.Null);
        var first = service.AddFactory(_ => new GamehostLoggerCore("First", LoggerVerbosity.Debug));
        using var second = service.AddFactory(_ => new GamehostLoggerCore("Second", LoggerVerbosity.Debug));

        logger.Info("a");
        first.Dispose();
        // Ending a factory twice must not take away another one, so "b" still reaches Second.
        first.Dispose();
        logger.Info("b");
        quiet.Dispose();

        Assert.Equal(["[First]: a", "[Second]: b"], log.Lines.Select(line => line.Message));
    }

    [Fact]
    public void Settings_silence_loggers_by_name()
    {
        var settings = LoggerSettings.Parse("""{"Verbosity":2,"IgnoreFilters":["Kelvarn.Map?"]}""");
        var factory = GamehostLoggerCore.Factory(settings);

        // The question mark stands for exactly one character: "Kelvarn.Maps" is silenced, while
        // "Kelvarn.Map" keeps its warnings.
        Assert.Same(LoggerCore.Null, factory("Kelvarn.Maps"));
        // No filter given here matches this name, so the factory silences it by a rule of its own.
        Assert.Same(LoggerCore.Null, factory("Kelvarn.Editor.Tool"));
        Assert.False(factory("Kelvarn.Map").IsEnabled(LoggerVerbosity.Info));
        Assert.True(factory("Kelvarn.Map").IsEnabled(LoggerVerbosity.Warning));
    }

    [Theory]
    [InlineData(null, 0)]
    [InlineData("", 0)]
    [InlineData("null", 0)]
    [InlineData("""{"IgnoreFilters":null}""", 0)]
    [InlineData("""{"IgnoreFilters":[null]}""", 0)]
    [InlineData("{broken", 1)]
    [InlineData("""{"Verbosity":"loud"}""", 1)]
    public void Settings_that_say_nothing_are_the_defaults(string? json, int warnings)
    {
        using var log = Log.Capture();
        var settings = LoggerSettings.Parse(json);

        // A filter list of null, or one that holds only null, comes out as an empty list. Text
        // that is missing is accepted silently, while text that cannot be parsed costs one
        // warning.
        Assert.Equal((LoggerVerbosity.Debug, 0), (settings.Verbosity, settings.IgnoreFilters.Count));
        Assert.Equal(warnings, log.Lines.Count(line => line.Level == LogLevel.Warning));
    }
}
