/*
 * Gathers the telemetry attributes for buildings, troops, research, collected resources, items,
 * shields and speed-ups. Simple events need a single Fill; the others call Fill first and then add
 * rewards and costs, because the adding methods extend the attributes that the class shares.
 * Prices of research and resource packs aren't passed in but looked up in the recipes, where a
 * missing entry counts as 0 and doesn't stop the event.
 */
namespace Kelvarn.Analytics;

using Kelvarn.Systems;

// Buildings, troops, research, and what the player collects and uses.
public sealed partial class AnalyticsSystem
{
    /// <param name="timeCost">In seconds.</param>
    public void BuildingUpgraded(
        string buildingName, int buildingLevel, long silverCost, long steelCost, long oilCost, long timeCost)
    {
        // Leaves its result in the shared attributes, which the next line sends, so nothing else
        // may fill them in between.
        FillBuilding(buildingName, buildingLevel, silverCost, steelCost, oilCost, timeCost);
        Telemetry.BuildingUpgrade(attributes);
    }

    /// <inheritdoc cref="BuildingUpgraded"/>
    public void BuildingUnlocked(
        string buildingName, int buildingLevel, long silverCost, long steelCost, long oilCost, long timeCost)
    {
        FillBuilding(buildingName, buildingLevel, silverCost, steelCost, oilCost, timeCost);
        Telemetry.BuildingUnlock(attributes);
    }

    /// <summary>
    /// Records one level more than it is given, 4 as 5, whereas BuildingUpgraded and
    /// BuildingUnlocked record theirs as passed.
    /// </summary>
    public void BuildingInstaComplete(string buildingType, int buildingLevel, int secondsLeft) => Fill(
        ("Building_Type", buildingType), (BuildingLevel, buildingLevel + 1), ("Seconds_Remaining", secondsLeft));

    /// <param name="time">In seconds.</param>
    public void TroopTrained(
        string troopName,
        string buildingName,
        int troopLevel,
        int troopTier,
        long silverCost,
        long steelCost,
        long oilCost,
        long time) =>
        Telemetry.TroopTraining(Fill(
            (TroopName, troopName),
            (TroopLevel, troopLevel),
            (TroopTier, troopTier),
            (BuildingName, buildingName),
            (SilverCost, silverCost),
            (SteelCost, steelCost),
            (OilCost, oilCost),
            (TimeCost, time)));

    public void ResearchStart(string researchName, string categoryName)
    {
        var tables = DefinitionSystem.Instance.Tables;
        var research = tables.Research.Get(researchName);
        // Without a recipe the inputs are an empty list, so each cost comes out as 0 and the event
        // is still sent.
        var inputs = tables.Recipes.Find(research?.RecipeId ?? "")?.Input ?? [];
        // If an item is listed twice, the last entry counts and not the sum: 100 followed by 50
        // gives 50.
        long Cost(string item) => inputs.LastOrDefault(input => input.Id == item)?.Count ?? 0;
        // The duration is turned from milliseconds into seconds, 90000 into 90, and is 0 for a
        // research that isn't in the table.
        Telemetry.Research(Fill(
            (ResearchName, researchName),
            (OilCost, Cost(Oil)),
            (SteelCost, Cost(Steel)),
            (SilverCost, Cost(Silver)),
            (TimeCost, (research?.ResearchMilliseconds ?? 0) / 1000),
            (Specialization, categoryName)));
    }

    public void GateRepair(string speedUpKey, int count)
    {
        Fill();
        Telemetry.GateRepair(AddReward(speedUpKey, count));
    }

    public void ResourceCollected(string resourceType, long resourceAmount)
    {
        Fill();
        Telemetry.ResourceCollection(AddEarnedByType(resourceType, resourceAmount));
    }

    /// <param name="queueName">What the player needed it for.</param>
    public void ResourcePackUsed(string resourceKey, long amount, string queueName, bool purchased)
    {
        var tables = DefinitionSystem.Instance.Tables;
        // Takes two lookups: the item's Cost names a recipe, and the gold among that recipe's
        // inputs is the price. If either is missing, the price is 0.
        var cost = tables.Recipes.Find(tables.InventoryItems.Find(resourceKey)?.Cost ?? "");
        // GoldUsed only tells whether the pack was bought. GoldCost holds the recipe's price even
        // if it wasn't, and isn't multiplied by the amount.
        Fill((GoldUsed, purchased), (GoldCost, cost?.Input.LastOrDefault(input => input.Id == Gold)?.Count ?? 0L));
        AddReward(resourceKey, amount);
        Telemetry.ResourcePackUsage(Add((PackUsedFor, queueName)));
    }

    public void InventoryItemApplied(string name, string type, int value, bool buy)
    {
        var bonuses = new OrderedDictionary<string, float>();
        var level = PlayerSystem.Instance.PlayerVIP.Level;
        // Takes the bonuses of the player's present level. A level without entries leaves the
        // collection empty, and if a type occurs twice, the later value replaces the earlier.
        foreach (var bonus in DefinitionSystem.Instance.Tables.VIPBonuses.ByLevel.Find(level) ?? [])
            bonuses[bonus.BonusType] = bonus.BonusMinValue;
        Fill((ItemName, name), (ItemType, type), (ItemValue, value), (InventoryBuyAction, buy), ("VIPBonuses", bonuses));
    }

    public void InventoryItemBought(string name, string type, int value) =>
        Fill((ItemName, name), (ItemType, type), (ItemValue, value));

    public void ShieldUsed(string shieldKey, int count)
    {
        Fill();
        Telemetry.ShieldUsed(AddReward(shieldKey, count));
    }

    public void ShieldPurchase(IReadOnlyDictionary<string, long> items, int goldCost)
    {
        Fill();
        AddRewards(items);
        Telemetry.ShieldPurchase(Add((GoldCost, goldCost)));
    }

    public void SpeedUpUsed(string speedUpKey, int count, string queueApplied)
    {
        Fill();
        AddReward(speedUpKey, count);
        Telemetry.SpeedupUsed(Add((QueueAppliedTo, queueApplied)));
    }

    /// <summary>
    /// Shared by the upgrade and the unlock, so that both events carry the same six attributes. It
    /// only fills them; sending is left to the caller.
    /// </summary>
    void FillBuilding(string name, int level, long silverCost, long steelCost, long oilCost, long timeCost) => Fill(
        (BuildingName, name),
        (BuildingLevel, level),
        (SilverCost, silverCost),
        (SteelCost, steelCost),
        (OilCost, oilCost),
        (TimeCost, timeCost));
}
