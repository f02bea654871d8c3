/*
 * Asks for confirmation before the player moves to another server, which takes a token he must
 * own. StartPopup fills in the names and the number of tokens, and offers either the move or the
 * way to the store. A click on the move sends the request and closes the popup at once, so the
 * answer works only with values taken beforehand. Success ends in a restart, a refusal in a
 * message popup.
 */
namespace Kelvarn.Rankings;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <param name="HomeAreaName">Where the player lives.</param>
/// <param name="NewServerData">Where he wants to live.</param>
/// <param name="CloseParentFullscreenAction">Closes the screen on which he has chosen it.</param>
public sealed record MigratePopupInfo(string HomeAreaName, LOD4ServerData NewServerData, Action CloseParentFullscreenAction);

/// <summary>Asks whether the player really wants to move to another area, and what that costs.</summary>
public sealed class MigratePopupController : Popup<MigratePopupInfo>
{
    const string MIGRATE_ITEM_NAME = "MigrationToken_1";
    const string FailTitle = "LOD4_TITLE_POPUP_SERVER_MIGRATION_FAIL";

    readonly Label body;
    readonly RewardItemUI resourceItem;
    readonly ActionButton migrate, store;

    public MigratePopupController() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("LOD4_BUTTON_MIGRATE_SERVER"),
            Info = ShowInfo,
            Close = Complete,
            Children =
            [
                body = new Label { Wraps = true, Overflow = Overflow.Show },
                new HorizontalLayout
                {
                    Align = Anchor.Center, Padding = 8, Children = [resourceItem = new RewardItemUI { Size = new(150), HasName = true }],
                },
                new Label(Phrase.Key("LOD4_TEXT_TOKENS_OWNED"), TextKind.Value) { IsQuiet = true, Align = Anchor.Center },
                migrate = new ActionButton
                {
                    Name = "ConfirmMigration", Icon = "relocate", Label = Phrase.Key("LOD4_TEXT_MIGRATE_FOR", "x1"), Height = 68, Clicked = OnMigrateClicked,
                },
                store = new ActionButton(Tone.Grey) { Name = "Store", Icon = "store", Label = Phrase.Key("HUD_STORE"), Clicked = OpenStore },
            ],
        },
    ];

    public static void ShowInfo() => PopupSystem.Instance.ShowStandardPopup(
        "LOD4_BUTTON_MIGRATE_SERVER", "LOD4_TEXT_POPUP_SERVER_INFORMATION", dualAction: false, "GENERIC_OK_CAPS");

    public override void StartPopup()
    {
        body.Phrase = Phrase.Key(
            "LOD4_TEXT_POPUP_SERVER_MIGRATION_WARNING_INFO", Markup.Plain(Data.HomeAreaName), Markup.Plain(Data.NewServerData.Name));
        // The count decides which button can be used: with 0 tokens the move is disabled and the
        // store is shown, with 1 or more it is the other way round.
        var owned = PlayerSystem.Instance.PlayerInventory.GetItemCount(MIGRATE_ITEM_NAME);
        resourceItem.Load(new RecipeComponent(MIGRATE_ITEM_NAME, RecipeComponent.Key_type_item, owned));
        (migrate.IsInteractable, store.Active) = (owned > 0, owned < 1);
    }

    public void OnMigrateClicked()
    {
        // Both are needed after the popup has closed.
        var (area, closeScreen) = (Data.NewServerData, Data.CloseParentFullscreenAction);
        // TellFailure is static and needs nothing of this popup, so it can serve an answer that
        // comes after the closing.
        RequestSystem.Instance.MigrateServer(area.Id, Finish, TellFailure);
        Complete();

        void Finish(string text)
        {
            // An answer with text is a refusal even though it came by way of success: only ""
            // leads on to the restart, and a refusal leaves the parent screen open.
            if (text.Length > 0)
            {
                TellFailure(text);
                return;
            }
            // The confirmed move is reported here and not on the click, so a refused request
            // doesn't count as one.
            AnalyticsSystem.Existing?.ConfirmMigration(area, didConfirm: true);
            LOD3System.Existing?.TryClose();
            closeScreen();
            // Comes last, after the report and the closing of the screens.
            StateSystem.Instance.ForceRestart();
        }
    }

    public override void OnDismiss()
    {
        AnalyticsSystem.Existing?.ConfirmMigration(Data.NewServerData, didConfirm: false);
        base.OnDismiss();
    }

    /// <summary>
    /// Serves both failed requests and refusals. A reason that Refusal.Explain has no words for
    /// gets the general error text.
    /// </summary>
    static void TellFailure(string reason) => PopupSystem.Instance.ShowStandardPopupRaw(
        Phrase.Key(FailTitle),
        Refusal.Explain(reason) ?? Phrase.Key("LOD4_TEXT_POPUP_SERVER_MIGRATION_ERROR"),
        dualAction: false,
        Phrase.Key("GENERIC_OK_CAPS"));

    /// <summary>To the shelf with all that gold buys.</summary>
    void OpenStore()
    {
        // Taken before Complete, as for the move. The store is opened last, when the popup and the
        // screen beneath have been told to close.
        var closeScreen = Data.CloseParentFullscreenAction;
        Complete();
        closeScreen();
        StoreWays.Open(StoreMainDefinition.Supplies);
    }
}
