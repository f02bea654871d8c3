namespace Kelvarn.Definitions;

/// <summary>What it costs in gold not to wait and not to gather.</summary>
public static class GoldPrices
{
    const int MinsPerHour = 60;
    const int MinsPerDay = 1440;
    const int MinsPerWeek = 10080;

    /// <summary>As prices go: 48 weeks.</summary>
    const int MinsPerYear = 483840;

    /// <summary>The price of a time, on straight lines between those of a minute, an hour, a day, a week and a year.</summary>
    public static long ComputeTimeCost(this GameConfigDefinition config, TimeSpan time)
    {
        var minutes = (int)Math.Clamp(time.TotalMinutes, 1, MinsPerYear - 1);
        var (from, to) = minutes switch
        {
            < MinsPerHour => (1, MinsPerHour),
            < MinsPerDay => (MinsPerHour, MinsPerDay),
            < MinsPerWeek => (MinsPerDay, MinsPerWeek),
            _ => (MinsPerWeek, MinsPerYear),
        };
        var (low, high) = (config.GetTimeCost(from), config.GetTimeCost(to));
        return (long)MathF.Ceiling(low + ((float)(minutes - from) / (to - from) * (high - low)));
    }

    /// <summary>The price of one of the five times, given in minutes.</summary>
    public static float GetTimeCost(this GameConfigDefinition config, int costKey) => config.Get<float>(costKey switch
    {
        MinsPerHour => GameConfigKey.time_cost_hour,
        MinsPerDay => GameConfigKey.time_cost_day,
        MinsPerWeek => GameConfigKey.time_cost_week,
        MinsPerYear => GameConfigKey.time_cost_year,
        _ => GameConfigKey.time_cost_minute,
    });

    /// <summary>At least 1.</summary>
    public static long ComputeResourceCost(this GameConfigDefinition config, long resourceAmount)
    {
        var resourcesPerGold = config.Get<int>(GameConfigKey.resources_per_gold);
        return resourcesPerGold == 0 ? 1 : (long)MathF.Round(Math.Max(resourceAmount / resourcesPerGold, 1));
    }

    /// <summary>
    /// The price of the speed-ups that shorten a time to nothing, the largest first.
    /// What is less than the smallest of them costs 1.
    /// </summary>
    /// <param name="specificType">Which queue they are for.</param>
    public static long ComputeTimeCost(this Tables tables, TimeSpan time, string specificType)
    {
        var speedUps = tables.InventoryItems.GetInventoryItemsByItemType(InventoryItemDefinition.SpeedUp)
            .Where(item => item.Value > 0 && item.IsGenericOrSpecificSpeedUp(specificType))
            .OrderByDescending(item => item.Value);
        var remaining = time.TotalSeconds;
        var cost = 1L;
        foreach (var item in speedUps)
        {
            if (tables.Recipes.Find(item.Cost) is not { } recipe)
            {
                Log.Error($"Could not get recipe {item.Cost} for item {item.ItemKey}");
                continue;
            }
            if (remaining <= 0)
                break;
            var count = (long)(remaining / item.Value);
            cost += recipe.GetInputHardCurrencyCost(tables) * count;
            remaining -= count * item.Value;
        }
        return cost;
    }
}
