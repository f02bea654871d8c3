/*
 * Tests the window in which conditions for the log are typed in, kept and removed. Its parts are
 * tapped by their place on the screen, so a change of layout needs new numbers here. Preferences
 * go to a temporary path of their own for each test.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using XKCore;

public sealed class LoggerOverlayTests : InterfaceFixture
{
    readonly Preferences preferences = new(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName()));

    public LoggerOverlayTests() => Game.Set(preferences);

    [Fact]
    public void Developers_choose_what_the_log_says_while_nothing_else_can_be_touched()
    {
        var clicks = 0;
        Show(new Button { Place = Place.Fill, Clicked = () => clicks++, Children = [new Image { Place = Place.Fill }] });
        var window = LoggerConfigurationOverlay.InstantiateWindow();
        // Opening it a second way must give the window that is already there.
        Assert.Same(window, LogsConfig.InstantiateConfigurationWindow());
        Frames(2);

        Tap(70, 306);
        Type("Net");
        Tap(330, 306);
        Type("Chat");
        Tap(420, 306);
        Frames(1);
        Assert.Equal("Net & Chat", Assert.Single(XKDebug.Config.Conditions).ToString());
        Assert.Contains("Chat", preferences.GetString("LoggerConfig"));

        // Moved by its title, so that the button on the condition stands elsewhere too.
        Send(InputKind.Press, 100, 24);
        Send(InputKind.Move, 120, 74);
        Send(InputKind.Move, 150, 124);
        Send(InputKind.Release, 150, 124);
        Frames(2);
        // The drag went from 100,24 to 150,124, so everything in the window is now 50 further
        // right and 100 lower.
        Tap(22 + 50, 144 + 100);
        Frames(1);
        Assert.Empty(XKDebug.Config.Conditions);

        Tap(600, 1000);
        Assert.Equal(0, clicks);
        Tap(429 + 50, 24 + 100);
        Frames(1);
        Assert.False(window.IsAlive);
        Tap(600, 1000);
        Assert.Equal(1, clicks);
    }

    public override void Dispose()
    {
        // The configuration is static and would otherwise carry conditions into later tests.
        XKDebug.Config.ResetToDefaults();
        base.Dispose();
    }
}
