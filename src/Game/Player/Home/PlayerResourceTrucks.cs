namespace Kelvarn.Player;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>The trucks with which the player gathers on the map.</summary>
public sealed class PlayerResourceTrucks
{
    readonly List<ResourceTruck> activeTrucks = [];

    /// <summary>Those that are on their way.</summary>
    public IReadOnlyList<ResourceTruck> ActiveResourceTrucks => activeTrucks;

    /// <summary>All that he has, also those that stand at home.</summary>
    public IReadOnlyList<ResourceTruck> ResourceTrucks { get; private set; } = [];

    public int TotalResourceTrucks => TruckRules.CountTrucks(DefinitionSystem.Instance.Tables, GetResourceConvoyBonuses());

    /// <summary>Below 0 when a lost bonus left more on their way than there should be.</summary>
    public int AvailableResourceTrucks => TotalResourceTrucks - activeTrucks.Count;

    public void UpdateResourceTrucks()
    {
        activeTrucks.Clear();
        ResourceTrucks = [.. Manager.LocalPlayer.Read<TruckPool>().Trucks.Values];
        activeTrucks.AddRange(ResourceTrucks.Where(truck => truck.MobilizationId.Length > 0));
    }

    /// <summary>The trucks of a lesson stand at home.</summary>
    /// <param name="additive">Keeps those that are on their way.</param>
    public void ApplyTutorialConvoys(int convoys, bool additive)
    {
        if (!additive)
            activeTrucks.Clear();
    }

    /// <summary>The player's bonuses for trucks that gather this.</summary>
    public Dictionary<string, List<ResearchBonus>> GetResourceConvoyBonuses(string resourceType = "") =>
        ResearchBonusDefinition.GetBonuses(
            DefinitionSystem.Instance.Tables,
            "Convoy",
            PlayerSystem.Instance.PlayerBonuses.Bonuses,
            new Dictionary<string, string> { ["ResourceType"] = resourceType });
}
