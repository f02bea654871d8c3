namespace Kelvarn.Profile;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;
using Row = Kelvarn.UI.Row;

/// <summary>Where the player calls himself otherwise. It costs him an item, or the gold for one.</summary>
public sealed class NameEntryPopupController : Popup
{
    const string RENAME_ITEM_NAME = "rename_item";
    const int ShortestName = 3, LongestName = 12;

    readonly TextField playerNameInput;
    readonly Label feedbackText, currentLength;
    readonly Sign mark;
    readonly ActionButton useButton;
    readonly bool hasItem = ItemCount > 0;
    bool isSent;

    public NameEntryPopupController()
    {
        AddChildren(new Panel
        {
            Title = Phrase.Key("NAME_ENTRY_TITLE"),
            Close = Complete,
            Children =
            [
                playerNameInput = new TextField(Phrase.Key("NAME_ENTRY_HINT"))
                {
                    Name = "NewName", Limit = LongestName, Changed = NameChanged,
                },
                new ReadingLine
                {
                    Spacing = 8,
                    Height = 28,
                    Children =
                    [
                        mark = new Sign("", 22),
                        feedbackText = new Label("", TextKind.Value) { Grow = new(1, 0) },
                        currentLength = new Label("", TextKind.Value) { IsQuiet = true },
                    ],
                },
                new Row { Icon = "edit", Text = Phrase.Key("ITEM_RENAME_TOKEN"), Value = $"x{ItemCount}", Active = !IsFirst },
                useButton = new ActionButton
                {
                    Name = "Use",
                    Height = 68,
                    Icon = hasItem ? "" : "gold",
                    Label = hasItem ? Phrase.Key("NAME_ENTRY_USE") : Phrase.Key("NAME_ENTRY_BUY", Price ?? 0),
                    Clicked = hasItem ? ChangeNameWithItem : ChangeNameWithGold,
                },
            ],
        });
        AskFor(playerNameInput, () => hasItem ? useButton : null);
    }

    /// <summary>A lesson asks somebody who has no name yet.</summary>
    static bool IsFirst => TutorialSystem.Existing?.IsActive == true && Manager.LocalPlayer?.IsNameSet != true;

    static long ItemCount => PlayerSystem.Instance.PlayerInventory.GetItemCount(RENAME_ITEM_NAME);

    static long? Price =>
        DefinitionSystem.Instance.Tables.InventoryItems.Find(RENAME_ITEM_NAME)?.GetPrice(DefinitionSystem.Instance.Tables);

    /// <summary>What is sent: blanks around a name don't belong to it.</summary>
    string Wanted => playerNameInput.Value.Trim();

    public override void StartPopup() => NameChanged(playerNameInput.Value);

    /// <summary>Nobody stays without a name because he tapped beside the popup; whoever wants none closes it.</summary>
    public override bool CanDismiss() => !IsFirst;

    public void NameChanged(string text)
    {
        if (EmojiSystem.SanitizeString(text) is var plain && plain != text)
        {
            // This comes here again.
            playerNameInput.Value = plain;
            return;
        }
        currentLength.Value = $"{text.Length}/{LongestName}";
        var fault = FindFault();
        feedbackText.Phrase = Phrase.Key(fault ?? "NAME_ENTRY_NAME_VALID");
        (mark.Icon, mark.Colour) = fault is null ? ("check", Palette.Green) : ("close", Palette.Red);
        // Lessons bring their own item; nobody shall pay for them.
        useButton.IsInteractable = fault is null && !isSent && (hasItem || TutorialSystem.Existing?.IsActive != true);
    }

    public void ChangeNameWithItem() => Send(buy: false);

    public void ChangeNameWithGold()
    {
        if (Price is not { } price)
            return;
        if (PlayerSystem.Instance.PlayerInventory.GetPremiumCurrency() < price)
        {
            Complete();
            StoreWays.Open(StoreMainDefinition.Gold);
            return;
        }
        Send(buy: true);
    }

    string? FindFault()
    {
        if (Localization.CheckForBadWord(Wanted))
            return "NAME_ENTRY_NOT_VALID";
        if (Wanted.Length < ShortestName)
            return "NAME_ENTRY_MIN_LENGTH";
        return Wanted == Manager.LocalPlayer?.Name ? "NAME_ENTRY_NAME_TAKEN" : null;
    }

    void Send(bool buy)
    {
        isSent = true;
        useButton.IsInteractable = false;
        RequestSystem.Instance.SetPlayerName(Wanted, RENAME_ITEM_NAME, buy, _ => Complete(), error =>
        {
            if (error is "player_name_taken" or "unfit_player_name"
                && Refusal.Explain(error) is { } reason)
            {
                AskAgain(reason);
                return;
            }
            Complete();
            Refusal.Show(error, "set_player_name");
        });
    }

    /// <summary>Another name may do; whoever is asked for his first would otherwise never get one.</summary>
    void AskAgain(Phrase reason)
    {
        isSent = false;
        NameChanged(playerNameInput.Value);
        (mark.Icon, mark.Colour) = ("close", Palette.Red);
        feedbackText.Phrase = reason;
        playerNameInput.AskAgain();
    }
}
