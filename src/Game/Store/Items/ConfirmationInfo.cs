namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Systems;

/// <summary>What some of an item are to be used for.</summary>
public enum ConfirmationType
{
    /// <summary>To get goods that are missing.</summary>
    Resource = 1,

    /// <summary>To make something faster.</summary>
    Speedup = 2,
    VIP = 3,
}

/// <summary>Of which item the player shall choose an amount, and what happens then.</summary>
public sealed record ConfirmationInfo(InventoryItemDefinition ItemDef, ConfirmationType Type, Action<int> UseAction)
{
    /// <summary>Leads back to where the item was chosen.</summary>
    public Action? CancelAction { get; init; }

    /// <summary>What is made faster.</summary>
    public ITimer? Timer { get; init; }

    /// <summary>How much of the item's goods the player needs altogether.</summary>
    public long RequiredAmount { get; init; }

    /// <summary>Its last minutes cost nothing.</summary>
    public bool FreeCompleteAvailable { get; init; }

    static PlayerInventory Inventory => PlayerSystem.Instance.PlayerInventory;

    long Remaining => Timer?.GetRemainingTime() ?? 0;

    /// <summary>How many can be used: no more than the player has, and no more speed-ups than there is time to save.</summary>
    public int GetAvailableAmount()
    {
        var owned = Inventory.GetItemCount(ItemDef.ItemKey);
        return Type == ConfirmationType.Speedup
            ? ItemDef.CountToEnd(Remaining, owned)
            : (int)Math.Min(owned, int.MaxValue);
    }

    /// <summary>How many the player most likely wants.</summary>
    public int GetRecommendedAmount() => Type switch
    {
        ConfirmationType.Speedup =>
            ItemDef.CountToShorten(Remaining, FreeCompleteAvailable ? FreeTime : 0, GetAvailableAmount()),
        ConfirmationType.Resource => ItemDef.CountToCover(
            RequiredAmount - Inventory.GetItemCount(ItemDef.ValueType.ToLowerInvariant()), GetAvailableAmount()),
        _ => GetAvailableAmount(),
    };

    static long FreeTime => HomeRules.GetFreeCompletionSeconds(
        DefinitionSystem.Instance.Tables, PlayerSystem.Instance.PlayerBonuses.Bonuses) * 1000L;
}
