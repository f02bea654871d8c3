/*
 * Builds a page of sample controls, grouped under section titles in one scrolling column: buttons,
 * switches, number and text inputs, progress bars and an empty note. The constructor makes the
 * whole tree at once, with Line putting parts side by side, and nothing is added later. The values
 * are fixed samples, and the only controls that work together are the amount slider and the label
 * beside it.
 */
namespace Kelvarn.UI;

using System.Globalization;
using Kelvarn.Engine;
using Lingrel;

/// <summary>Every control, and what it looks like when it is switched off.</summary>
sealed class ControlsPage : Holder
{
    public ControlsPage()
    {
        Place = Place.Fill;
        // The label is made ahead of the tree because the slider's Moved callback writes to it and
        // it is also placed next to the slider. Its text has to match the slider's starting Value
        // by hand: the initializer sets Value to 12 before it assigns Moved, so that first value
        // never reaches the label. Change one and the other must follow. Moving the slider to 30
        // then writes "30" here.
        var amount = new Label("12", TextKind.Button) { Width = 60, Align = Anchor.Right, Colour = Palette.Amber };
        // The scroll view has a single child, the vertical layout, so a new sample belongs in that
        // inner list and not beside the header.
        AddChildren(
            new Image(Plates.Screen) { Place = Place.Fill },
            new ScreenHeader { Icon = "quality", Title = "CONTROLS", Note = "all of them" },
            new ScrollView
            {
                Inset = new(0, 70, 0, 0),
                Children =
                [
                    new VerticalLayout
                    {
                        // The order of this list is the order on the page, and a title covers what
                        // follows it up to the next title. The switches, check box, text field and
                        // choice get no callback here, so using them changes nothing but
                        // themselves. The options of the choice are fetched with Localization.Get
                        // while the page is built, whereas most other texts are handed over as a
                        // Phrase.
                        Padding = 16,
                        Spacing = 14,
                        Children =
                        [
                            new SectionTitle("BUTTONS"),
                            Line(
                                new ActionButton { Label = Phrase.Key("GAME_POLICY_PLAY"), Grow = new(1, 0) },
                                new ActionButton(Tone.Grey) { Label = Phrase.Key("GENERIC_CANCEL_CAPS"), Grow = new(1, 0) }),
                            Line(
                                new ActionButton(Tone.Green)
                                {
                                    Label = Phrase.Key("GENERIC_YES_CAP"),
                                    Icon = "check",
                                    Grow = new(1, 0),
                                },
                                new ActionButton(Tone.Red)
                                {
                                    Label = Phrase.Key("RETREAT_BATTLE_OK"),
                                    Icon = "warning",
                                    Grow = new(1, 0),
                                },
                                new ActionButton
                                {
                                    Label = Phrase.Key("GENERIC_RECONNECT"),
                                    IsInteractable = false,
                                    Grow = new(1, 0),
                                }),
                            new SectionTitle("SWITCHES"),
                            new Row
                            {
                                Icon = "sound",
                                Text = Phrase.Key("HUD_CHAT"),
                                Children = [new Switch { Name = "Sound", IsOn = true }],
                            },
                            new Row
                            {
                                Icon = "music",
                                Text = Phrase.Key("BUILDING_INTERACTION_STRATEGIC_COMMAND"),
                                Children = [new Switch { Name = "Music" }],
                            },
                            new Row
                            {
                                Icon = "mail",
                                Text = Phrase.Key("GUILD_PERMISSION_RECRUITMENT"),
                                Children = [new CheckBox { Name = "Copy", IsOn = true }],
                            },
                            new SectionTitle("NUMBERS AND TEXTS"),
                            Line(
                                new AmountSlider
                                {
                                    Name = "Amount",
                                    Grow = new(1, 0),
                                    Min = 1,
                                    Max = 50,
                                    IsWhole = true,
                                    Value = 12,
                                    Moved = value => amount.Value = value.ToString(CultureInfo.CurrentCulture),
                                },
                                amount),
                            new TextField(Phrase.Key("HUD_CHAT_HINT")) { Name = "Name" },
                            new Choice
                            {
                                Name = "Order",
                                Options =
                                [
                                    Localization.Get("CATEGORY_SPEED_UPS"),
                                    Localization.Get("CATEGORY_RESOURCES"),
                                    Localization.Get("CATEGORY_BOOSTS"),
                                ],
                            },
                            new SectionTitle("PROGRESS"),
                            new Bar { Amount = 0.7f },
                            new Bar(Tone.Green) { Amount = 0.4f },
                            new Bar(Tone.Red) { Amount = 0.15f },
                            new SectionTitle("NOTHING THERE"),
                            new EmptyNote("alliance", Phrase.Key("GUILD_EMBASSY_NOT_IN_GUILD_WARNING")),
                        ],
                    },
                ],
            });
    }

    /// <summary>
    /// Sets only the gap: three parts get two gaps of 12, so 24 units go to spacing. How the rest
    /// is shared is up to the parts, which is why the buttons and the slider bring their own Grow
    /// while the amount label keeps its fixed width.
    /// </summary>
    static HorizontalLayout Line(params Component[] parts) => new() { Spacing = 12, Children = parts };
}
