namespace Kelvarn.Definitions;

/// <summary>How troops are offered for special operations.</summary>
public sealed class SpecialOpsSetDefinition : ITuningTable
{
    /// <summary>What it costs the first time to have others offered.</summary>
    public string RefreshCostRecipe { get; private set; } = "";

    public float RefreshCostMultiplier { get; private set; }

    /// <summary>How many kinds of troops are offered at a time.</summary>
    public int Offers { get; private set; }

    /// <summary>How many of each kind can be had.</summary>
    public int Stock { get; private set; }

    /// <summary>After so many hours others come by themselves.</summary>
    public float HoursBetweenRolls { get; private set; }

    public void Load(TuningReader tuning, Tables tables)
    {
        var row = tuning.Read("special_ops");
        RefreshCostRecipe = row.Link("refresh_cost_recipe", "recipes");
        RefreshCostMultiplier = row.Float("refresh_cost_multiplier");
        Offers = row.Int("offers");
        Stock = row.Int("stock");
        HoursBetweenRolls = row.Float("hours_between_rolls");
    }

    /// <summary>What it costs to have others offered. It grows each time.</summary>
    /// <param name="refreshCount">How often the player has done so already.</param>
    public List<InventoryItem> GetRefreshCost(Tables tables, long refreshCount)
    {
        var cost = tables.Recipes.Get(RefreshCostRecipe)?.Input.AsInventoryItems() ?? [];
        foreach (var item in cost)
            item.Count = (long)MathF.Round(RefreshCostMultiplier * (refreshCount + 1) * item.Count);
        return cost;
    }
}
