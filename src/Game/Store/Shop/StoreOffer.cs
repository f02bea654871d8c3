namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Server;
using Kelvarn.Systems;
using Lingrel;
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

    public RecipeComponent? Thing { get; } = Bundle.GetContents(Tables, Manager.ServerNowUtc).FirstOrDefault();

    /// <summary>What may be in it, where that is left to chance.</summary>
    public BundleDropRateDefinition? Odds => Bundle.Items.FirstOrDefault() is { Type: StoreItem.IAPStoreItemType.Crate } crate
        ? Tables.BundleDropRates.Find(crate.Id)
        : null;

    /// <summary>A sale has put more in it.</summary>
    public bool BringsMore { get; } = Bundle.AreBonusItemsAdded(Tables, Manager.ServerNowUtc);

    /// <summary>What a sale does to it now; empty without one.</summary>
    public Phrase Sale { get; } =
        Bundle.AreBonusItemsAdded(Tables, Manager.ServerNowUtc) ? Phrase.Key("STORE_SALE_BONUS_MESSAGE", Bundle.BonusAmountDisplay)
        : Bundle.IsPriceReduced(Tables, Manager.ServerNowUtc) ? Phrase.Key("STORE_SALE_AMOUNT_MESSAGE", Bundle.SaleAmountDisplay)
        : default;

    /// <summary>Buys some as they were offered.</summary>
    /// <param name="completed">Hears once whether he has them.</param>
    public void Buy(Action<bool> completed, int amount = 1) =>
        BankSystem.Instance.Buy(Cost, Bundle.Id, Department.Id, Shop.Id, completed, amount, Thing?.Count);

    /// <summary>Buys one, and puts it up if it is a shield for now.</summary>
    /// <param name="completed">Comes also when something was refused, which the player is told.</param>
    public void BuyAndUse(Action completed) => Buy(isBought =>
    {
        if (isBought && IsUsedAtOnce)
            ShieldActivation.Activate(Item!, completed);
        else
            completed();
    });
}
