/*
 * Shows a few sample texts and buttons under a row of tabs, one tab for each supported language.
 * Choosing a tab makes the localization system speak that language, for the whole game and not for
 * this page alone. Tabs and codes share their order, so the index of a tab is the index of its
 * code.
 */
namespace Kelvarn.UI;

using Kelvarn.Content;
using Kelvarn.Engine;
using Lingrel;

/// <summary>The same words in every language that the game speaks, to see whether they fit.</summary>
sealed class LanguagesPage : Holder
{
    public LanguagesPage()
    {
        var language = LocalizationSystem.Localization;
        var codes = language.SupportedLanguages;
        var tabs = new Tabs
        {
            Name = "Languages",
            Place = Place.FillTop,
            Position = new(0, -70),
            Names = [.. codes.Select(NameOf)],
        };
        Place = Place.Fill;
        AddChildren(
            new Image(Plates.Screen) { Place = Place.Fill },
            new ScreenHeader { Icon = "language", Title = "LANGUAGES" },
            tabs,
            new VerticalLayout
            {
                Place = Place.FillTop,
                Position = new(0, -122),
                Padding = 16,
                Spacing = 12,
                Children =
                [
                    new Label(Phrase.Key("WELCOME_BACK", "Ashdown"), TextKind.Title),
                    new Label(Phrase.Key("BUILDING_READY_IN", new Marked("<color=#F3B63F>02m 14s</color>"), 12)),
                    new Label(Phrase.Key("SERVICE_AWAY")) { Wraps = true, Overflow = Overflow.Show, IsQuiet = true },
                    new HorizontalLayout
                    {
                        Spacing = 12,
                        Height = 60,
                        Children =
                        [
                            new ActionButton(Tone.Grey) { Label = Phrase.Key("CANCEL"), Grow = new(1, 0) },
                            new ActionButton(Tone.Amber) { Label = Phrase.Key("RETRY"), Grow = new(2, 0) },
                        ],
                    },
                ],
            });
        // IndexOf gives -1 when the selected language is not among the supported ones, and Max
        // turns that into 0, the first tab.
        tabs.Value = Math.Max(0, codes.ToList().IndexOf(language.SelectedLanguage));
        // Set after Value, so that marking the present language as the page is built does not call
        // Speak.
        tabs.Chosen = index => LocalizationSystem.Instance.Speak(codes[index]);
    }

    static Phrase NameOf(string code)
    {
        // Has to come before Get, which reads a text of this language while another may be the one
        // spoken.
        LocalizationSystem.Instance.Prepare(code);
        return Localization.Get("MENU_LANGUAGE_THIS", code);
    }
}
