namespace Kelvarn.ResourceArea;

using System.Numerics;
using Kelvarn.Analytics;
using Kelvarn.Base;
using Kelvarn.Convoys;
using Kelvarn.Crates.Serialization;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.Map;
using Kelvarn.Systems;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>The yard of the home base, where each of the player's trucks has its bay.</summary>
public sealed class ResourceAreaController : Component
{
    /// <summary>They are a little smaller than those on the streets.</summary>
    const float TruckSize = 0.9f;

    readonly AssetIdUtility loadedAssets = new();
    readonly Dictionary<string, Truck> resourceTrucks = [];
    Template? resourceTruckTemplate;

    /// <summary>The player has asked for the load of a truck.</summary>
    public Event<ResourceAreaController> TruckTap { get; } = new();

    /// <summary>Where trucks stand, and which way they look.</summary>
    public required IReadOnlyList<SceneObject> ParkingBays { get; init; }

    static PlayerSystem Player => PlayerSystem.Instance;

    /// <summary>Takes in what a truck has brought home. Goods for which there is no room stay on it, and the player is told.</summary>
    /// <returns>Whether its load was asked for.</returns>
    public static bool Unload(ResourceTruck truck, Convoy journey)
    {
        if (journey.ConvoyPayload is not ResourceGatherConvoyPayload cargo
            || DefinitionSystem.Instance.Tables.ResourceTiles.Find(cargo.TargetTileKey) is not { } field)
            return false;
        if (field.HoldsCrates)
        {
            RequestSystem.Instance.ClaimTruckCrates(truck.InstanceId, rewards => ClaimRewards(rewards, journey));
            return true;
        }
        if (Player.PlayerInventory.GetResourceInventoryItems().Find(item => item.ItemName == field.Type) is not { } stock)
            return false;
        if (stock.Count < stock.Max)
        {
            RequestSystem.Instance.CollectTruckResources(truck.InstanceId, _ => TrackConvoyRewardClaimedEvent(field.Type, journey));
            return true;
        }
        BuildingWays.ShowStoreFull(field.Type);
        return false;
    }

    /// <summary>Shows what a truck brought in its crates.</summary>
    public static void ClaimRewards(CrateRewards rewards, Convoy convoy)
    {
        TrackConvoyRewardClaimedEvent(rewards.CrateId, convoy);
        new RewardsPopupPayload(rewards).Open();
    }

    public static void TrackConvoyRewardClaimedEvent(string resourceType, Convoy convoy) => AnalyticsSystem.Existing?.ConvoyRewardClaimed(
        resourceType, (long)convoy.GetGatheredResources(), convoy.GetLastState()?.FinalTime ?? 0, convoy.GetTotalTime() / 1000);

    /// <summary>The first truck that is still out.</summary>
    public static Convoy? GetFirstActiveConvoy() =>
        Player.PlayerConvoys.Convoys.Values.FirstOrDefault(convoy => convoy.Type == Journey.Gathering && !convoy.IsExpired());

    /// <summary>Opens what there is to say about its field and its load.</summary>
    public void OnTruckTap(Truck truck)
    {
        if (Player.PlayerConvoys.Convoys.GetValueOrDefault(truck.ResourceTruck.MobilizationId) is not
            { ConvoyPayload: ResourceGatherConvoyPayload cargo } convoy)
            return;
        PopupSystem.Instance.ShowCustomPopup(new ConvoyPopup(), new ConvoyPopupData(
            new Vector2(convoy.Target.X, convoy.Target.Y), cargo.TargetTileKey, CollectAction: () => TruckTap.Raise(this)));
    }

    protected override void Started()
    {
        var name = DefinitionSystem.Instance.Tables.Convoys.ConvoyPrefab;
        loadedAssets.AddRange(ConvoyAsset.GetResourceConvoy(name, (isLoaded, template) =>
        {
            if (!IsAlive)
                return;
            if (!isLoaded || template is null)
            {
                Log.Error("Cannot load inflatable truck at path: " + name);
                return;
            }
            resourceTruckTemplate = template;
            UpdateResourceTrucks();
        }));
        Player.PlayerChangedEvent.Subscribe(this, _ => UpdateResourceTrucks());
    }

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    void UpdateResourceTrucks()
    {
        if (resourceTruckTemplate is null)
            return;
        foreach (var entry in Player.PlayerResourceTrucks.ResourceTrucks)
        {
            if (!resourceTrucks.TryGetValue(entry.InstanceId, out var truck))
            {
                if (resourceTrucks.Count >= ParkingBays.Count)
                {
                    Log.Error("Convoys - Not enough parking bays");
                    continue;
                }
                truck = Park(ParkingBays[resourceTrucks.Count]);
                resourceTrucks.Add(entry.InstanceId, truck);
            }
            truck.SetResourceTruck(entry);
        }
    }

    Truck Park(SceneObject bay)
    {
        Truck truck = null!;
        truck = new Truck { Clicked = () => OnTruckTap(truck) };
        truck.Object.Add(new BoxCollider { Center = new(0, 1.3f, 0), Size = new(3, 3, 6) });
        // All look to the street.
        bay.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, -MathF.PI / 2);
        truck.Object.SetParent(bay);
        truck.SetPositions(Vector3.Zero);
        if (resourceTruckTemplate!.Make() is ModelView model)
        {
            model.Paint = Palette.DarkBlue;
            model.Object.LocalScale = new Vector3(TruckSize);
            truck.AddChildren(model);
            model.Object.Find<Animator>()?.SetTrigger("Parked");
        }
        return truck;
    }
}

/// <summary>Taps on the trucks of the base.</summary>
public sealed class ResourceAreaInputHandler : Component, IInputHandler
{
    public InputState OnTap(PointerInfo info)
    {
        if (info.HitGO?.FindAbove<Truck>() is not { Clicked: { } open })
            return InputState.Unhandled;
        open();
        return InputState.Handled;
    }
}
