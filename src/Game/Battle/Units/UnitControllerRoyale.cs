/*
 * Reads the current battle, which must be set before SpawnPlatoons runs, loads the defender's
 * buildings and hands both armies to Battle.Place together with the fortifications that this
 * yields.
 */
namespace Kelvarn.Battle;

using Kelvarn.Systems;

/// <summary>Brings the armies of the player's battle onto the field.</summary>
public sealed class UnitControllerRoyale : UnitControllerBase
{
    public required BattleBuildingInteractionController Buildings { get; init; }

    public override void SpawnPlatoons()
    {
        var data = BattleSystem.Instance.CurrentBattleData!;
        var fortifications = Buildings.LoadDefenderBuildings(data.BattleType, data.DefenseBuildingSlots);
        // One building that stands aside is enough. This is settled before anyone is placed.
        Crowd.StaysApart = data.DefenseBuildingSlots.Values.Any(building => Crowd.IsAside(building.Position));
        Battle.Place(
            new LineUp(data.OffenseHeroes, data.OffensePlatoons, data.OffensePositions),
            new LineUp(data.DefenseHeroes, data.DefensePlatoons, data.DefensePositions),
            fortifications);
    }

    /// <summary>
    /// The cast drops fractions: 1.5 would give 1 step.
    /// </summary>
    protected override void Started() =>
        Battle.SimulationSteps = (int)BattleSystem.Instance.GetCurrentSpeedup().Multiplier;
}
