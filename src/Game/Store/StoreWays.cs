namespace Kelvarn.Store;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>The ways into the store, and the words for whoever can't pay yet.</summary>
public static class StoreWays
{
    /// <summary>Opens the department to which a way of the tables leads, such as "gold" or "pack".</summary>
    /// <param name="back">Opens the screen again from which the player came.</param>
    public static void Open(string route, Action? back = null)
    {
        // The store would open below them.
        PopupSystem.Instance.CloseAll(PopupType.Generic);
        FullscreenSystem.Instance?.ShowFullscreen(new StoreFullscreenController(), new StoreFullscreenPayload(route) { Back = back });
    }

    /// <summary>Buys a pack, if the player can pay it.</summary>
    public static void Buy(StorePacksDefinition pack)
    {
        if (pack.GetPrice() is { } price && CanPay(price))
            BankSystem.Instance.Buy(pack.Cost, pack.Name, "", "");
    }

    /// <summary>Whether the player can pay. If not, he learns what he lacks, and is led to where it is sold.</summary>
    public static bool CanPay(InventoryItem price)
    {
        if (PlayerSystem.Instance.PlayerInventory.GetItemCount(price.ItemName) >= price.Count)
            return true;
        var (words, isSold) = price.ItemName switch
        {
            StoreCost.Valor => ("VALOR", false),
            StoreCost.GuildCurrency => ("HONOR", false),
            StoreCost.Gold => ("GOLD", true),
            StoreCost.Oil => ("OIL", true),
            StoreCost.Steel => ("STEEL", true),
            _ => ("SILVER", true),
        };
        PopupSystem.Instance.ShowStandardPopup(
            $"STORE_NOT_ENOUGH_{words}_POPUP_TITLE",
            $"STORE_NOT_ENOUGH_{words}_POPUP_BODY",
            dualAction: isSold,
            isSold ? "GENERIC_YES_CAP" : "GENERIC_OK_CAPS",
            isSold ? () => Open(price.ItemName) : null);
        return false;
    }
}
