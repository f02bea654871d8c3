/*
 * Checks how experience and VIP points are turned into levels and into progress within a level. In
 * both tables a row holds the total at which its level ends, not the one at which it begins, so
 * the start of a level comes from the row before it. Experience levels share one table for several
 * tracks, told apart by the beginning of their keys, such as Hero_. VIP levels have a table of
 * their own, and their bonuses are looked up by level.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using static Tuning;

public class LevelTests
{
    static readonly ExperienceLevelDefinition levels = Load(new ExperienceLevelDefinition(), "experience_levels", Map(
        ("Hero_1", Map(("XP", 100))), ("Hero_2", Map(("XP", 300))), ("Hero_3", Map(("XP", 600))),
        ("Player_1", Map(("XP", 50))), ("Player_2", Map(("XP", 50)))));

    /// <summary>
    /// At 100 the level is already 2, but the threshold is still 0, because it is the largest total
    /// strictly below the experience: 300 gives 100, 600 gives 300. Once the total of maxLevel is
    /// reached there is no level, hence null.
    /// </summary>
    [Theory]
    [InlineData(0, 3, 1, 0)]
    [InlineData(99, 3, 1, 0)]
    [InlineData(100, 3, 2, 0)]
    [InlineData(599, 3, 3, 300)]
    [InlineData(600, 3, null, 300)]
    [InlineData(300, 2, null, 100)]
    public void Experience_decides_the_level(int experience, int maxLevel, int? level, int threshold)
    {
        Assert.Equal(level, levels.GetExperienceLevelDefinitionByExperience("Hero_", experience, maxLevel)?.Level);
        Assert.Equal(threshold, levels.GetPrevExperienceLevelDefinitionByXPRequired(experience, "Hero_"));
    }

    [Fact]
    public void Each_track_has_its_highest_level()
    {
        Assert.Equal(3, levels.Highest.Get("Hero_")!.Level);
        // Player_2 needs the same 50 as Player_1, so it does not count as higher: the XP decides,
        // not the number in the key.
        Assert.Equal(1, levels.Highest.Get("Player_")!.Level);
        Assert.Equal(300, levels.GetExperienceLevelRequired(2, "Hero_"));
        Assert.Throws<InvalidDataException>(() =>
            Load(new ExperienceLevelDefinition(), "experience_levels", Map(("Hero", Map()))));
    }

    /// <summary>
    /// Level 3 runs from 300 to 600: 450 has gained 150 of 300. 120 would be 180 short of its start
    /// and is held at 0.
    /// </summary>
    [Theory]
    [InlineData(1, 40, 40, 100)]
    [InlineData(3, 450, 150, 300)]
    [InlineData(3, 120, 0, 300)]
    public void Experience_leads_through_a_level_and_nobody_has_less_than_none(int level, int experience, int gained, int span) =>
        Assert.Equal((gained, span), levels.GetProgress(level, experience, "Hero_"));

    /// <summary>
    /// Levels may have gaps: 300 ends VIP_1, and the next row is VIP_10. That last row needs no
    /// points and holds for any higher total, where the hero track gives null.
    /// </summary>
    [Theory]
    [InlineData(99, 0)]
    [InlineData(100, 1)]
    [InlineData(300, 10)]
    [InlineData(1_000_000, 10)]
    public void Points_decide_the_VIP_level(long points, int level)
    {
        var table = Load(new VIPLevelTable(), "vip_levels", Map(
            ("VIP_0", Map(("VIP_Points", 100))), ("VIP_1", Map(("VIP_Points", 300))), ("VIP_10", Map())));
        Assert.Equal(level, table.GetVIPLevelByPoints(points)!.Level);
    }

    /// <summary>
    /// The gain is not capped: 900 - 100 = 800 of a span of 200. Level 3 has no row, so 900 - 300 =
    /// 600 serves as gain and span alike.
    /// </summary>
    [Theory]
    [InlineData(1, 40, 40, 100)]
    [InlineData(2, 150, 50, 200)]
    [InlineData(2, 900, 800, 200)]
    [InlineData(3, 900, 600, 600)]
    public void Points_lead_through_a_VIP_level(int level, long points, long gained, long span)
    {
        var table = Load(new VIPLevelTable(), "vip_levels", Map(("VIP_1", Map(("VIP_Points", 100))), ("VIP_2", Map(("VIP_Points", 300)))));
        Assert.Equal((gained, span), table.GetProgress(level, points));
    }

    [Fact]
    public void A_VIP_level_without_bonuses_is_a_warning()
    {
        using var log = Log.Capture();
        var bonuses = Load(new VIPBonusTable(), "vip_bonus", Map(("a", Map(("VIP_Level", 2), ("Bonus_Type", "faster")))));

        Assert.Equal("faster", Assert.Single(bonuses.ByLevel.Get(2)).BonusType);
        Assert.Empty(bonuses.ByLevel.Get(3));
        // Only the level without bonuses is logged; the lookup of level 2 leaves no line.
        Assert.Equal("[GetVIPBonusDefinitionsByLevel]Could not get definitions, level=3", Assert.Single(log.Lines).Message);
    }
}
