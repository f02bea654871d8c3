namespace Kelvarn.Battle;

using Kelv.Systems;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.Systems;

/// <summary>Brings the armies of the player's battle onto the field, and keeps his hero cards up to date.</summary>
public sealed class UnitControllerRoyale : UnitControllerBase
{
    public required BattleBuildingInteractionController Buildings { get; init; }

    static BattleBottomHudController? Orders => BottomHudSystem.Instance.CurrentHud as BattleBottomHudController;

    public override void SpawnPlatoons()
    {
        var data = BattleSystem.Instance.CurrentBattleData!;
        Battle.Place(
            new LineUp(data.OffenseHeroes, data.OffensePlatoons, data.OffensePositions),
            new LineUp(data.DefenseHeroes, data.DefensePlatoons, data.DefensePositions),
            Buildings.LoadDefenderBuildings(data.BattleType, data.DefenseBuildingSlots));
    }

    public override void SpawnPlatoon(PlatoonSpawned spawned)
    {
        base.SpawnPlatoon(spawned);
        if (spawned is { Platoon.Role: BattleRole.Attacker, PlatoonData.PlatoonMetaData: BattleHeroMetaData })
            Orders?.LoadCard(spawned);
    }

    public override void OnPlatoonDamaged(PlatoonDamagedEvent damaged) => Orders?.OnDamage(damaged.PlatoonId, damaged.Damage);

    public override void OnPlatoonHealed(PlatoonHealedEvent healed) => Orders?.OnHeal(healed.PlatoonId, healed.Heal);

    public override void OnPlatoonDestroyed(AIGuid platoonId)
    {
        base.OnPlatoonDestroyed(platoonId);
        Orders?.DisableCard(platoonId);
    }

    protected override void Started() =>
        Battle.SimulationSteps = (int)BattleSystem.Instance.GetCurrentSpeedup().Multiplier;
}
