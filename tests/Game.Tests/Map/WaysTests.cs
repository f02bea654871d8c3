namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Map;

/// <summary>How the player finds places on the map.</summary>
public class WaysTests
{
    [Theory]
    [InlineData("12", "12")]
    [InlineData("-1 2", "12")]
    [InlineData("\u0661\u0662\u06F3", "123")]
    [InlineData("north", "")]
    public void A_place_can_be_written_in_the_digits_of_any_script(string typed, string read) =>
        Assert.Equal(read, LocationInputPopupController.ToEnglishNumber(typed));

    // Straight up, too: there a line has no slope.
    [Theory]
    [InlineData(0, 1)]
    [InlineData(0, -2)]
    [InlineData(5, 0)]
    [InlineData(-3, 0.1f)]
    [InlineData(1, 1)]
    public void An_arrow_lies_on_the_way_to_its_target_and_between_the_bars(float x, float y)
    {
        var (way, area) = (new Vector2(x, y), new Vector2(640, 1136));
        var place = DirectionalArrowController.ClampToBounds(way, area);
        Assert.Equal(1, Vector2.Dot(Vector2.Normalize(place), Vector2.Normalize(way)), 4);
        Assert.InRange(MathF.Abs(place.X), 0, 240);
        Assert.InRange(MathF.Abs(place.Y), 0, 440);
        Assert.True(place.Length() > 150);
    }

    // At the right edge, at the upper one, on the same spot, and far enough apart.
    [Theory]
    [InlineData(194, 100, 194, 90, 194, 154)]
    [InlineData(-20, 368, 10, 368, -54, 368)]
    [InlineData(-194, 0, -194, 0, -194, 64)]
    [InlineData(194, 100, -194, 100, 194, 100)]
    public void Arrows_that_point_the_same_way_stand_side_by_side(float x, float y, float otherX, float otherY, float right, float up) =>
        Assert.Equal(new Vector2(right, up), DirectionalArrowController.StepAside(new(x, y), new(otherX, otherY), new(640, 1136)));

    // A reward lies at the right, from 154 to 224 units beside the middle; an arrow is 58 wide.
    [Fact]
    public void Arrows_keep_clear_of_a_reward_beside_the_ranking()
    {
        var area = new Vector2(640, 1136);
        var first = DirectionalArrowController.ClampToBounds(new(5, -1), area, 86);
        var second = DirectionalArrowController.StepAside(DirectionalArrowController.ClampToBounds(new(5, -1.1f), area, 86), first, area, 86);
        Assert.InRange(first.X, 0, 154 - 29);
        Assert.InRange(second.X, 0, 154 - 29);
        Assert.True(Vector2.Distance(first, second) >= 58);
    }
}
