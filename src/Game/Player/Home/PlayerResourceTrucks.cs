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

    public int TotalResourceTrucks => ResearchBonusDefinition.ApplyBuff(
        DefinitionSystem.Instance.Tables.Convoys.DefaultConvoys, "Convoy_Slot", GetResourceConvoyBonuses());

    /// <summary>Below 0 when a lost bonus left more on their way than there should be.</summary>
    public int AvailableResourceTrucks => TotalResourceTrucks - activeTrucks.Count;

    public void UpdateResourceTrucks()
    {
        activeTrucks.Clear();
        var trucks = Manager.LocalPlayer.Read<TruckPool>().Trucks.Values;
        activeTrucks.AddRange(trucks.Where(truck => truck.MobilizationId.Length > 0));
    }

    /// <summary>The player's bonuses for trucks that gather this.</summary>
    public Dictionary<string, List<ResearchBonus>> GetResourceConvoyBonuses(string resourceType = "") =>
        ResearchBonusDefinition.GetBonuses(
            DefinitionSystem.Instance.Tables,
            "Convoy",
            PlayerSystem.Instance.PlayerBonuses.Bonuses,
            new Dictionary<string, string> { ["ResourceType"] = resourceType });
}
