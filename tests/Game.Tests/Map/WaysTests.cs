/*
 * Checks three small calculations that need neither stage nor service: reading typed digits,
 * rating a camp's level against the player's, and placing an arrow at the window's edge.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using Kelvarn.Map;

/// <summary>How the player finds places on the map.</summary>
public class WaysTests
{
    /// <summary>
    /// The escapes mix two Unicode blocks of Arabic digits. Signs, blanks and letters are dropped.
    /// </summary>
    [Theory]
    [InlineData("12", "12")]
    [InlineData("-1 2", "12")]
    [InlineData("\u0661\u0662\u06F3", "123")]
    [InlineData("north", "")]
    public void A_place_can_be_written_in_the_digits_of_any_script(string typed, string read) =>
        Assert.Equal(read, LocationInputPopupController.ToEnglishNumber(typed));

    /// <summary>
    /// For level 10 the camps 8 to 10 fit; beyond them each level counts one.
    /// </summary>
    [Theory]
    [InlineData(10, 0)]
    [InlineData(8, 0)]
    [InlineData(11, 1)]
    [InlineData(7, 1)]
    [InlineData(13, 3)]
    public void A_camp_suits_a_player_of_its_level_and_those_little_above_it(int camp, int misfit) =>
        Assert.Equal(misfit, PveGenericDefinition.GetMisfit(camp, playerLevel: 10));

    // Straight up, too: there a line has no slope.
    [Theory]
    [InlineData(0, 1, 0, 522)]
    [InlineData(5, 0, 274, 0)]
    [InlineData(-3, 0.3f, -274, 27.4f)]
    [InlineData(1, -4, 130.5f, -522)]
    public void An_arrow_stands_at_the_edge_of_the_window_on_the_way_to_its_target(float x, float y, float right, float up)
    {
        // Half the window is 320 by 568, and the arrow stays 46 inside. For (1, -4) the lower edge
        // comes first: 522 / 4 = 130.5 to the right.
        var place = DirectionalArrowController.AtEdge(new(x, y), new(640, 1136));
        Assert.Equal((right, up), (MathF.Round(place.X, 1), MathF.Round(place.Y, 1)));
    }
}
