namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>The bar over a building in which troops are trained.</summary>
public sealed class TrainingProgressBarController : BuildingBar
{
    Action? speedupAction;

    public TrainingProgressBarController() : base(Tone.Green, "troops") =>
        AddButton("SpeedUp", "speed_up", Tone.Amber, OnSpeedupClick).Active = true;

    public void Load(Action? speedup) => speedupAction = speedup;

    public void OnSpeedupClick() => speedupAction?.Invoke();
}

/// <summary>Looks after the troops that a building trains and shows their bar while there are any.</summary>
public sealed class TrainingProgressController : Component, IUpdated
{
    readonly TrainingProgressBarController controller = new() { Active = false };
    string playerBuildingInstanceId = "";

    public TrainingProgressController() => Children = [controller];

    /// <summary>Opens what makes the training faster.</summary>
    public Action? SpeedUpTraining { get; init; }

    TroopContractQueue? Queue =>
        PlayerSystem.Instance.PlayerTroopContracts.TroopContractQueues.GetValueOrDefault(playerBuildingInstanceId);

    public void Load(string buildingId, int height)
    {
        playerBuildingInstanceId = buildingId;
        Object.LocalPosition += new Vector3(0, height, 0);
        UpdateSlots();
    }

    public void UpdateSlots()
    {
        controller.Active = Queue is { QueuedContracts.Count: > 0 };
        controller.Load(SpeedUpTraining);
        UpdateSlotsProgress();
    }

    public void Update() => UpdateSlotsProgress();

    protected override void Started() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateSlots());

    /// <summary>Troops are trained one after another: those who wait have all of their time before them.</summary>
    void UpdateSlotsProgress()
    {
        if (Queue is not { QueuedContracts: { Count: > 0 } contracts })
            return;
        long remaining = 0, total = 0;
        foreach (var contract in contracts)
            (remaining, total) = (remaining + contract.GetTroopRemainingTime(), total + contract.Duration);
        controller.CurrentPercentage = total > 0 ? 1 - (float)remaining / total : 1;
        controller.RemainingTime = remaining;
    }
}
