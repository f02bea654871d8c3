/*
 * Runs one game from its stored preferences to the destruction of its log system and checks which
 * messages reach the captured log. The preferences are in place before GamehostLogManagerSystem is
 * created and placed, since both loggers are expected to follow them.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Miravoll.Logging;
using Miravoll.Logging.Gamehost;
using XKCore;

public sealed class LoggingTests : GameFixture
{
    [Fact]
    public void The_loggers_of_a_game_follow_its_preferences_until_it_ends()
    {
        using var log = Log.Capture();
        var preferences = new Preferences(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName()));
        Game.Set(preferences);
        preferences.SetString("Miravoll.Logging.LoggerSettings", """{"Verbosity":2}""");
        preferences.SetString("LoggerConfig", """{"enable":1,"conditions":[]}""");
        var system = new GamehostLogManagerSystem();
        Stage.Place(system.Object);
        var logger = LogManager.GetLogger<LoggingTests>();

        logger.Info("dropped");
        logger.Warn("kept");
        XKDebug.Log(new LogTag("Any"), "kept");
        XKDebug.Config.ResetToDefaults();
        XKDebug.Log(new LogTag("Any"), "dropped");
        // Destroying the system's object also silences the logger that was handed out earlier, so
        // even a warning is dropped now.
        system.Object.Destroy();
        logger.Warn("dropped");

        Assert.Equal(["[LoggingTests]: kept", "[Any] kept"], log.Lines.Select(line => line.Message));
        Assert.False(preferences.Has("LoggerConfig"));
    }
}
