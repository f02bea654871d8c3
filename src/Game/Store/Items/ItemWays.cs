/*
 * Picks the action that takes the player to where an item is of use: a popup, a screen or the map.
 * Find opens nothing itself; its caller gets the action to invoke. Speed-ups and XP boosts are
 * told by kind before keys are compared, so they never reach the later arms. Both relocators lead
 * to GoHome, the random one by way of a request.
 */
namespace Kelvarn.Store;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Profile;
using Kelvarn.Rankings;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Items that do nothing where they lie, and how the player comes to where they do.</summary>
static class ItemWays
{
    const string Rename = "rename_item", RandomRelocator = "random_relocate", MigrationToken = "MigrationToken_1";

    static PopupSystem Popups => PopupSystem.Instance;

    /// <summary>Nothing for an item that is used at once.</summary>
    public static Action? Find(InventoryItemDefinition item) => item.ItemKey switch
    {
        _ when item.IsSpeedUp() => () => ActionsSystem.FindWorkFor(item),
        _ when item.IsXpBoost() => Destinations.Heroes,
        Rename => () => Popups.ShowCustomPopup(new NameEntryPopupController()),
        RelocatePopup.RELOCATOR_ITEM_NAME => () => Popups.ShowStandardPopupRaw(
            Phrase.Key(item.LocalizationKey),
            Phrase.Key("RELOCATE_HOW", Phrase.Key("RELOCATE_BUTTON")),
            true,
            Phrase.Key("FIND_MORE_GO_TO_MAP"),
            GoHome,
            Phrase.Key("GENERIC_CANCEL_CAPS")),
        RandomRelocator => () => RelocateByChance(item),
        MigrationToken => LOD4FullscreenController.Open,
        PlayerInventory.GuildCurrency or PlayerInventory.PvpCurrency => () => StoreWays.Open(item.ItemKey),
        _ => null,
    };

    static void RelocateByChance(InventoryItemDefinition item)
    {
        // Looked up when the action runs, not when Find made it, so a shield gained in between
        // still brings the warning. Either popup is handed Relocate, and nothing is sent here.
        if (PlayerSystem.Instance.PlayerShield.HasActiveShield())
            Popups.ShowCustomPopup(new RelocateShieldWarningController(), Relocate);
        else
            Popups.ShowStandardPopupRaw(
                Phrase.Key(item.LocalizationKey),
                Phrase.Key("RELOCATE_BLIND"),
                true,
                Phrase.Key("GENERIC_YES_CAP"),
                Relocate,
                Phrase.Key("GENERIC_CANCEL_CAPS"));

        // The map waits for the request's callback; opened right after sending, it could still
        // show the old place.
        static void Relocate() => RequestSystem.Instance.RandomRelocate(_ => GoHome());
    }

    /// <summary>To where the base stands on the map.</summary>
    static void GoHome() => MapWays.Go("", "", () => FullscreenSystem.Instance?.DismissCurrentFullscreen());
}
