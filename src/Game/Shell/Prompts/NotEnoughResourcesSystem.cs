namespace Kelvarn.Systems;

using Kelvarn.Definitions;
using Kelvarn.Engine;

/// <summary>How much more room the player needs for something.</summary>
public readonly record struct ResourceCapacityNeeded(string RequirementName, long CurrentCapacity, long RequiredAmount);

/// <summary>Tells whether the player can pay. Screens show by popups of their own what he lacks.</summary>
public sealed class NotEnoughResourcesSystem : SystemComponent<NotEnoughResourcesSystem>
{
    public static new NotEnoughResourcesSystem? Instance => Existing;

    /// <summary>If not, with the first thing that he has too little of.</summary>
    public ResourceRequirement CheckIfEnoughResources(List<InventoryItem> items) =>
        PlayerSystem.Instance.PlayerInventory.CheckIfEnoughResources(items);

    public void ValidateResources(List<InventoryItem> items, Action onCompleteAction, string gameQueue) { }

    public void ShowNotEnoughCapacity(List<ResourceCapacityNeeded> notEnoughCapacities, Action callback) { }

    public void ShowNotEnoughResources(ResourceRequirement requirement, Action onCompleteCallback, Action finalTopHUDState) { }

    public void CloseNotEnoughResources() => PlayerSystem.Existing?.PlayerChangedEvent.Unsubscribe(this);

    public void OnInventoryReceived() { }

    protected override void Created()
    {
        base.Created();
        PlayerSystem.Existing?.PlayerChangedEvent.Subscribe(this, _ => OnInventoryReceived());
    }
}
