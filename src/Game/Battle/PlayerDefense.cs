namespace Kelvarn.Player;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Server;
using Kelvarn.Systems;
using Lingrel;

public enum DefenseState
{
    repairing,
    idle,
}

/// <summary>Those who defend a place of the player.</summary>
/// <param name="DefenseRepairState">How long they are being repaired.</param>
public sealed record PlayerDefenseSquad(State<DefenseState>? DefenseRepairState);

/// <summary>Who defends the player's places.</summary>
public sealed class PlayerDefense
{
    public bool IsBaseUnderAttack => false;

    /// <summary>Those at the gate are being repaired.</summary>
    public bool IsRepairing => GetPlayerDefenseSquad()?.DefenseRepairState is { } repair && !repair.IsExpired();

    public IEnumerable<Activity> Activities =>
        GetPlayerDefenseSquad()?.DefenseRepairState is { } repair
        && PlayerSystem.Instance.PlayerHomebase.PlayerBuildingsByType.GetValueOrDefault("Gate") is [var gate, ..]
            ?
            [
                new Activity(ActivityKind.GateRepair, gate.InstanceId, repair)
                {
                    BuildingId = gate.InstanceId,
                    Title = gate.TuningBuilding.GetTitle(),
                    Status = Phrase.Key("SPEEDUP_POPUP_REPAIRING_STATUS"),
                    SpeedUp = new SpeedUp(InventoryItemDefinition.All, "Gate Repair", (item, count, buy, done) =>
                        RequestSystem.Instance.SpeedUpGateRepair(item, count, buy, done)),
                },
            ]
            : [];

    /// <summary>Those who defend the home base, if there are any.</summary>
    public PlayerDefenseSquad? GetPlayerDefenseSquad() => null;

    public void UpdatePlayerDefenses() { }

    /// <summary>The service tells who attacks the player.</summary>
    public void ProcessAttacker(object? data) { }
}
