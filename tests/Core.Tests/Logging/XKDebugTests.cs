/*
 * Checks which messages XKDebug lets through to the log and how its configuration is stored as
 * JSON. Information passes or not by the Enabled setting and the tag conditions, while warnings
 * and errors pass regardless. XKDebug.Config is static, so the tests that change it share it, and
 * Dispose resets it after each one.
 */
namespace Kelvarn.Tests;

using XKCore;

public sealed class XKDebugTests : IDisposable
{
    static readonly LogTag net = new("Net");
    static readonly LogTag chat = new("Chat");
    static readonly LogTag ui = new("UI");

    readonly Log.Captured log = Log.Capture();

    IEnumerable<string> Written => log.Lines.Select(line => line.Message);

    public void Dispose()
    {
        XKDebug.Config.Load(null);
        log.Dispose();
    }

    [Fact]
    public void Information_needs_a_condition_with_none_but_its_own_tags()
    {
        // The condition is met once a message bears both tags, in whatever order and with others
        // beside them. Net alone is not enough, so the first message is dropped.
        XKDebug.Config.AddCondition(net, chat);

        XKDebug.Log(net, "dropped");
        XKDebug.Log([chat, net], "joined");
        XKDebug.LogFormat([net, ui, chat], "x={0}", 5);
        // A message without tags needs no condition, and without arguments its braces are left as
        // they are.
        XKDebug.Log("untagged {0}");

        Assert.Equal(["[Chat][Net] joined", "[Net][UI][Chat] x=5", "untagged {0}"], Written);

        // A condition without tags asks for nothing, so a message tagged only UI now meets it.
        XKDebug.Config.AddCondition();
        XKDebug.Log(ui, "a condition without tags");
        Assert.Contains("[UI] a condition without tags", Written);
    }

    [Fact]
    public void Warnings_and_errors_are_always_written()
    {
        XKDebug.Config.Enabled = LogsEnable.ForceNone;

        XKDebug.Log("dropped");
        XKDebug.LogWarning(net, "slow");
        XKDebug.LogErrorFormat("lost {0}", "all");

        Assert.Equal([(LogLevel.Warning, "[Net] slow"), (LogLevel.Error, "lost all")], log.Lines);
    }

    [Fact]
    public void A_configuration_is_stored_and_read_back()
    {
        var config = new LogsConfig { Enabled = LogsEnable.ForceAll };
        config.AddCondition(net, chat);
        config.AddCondition(net, chat, ui);
        config.AddCondition(ui);
        // The order of tags does not matter here, but the set must match exactly: Net with Chat
        // goes, Net with Chat and UI stays.
        config.RemoveCondition(chat, net);

        var json = config.ToJson(indent: false);
        Assert.Equal("""{"enable":1,"conditions":[{"tags":["Net","Chat","UI"]},{"tags":["UI"]}]}""", json);

        var copy = new LogsConfig();
        copy.Load(json);
        Assert.Equal("Enable: ForceAll\nConditions: Net & Chat & UI; UI", copy.ToString());
    }

    [Theory]
    [InlineData("{broken")]
    [InlineData("null")]
    [InlineData("")]
    public void A_broken_configuration_is_the_built_in_one_and_a_warning(string json)
    {
        // Starting from ForceNone shows that a failed load replaces the old settings instead of
        // keeping them.
        var config = new LogsConfig { Enabled = LogsEnable.ForceNone };
        config.Load(json);

        Assert.Equal(new LogsConfig().ToString(), config.ToString());
        Assert.Single(log.Lines, line => line.Level == LogLevel.Warning);
    }
}
