/*
 * Checks how CostMap records what stands on the ground. Each cell has a cost, which adds up over
 * the structures covering it, and a clearance, which tells how far the nearest blocked cell is.
 * Both are also kept separately by side and by heavy or light movers, which the last test checks
 * on the bare data types.
 */
namespace Kelvarn.Tests.Navigation;

using Kelvarn.AI.Nav;
using Kelvarn.AI.Platoons;

public class CostMapTests
{
    static Blockers.Structure Structure(int x, int z, int width = 1, int length = 1, BattleRole role = BattleRole.Defender) =>
        new(new Blockers.Anchor(x, z), new Blockers.Size(width, length), BlockerType.Heavy, role);

    /// <summary>
    /// The clearances match the straight distance to the obstacle rounded up: (12, 8) is 2.83 away
    /// and gets 3, (13, 11) is 3.16 away and gets 4.
    /// </summary>
    [Theory]
    [InlineData(10, 10, 200, 0)]
    [InlineData(11, 10, 0, 1)]
    [InlineData(11, 11, 0, 2)]
    [InlineData(8, 11, 0, 3)]
    [InlineData(12, 8, 0, 3)]
    [InlineData(13, 11, 0, 4)]
    [InlineData(10, 14, 0, 4)]
    public void An_obstacle_narrows_the_cells_around_it(int x, int z, int cost, int clearance)
    {
        var map = new CostMap(30, 20);
        map.AddObstacles([Structure(10, 10)]);

        Assert.Equal(cost, map.GetCost(x, z));
        Assert.Equal(clearance, map.GetClearance(x, z));
        // A heavy structure of the defender does not narrow the clearance kept for heavy
        // attackers' structures.
        Assert.Equal(CostMap.MaxClearance, map.GetDataCost(x, z).Clearance.HeavyAttackerClearance);
    }

    [Fact]
    public void The_ground_of_a_removed_building_is_free_except_for_what_else_stands_there()
    {
        var map = new CostMap(20, 20);
        // The building covers x 5 to 7 and z 5 to 6 at a cost of 100. It shares (7, 6) with the
        // obstacle of 200, hence 300 there.
        map.AddBuilding(7, Structure(5, 5, width: 3, length: 2, role: BattleRole.Attacker));
        map.AddObstacles([Structure(7, 6)]);

        Assert.Equal(100, map.GetCost(5, 6));
        Assert.Equal(0, map.GetCost(5, 7));
        Assert.Equal(300, map.GetCost(7, 6));

        map.RemoveBuilding(7);
        // Removing it again must not subtract its cost a second time.
        map.RemoveBuilding(7);

        Assert.Equal(0, map.GetCost(5, 6));
        Assert.Equal(200, map.GetCost(7, 6));
        Assert.Equal(2, map.GetClearance(5, 6));
        Assert.False(map.LookUpBuilding(7, out _));
    }

    [Fact]
    public void What_reaches_over_the_border_blocks_the_cells_inside()
    {
        var map = new CostMap(8, 8);
        // Of the first structure only x 0 to 1 and z 6 to 7 lie on the map; the second lies wholly
        // outside and is accepted without effect.
        map.AddObstacles([Structure(-2, 6, width: 4, length: 5), Structure(20, 20)]);

        Assert.Equal(200, map.GetCost(1, 7));
        // A cell off the map can be asked for too, and counts as blocked here.
        Assert.Equal(200, map.GetCost(-5, 1000));
        Assert.Equal(0, map.GetCost(2, 7));
        Assert.Equal(1, map.GetClearance(1, 5));
    }

    // Columns: everything, then heavy and light attacker, then heavy and light defender.
    [Theory]
    [InlineData(BlockerType.Heavy, BattleRole.Attacker, "11111")]
    [InlineData(BlockerType.Light, BattleRole.Attacker, "11000")]
    [InlineData(BlockerType.Heavy, BattleRole.Defender, "11111")]
    [InlineData(BlockerType.Light, BattleRole.Defender, "10010")]
    [InlineData(BlockerType.Heavy, BattleRole.All, "00000")]
    public void Light_blockers_stop_only_the_heavy_movers_of_their_own_side(BlockerType type, BattleRole role, string stopped)
    {
        var cost = new CostMap.CostData();
        cost.AccumulateCost(type, role, 1);
        var clearance = new CostMap.ClearanceData(1);
        // Narrowing to 0 affects only the movers for whom the cost is not zero. Clearance starts
        // at 1, so 1 - clearance gives the same digits as the cost.
        clearance.Narrow(cost, 0);

        Assert.Equal(stopped, string.Concat(
            cost.GetTotalCost(),
            cost.GetCostForAttackerHeavy(), cost.GetCostForAttackerLight(),
            cost.GetCostForDefenderHeavy(), cost.GetCostForDefenderLight()));
        Assert.Equal(stopped, string.Concat(
            1 - clearance.GetTotalClearance(),
            1 - clearance.GetClearanceForAttackerHeavy(), 1 - clearance.GetClearanceForAttackerLight(),
            1 - clearance.GetClearanceForDefenderHeavy(), 1 - clearance.GetClearanceForDefenderLight()));
    }
}
