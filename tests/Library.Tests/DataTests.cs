/*
 * Tests how values in a map are converted to smaller types, and when the handler gives a map,
 * nothing, or nothing with a line in the log.
 */
namespace Kelvarn.Tests;

using Quorvel.App;
using XKCore;

public sealed class DataTests : GameFixture
{
    [Fact]
    public void Numbers_that_do_not_fit_are_told_to_the_librarys_log()
    {
        using var log = Log.Capture();
        var map = new MsgPackMap();
        map.SetValue("n", 3_000_000_000u);
        map.SetValue("long", 1L << 40);
        // As an int, 3000000000 wraps round to 3000000000 - 4294967296 = -1294967296 and is
        // logged. The long loses digits as a float, yet adds no line.
        Assert.Equal((-1_294_967_296, 1.0995116E12f, 1), (map.GetInt("n", 0), map.GetFloat("long", 0), map.GetVersion()));
        Assert.Equal("n: converting uint to int may result in data loss, value 3000000000.", Assert.Single(log.Lines).Message);
    }

    [Fact]
    public void An_inventory_is_left_to_the_game_and_what_can_not_be_read_is_nothing()
    {
        using var log = Log.Capture();
        var driver = new MsgPackHandler();
        byte[] map = [0x81, 0xA1, (byte)'a', 5];
        Assert.Equal(5, driver.Deserialize<MsgPackMap>(Category.PLAYER, "any", map)!.GetInt("a", 0));
        // The untyped call leaves this type alone and logs nothing, while the typed call below
        // reads the same bytes.
        Assert.Null(driver.Deserialize(Category.APPLICATION, "inventory", map));
        Assert.Equal(5, driver.Deserialize<MsgPackMap>(Category.APPLICATION, "inventory", map)!.GetInt("a", 0));
        Assert.Empty(log.Lines);
        Assert.Null(driver.Deserialize(Category.PLAYER, "any", map[..2]));
        Assert.StartsWith("Unable to deserialize, category=PLAYER, type=any.", Assert.Single(log.Lines).Message);
    }
}
