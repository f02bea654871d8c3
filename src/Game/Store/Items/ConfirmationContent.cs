namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>
/// The player chooses how many of an item he uses, and sees what that brings. It proposes an amount by itself and sends nothing.
/// </summary>
public sealed class ConfirmationContent : Element
{
    readonly Photo itemImage;
    readonly Label nameText;
    readonly Label totalText;
    readonly AmountChooser chooser;
    readonly ActionButton useButton;
    ConfirmationInfo? info;

    public ConfirmationContent()
    {
        Object.Add(new VerticalLayout { Spacing = 14 });
        AddChildren(
            new ReadingLine
            {
                Spacing = 16,
                Children =
                [
                    new Holder
                    {
                        Size = new(150, 124),
                        Children = [new Image(Plates.Stage) { Inset = 0 }, itemImage = new Photo { Inset = 6 }],
                    },
                    new VerticalLayout
                    {
                        Grow = new(1, 0),
                        Spacing = 4,
                        Align = Anchor.Left,
                        Children =
                        [
                            nameText = new Label("", TextKind.Button) { Height = 32 },
                            totalText = new Label { Height = 30, Colour = Palette.Amber },
                        ],
                    },
                ],
            },
            chooser = new AmountChooser { Changed = ShowTotal },
            new ReadingLine
            {
                Spacing = 12,
                Children =
                [
                    new ActionButton(Tone.Grey)
                    {
                        Name = "Cancel",
                        Label = Phrase.Key("GENERIC_CANCEL_CAPS"),
                        Height = 68,
                        Width = 190,
                        Clicked = () => info?.CancelAction?.Invoke(),
                    },
                    useButton = new ActionButton
                    {
                        Name = "Use",
                        Label = Phrase.Key("SPEEDUP_POPUP_SPEEDUP_ACTION"),
                        Height = 68,
                        Grow = new(1, 0),
                        Clicked = () => info?.UseAction(chooser.Amount),
                    },
                ],
            });
    }

    public void Load(ConfirmationInfo loaded)
    {
        info = loaded;
        itemImage.ShowItem(loaded.ItemDef);
        nameText.Phrase = Phrase.Key(loaded.ItemDef.LocalizationKey);
        chooser.Show(loaded.GetRecommendedAmount(), loaded.GetAvailableAmount());
        ShowTotal();
    }

    /// <summary>What the player has or waits for is different now. What he chose stays, as far as it can.</summary>
    public void Refresh(ConfirmationInfo changed)
    {
        info = changed;
        chooser.Show(chooser.Amount, changed.GetAvailableAmount());
        ShowTotal();
    }

    protected override void Created()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Refresh());
        Every(1, Follow);
    }

    void Refresh()
    {
        if (info is not null)
            Refresh(info);
    }

    /// <summary>As time passes, fewer speed-ups can do something.</summary>
    void Follow()
    {
        if (info?.Type == ConfirmationType.Speedup)
            Refresh();
    }

    void ShowTotal()
    {
        if (info is null)
            return;
        useButton.IsInteractable = chooser.Amount > 0;
        var total = (long)chooser.Amount * info.ItemDef.Value;
        if (info.Type != ConfirmationType.Speedup)
            totalText.Phrase = Phrase.Key("SPEEDUP_POPUP_TOTAL_LABEL", info.ItemDef.IsTime()
                ? TimeUtility.TimeToDisplayStringConverter(total * 1000, false)
                : StringUtility.FancyFormatCompact(total));
        else if (info.Timer?.GetRemainingTime() is { } remaining && remaining < total * 1000)
            totalText.Phrase = Localization.Get("SPEEDUP_POPUP_EXCEEDS_MESSAGE") + " : "
                + TimeUtility.TimeToDisplayStringConverter(remaining, true);
        else
            totalText.Phrase = Phrase.Key(
                "SPEEDUP_POPUP_TOTAL_SPEEDUP_LABEL", TimeUtility.TimeToDisplayStringConverter(total * 1000, false));
    }
}
