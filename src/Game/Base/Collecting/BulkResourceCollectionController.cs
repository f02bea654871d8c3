namespace Kelvarn.Base;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Sonnvik;

/// <summary>
/// Collects what all buildings of one kind have produced. Its icon shows over them once there is enough.
/// </summary>
public sealed class BulkResourceCollectionController : Component
{
    public const string OIL_BUILDING_TYPE = "OilRefinery";
    public const string STEEL_BUILDING_TYPE = "SteelMill";
    public const string SILVER_BUILDING_TYPE = "SilverMine";

    /// <summary>In metres over the ground.</summary>
    const float Above = 3.9f;

    /// <summary>Seconds between two looks at the buildings.</summary>
    const float TimedUpdate = 0.2f;

    string buildingType = "";
    bool isCollecting;

    /// <summary>There while something waits to be collected.</summary>
    public ResourceCollectionIconController Icon { get; } = new() { Active = false };

    /// <summary>It isn't worth a tap before so much work has been done.</summary>
    static int EnoughSeconds => DefinitionSystem.Instance.GetGameConfigDefinition().Get<int>(GameConfigKey.resource_icon_time);

    static PlayerLod1 Home => PlayerSystem.Instance.PlayerHomebase;

    /// <summary>Begins to look after the buildings of this kind.</summary>
    public void Load(string type)
    {
        buildingType = type;
        Icon.Load(type, TryCollectAllResources);
        Icon.Attach(Object);
        Object.FindAbove<SignRoom>()?.Add(Icon);
        SonnRoutine.StartRoutine(Object, CheckResources());
    }

    /// <summary>Hangs over the middle of the buildings.</summary>
    public void HangOver(IEnumerable<BuildingController> buildings)
    {
        var places = buildings.Select(building => building.Object.Position).ToList();
        Object.Position = places.Aggregate(Vector3.Add) / places.Count + Vector3.UnitY * Above;
        Icon.Target = Object.Position;
    }

    /// <summary>Takes in what all buildings of a kind have produced. Why nothing came is told in words.</summary>
    /// <param name="answered">Told the goods, and how much of them came.</param>
    public static void CollectAll(string buildingType, Action<string, long> answered)
    {
        if (!Home.PlayerBuildingsByType.TryGetValue(buildingType, out var buildings))
            return;
        var sound = buildings.Select(building => building.TuningBuilding?.ResourceCollectionSFX)
            .FirstOrDefault(name => name is { Length: > 0 });
        var resource = buildings[0].TuningBuildingLevel.GetResourceGenerationType();
        RequestSystem.Instance.BuildingCollectAllResources(
            [.. buildings.Select(building => building.InstanceId)],
            amount =>
            {
                if (sound is not null)
                    AudioSystem.Existing?.PlaySFX(sound);
                AnalyticsSystem.Existing?.ResourceCollected(resource, amount);
                answered(resource, amount);
            },
            error =>
            {
                answered(resource, 0);
                ShowRefusal(error, resource);
            });
    }

    public void TryCollectAllResources()
    {
        Icon.Active = false;
        if (!Home.PlayerBuildingsByType.ContainsKey(buildingType))
            return;
        isCollecting = true;
        CollectAll(buildingType, (resource, amount) =>
        {
            isCollecting = false;
            if (IsAlive && amount > 0)
                ResourceCollectionIconController.ShowCollectedResources(Object, resource, amount);
        });
    }

    IEnumerator<Wait> CheckResources()
    {
        while (true)
        {
            // Until the answer is there, it seems as if nothing had been taken.
            if (!isCollecting && Home.PlayerBuildingsByType.TryGetValue(buildingType, out var buildings))
                Icon.Active = buildings.Exists(HasEnough);
            yield return Wait.For(TimedUpdate);
        }
    }

    static bool HasEnough(PlayerBuilding building) =>
        building.TuningBuildingLevel.IsResourceGenerator
        && Home.GetResourceGenerationData(building.InstanceId) is { } generation
        && generation.CalculateTotalGenerationSeconds() > EnoughSeconds
        && !building.IsUpgrading();

    static void ShowRefusal(string error, string resource)
    {
        PopupSystem.Instance.DismissCurrentPopup(PopupType.Generic);
        if (error == BaseRefusals.StorageFull)
            BuildingWays.ShowStoreFull(resource);
        else
            Refusal.Show(error);
    }
}
