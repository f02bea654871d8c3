/*
 * Lays out a panel with five stars, a text and a button that opens a page in the browser. Closing
 * the panel is the one way here that completes the popup.
 */
namespace Kelvarn.UI;

using Kelvarn.Engine;
using Kelvarn.Shell;
using Lingrel;

/// <summary>Asks a player who likes the game to tell others. It stays until it is closed.</summary>
public sealed class RateUsPopupController : Popup<string>
{
    public RateUsPopupController() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("RATE_US_TITLE"),
            Close = OnCloseClicked,
            Children =
            [
                new HorizontalLayout
                {
                    Align = Anchor.Center,
                    Spacing = 6,
                    Children = [.. Enumerable.Range(0, 5).Select(_ => new Sign("star", 46) { Colour = Palette.Amber })],
                },
                new Paragraph(Phrase.Key("RATE_US_BODY")) { Align = Anchor.Top },
                new ActionButton { Name = "Yes", Label = Phrase.Key("RATE_US_YES"), Clicked = OnYesClicked },
            ],
        },
    ];

    public void OnCloseClicked() => Complete();

    /// <summary>
    /// The address is a localized text, so it can differ by language. The popup isn't completed, so
    /// it still stands when the player returns.
    /// </summary>
    public void OnYesClicked() => Browser.Open(Localization.Get("RATE_US_GOOGLE_URL"));
}
