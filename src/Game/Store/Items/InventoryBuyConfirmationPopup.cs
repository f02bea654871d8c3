namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <param name="UseAfterBuying">What he buys is used at once.</param>
/// <param name="Bought">Comes when he has it.</param>
public sealed record InventoryBuyConfirmationPopupInfo(string ItemKey, bool UseAfterBuying = false, Action? Bought = null);

/// <summary>The player chooses how many of an item he buys for gold.</summary>
public sealed class InventoryBuyConfirmationPopup : Popup<InventoryBuyConfirmationPopupInfo>
{
    readonly Panel panel;
    readonly PurchaseForm form;

    public InventoryBuyConfirmationPopup() => Children =
        [panel = new Panel { Close = Complete, Children = [form = new PurchaseForm { Bought = Purchase }] }];

    static InventoryItemDefinition? Find(string item) => DefinitionSystem.Instance.GetInventoryItemDefinition(item);

    public override void StartPopup()
    {
        var item = Find(Data.ItemKey);
        panel.Title = Phrase.Key(item?.LocalizationKey ?? Data.ItemKey);
        form.Load(
            new RecipeComponent(Data.ItemKey, RecipeComponent.Key_type_item, 1),
            item?.GetPrice(DefinitionSystem.Instance.Tables) is { } price ? new InventoryItem(StoreCost.Gold, price, 0) : null);
    }

    /// <summary>It stays open until the service has agreed, and closes once.</summary>
    void Purchase(int amount)
    {
        if (form.IsAsking || Find(Data.ItemKey) is not { } item)
            return;
        form.IsAsking = true;
        if (Data.UseAfterBuying)
            RequestSystem.Instance.UseInventoryItem(item.ItemKey, item.ItemType, amount, true, Finish, Fail);
        else
            RequestSystem.Instance.BuyInventoryItem(item.ItemKey, amount, Finish, Fail);
    }

    void Finish()
    {
        if (IsAlive)
            Complete();
        Data.Bought?.Invoke();
    }

    void Fail(string error)
    {
        Refusal.Show(error, Data.UseAfterBuying ? "inventory_apply_item" : "inventory_buy_item");
        if (IsAlive)
            form.IsAsking = false;
    }
}
