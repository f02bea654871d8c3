/*
 * Checks how game settings are read from a package into a GameConfigDefinition and then asked for
 * by key. Each test loads a small gameconfig table and calls Get with the type it expects. The
 * second one also captures the log, because a bad setting is reported there and dropped while the
 * rest of the table stays usable.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using static Kelvarn.Definitions.GameConfigKey;
using static Tuning;

public class GameConfigTests
{
    [Fact]
    public void Settings_are_read_as_the_type_of_their_key()
    {
        var config = GameConfigDefinition.Read(Package(("gameconfig", Map(
            ("starting_gold", 2.7), ("time_cost_hour", 3), ("wave_attack_reminder_seconds", 60), ("min_client_version", null),
            ("pvp_arena", "arena_1")))));

        // 2.7 is cut to 2, where rounding would give 3.
        Assert.Equal(
            (2, 3f, 60L),
            (config.Get<int>(starting_gold), config.Get<float>(time_cost_hour), config.Get<long>(wave_attack_reminder_seconds)));
        Assert.Null(config.Get<string>(min_client_version));
        Assert.Equal("arena_1", config.Get<string>(pvp_arena));
        // The type must be that of the key: 3 would fit an int, but this setting is kept as a
        // float.
        Assert.Throws<InvalidCastException>(() => config.Get<int>(time_cost_hour));
        Assert.Throws<KeyNotFoundException>(() => config.Get<int>(starting_oil));
    }

    [Fact]
    public void A_setting_that_makes_no_sense_is_logged_and_the_others_count()
    {
        using var log = Log.Capture();
        var config = GameConfigDefinition.Read(Package(("gameconfig", Map(
            ("starting_gold", "5"), ("Starting_Oil", 5), ("hero_auto_advance", 1), ("starting_steel", 7)))));

        Assert.Equal(7, config.Get<int>(starting_steel));
        Assert.Throws<KeyNotFoundException>(() => config.Get<int>(starting_gold));
        Assert.Equal("[GameConfigDefinition] Parse failed for Value starting_gold", log.Lines[0].Message);
        Assert.Equal("[GameConfigDefinition] Couldn't parse the value Starting_Oil ", log.Lines[2].Message);
        // Four settings leave five lines, so a single one can be logged more than once.
        Assert.Equal(5, log.Lines.Count);
    }
}
