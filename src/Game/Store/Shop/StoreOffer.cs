namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>Something on a shelf, as the player finds it there.</summary>
/// <param name="IsUnlimited">He can take as many as he can pay.</param>
public sealed record StoreOffer(
    StoreBundlesDefinition Bundle, StoreDepartment Department, StoreSubDepartment Shop, bool IsUnlimited, bool IsSoldOut)
{
    static Tables Tables => DefinitionSystem.Instance.Tables;

    /// <summary>The item that it is, where it is one.</summary>
    public InventoryItemDefinition? Item => Tables.InventoryItems.Find(Bundle.Items.FirstOrDefault()?.Id ?? "");

    public bool IsShield => Item?.IsShield() == true;

    /// <summary>A shield that is bought here goes up at once; a rare one waits until it is needed.</summary>
    public bool IsUsedAtOnce => IsShield && Department.DepartmentTemplate != StoreDepartment.LTODepartment;

    /// <summary>What the player was told that one costs; nothing when it isn't for sale.</summary>
    public InventoryItem? Price { get; } = Bundle.GetPrice(Tables, Manager.ServerNowUtc);

    /// <summary>The same, as it is paid.</summary>
    public StoreCost Cost => Bundle.Cost with { SkuAmount = (int)(Price?.Count ?? 0) };

    public RecipeComponent? Thing => Bundle.GetContents(Tables, Manager.ServerNowUtc).FirstOrDefault();

    /// <summary>What may be in it, where that is left to chance.</summary>
    public BundleDropRateDefinition? Odds => Bundle.Items.FirstOrDefault() is { Type: StoreItem.IAPStoreItemType.Crate } crate
        ? Tables.BundleDropRates.Find(crate.Id)
        : null;

    /// <summary>The hundredths by which a sale lowers the price now; 0 without one.</summary>
    public int Reduction => Bundle.IsPriceReduced(Tables, Manager.ServerNowUtc) ? Bundle.SaleAmountDisplay : 0;
}
