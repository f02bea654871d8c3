/*
 * Checks the tables that hold texts and lists for display: countries, languages, notifications,
 * bad words, dialogues and help pages. Each test loads a few rows into a fresh table and compares
 * what it then offers. Many of the rows are odd on purpose, since the readers differ in what they
 * forgive: some values fall back on a default, some entries are skipped, and some rows make the
 * whole load fail.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using static Tuning;

public class ReferenceTests
{
    [Fact]
    public void Countries_are_sorted_by_the_keys_of_their_names()
    {
        static object Named(string key) => Map(("Country_Localization_Key", key));
        var countries = Load(new Tables().Countries, "countries", Map(
            ("b", Named("COUNTRY_B")), ("c", Named("Country_C")), ("a", Named("COUNTRY_A"))));

        Assert.Equal(["a", "b", "c"], countries.Sorted.Select(country => country.CountryKey));
        // Sorting gives a separate list; Keys stays in the order of the table.
        Assert.Equal(["b", "c", "a"], countries.Keys);
    }

    /// <summary>
    /// Both rows of "fr" remain in the sorted list, while the lookup by key keeps the later one.
    /// The 5 among the rows is no language and is skipped without an error.
    /// </summary>
    [Fact]
    public void A_language_that_comes_twice_is_found_as_the_second()
    {
        static object Language(string key, string text) => Map(("language_key", key), ("display_text", text));
        var languages = Load(new Tables().Languages, "languages", Map(
            ("default_language", "fr"),
            ("languages", new[] { Language("fr", "Français"), 5, Language("en", "English"), Language("fr", "français") })));

        Assert.Equal("fr", languages.DefaultLanguage);
        Assert.Equal(["English", "Français", "français"], languages.Sorted.Select(language => language.DisplayText));
        Assert.Equal("français", languages.Get("fr")!.DisplayText);
        // An empty table is an error, not a list without languages.
        Assert.Throws<KeyNotFoundException>(() => Load(languages, "languages", Map()));
    }

    /// <summary>
    /// The type is matched with its case: "device" is not recognised and falls back on Both. A
    /// missing Can_Group means false.
    /// </summary>
    [Fact]
    public void Notifications_go_everywhere_unless_they_say_where()
    {
        var notifications = Load(new Tables().Notifications, "notifications_1", Map(
            ("a", Map(("Type", "Device"))), ("b", Map(("Type", "device"))), ("c", Map(("Type", "Game"), ("Can_Group", true)))));

        Assert.Equal(
            [(NotificationType.Device, false), (NotificationType.Both, false), (NotificationType.Game, true)],
            notifications.Values.Select(row => (row.Type, row.CanGroup)));
    }

    /// <summary>
    /// The values are ignored, so 1 and null serve equally well.
    /// </summary>
    [Fact]
    public void Bad_words_are_the_keys_of_their_table() =>
        Assert.Equal(["alpha", "bêta"], Load(new Tables().BadWords, "bad_words", Map(("alpha", 1), ("bêta", null))).Words);

    [Fact]
    public void A_dialogue_has_lines_with_characters_and_effects()
    {
        var dialogs = Load(new Tables().Dialogs, "dialogs", Map(("intro", new[]
        {
            Map(
                ("hero_name", "Vale"),
                ("character", Map(("name", "Vale"), ("count", 3))),
                ("effect", new[] { Map(("type", "sfx"), ("playmode", "Play"), ("key", "horn")), Map(("type", "SFX")) })),
            Map(("character", null), ("effect", 5)),
        })));

        var lines = dialogs.Find("intro")!.Dialogs;
        // Values of a character are kept as text, whatever they were in the table.
        Assert.Equal("3", lines[0].Characters["count"]);
        // Only "sfx" in small letters is recognised. The second effect therefore becomes Screen,
        // and its missing playmode and key turn into Stop and an empty text.
        Assert.Equal(
            [(EffectType.SFX, Playmode.Play, "horn"), (EffectType.Screen, Playmode.Stop, "")],
            lines[0].Effects.Select(effect => (effect.Type, effect.Playmode, effect.EffectKey)));
        Assert.Empty(lines[1].Characters);
        Assert.Empty(lines[1].Effects);
        // The effect may be null or of a wrong type, as above, but its key has to be there. This
        // line has none, and the load fails.
        Assert.Throws<KeyNotFoundException>(() => Load(dialogs, "dialogs", Map(("cut", new[] { Map(("character", null)) }))));
    }

    [Fact]
    public void A_help_page_has_sections_of_texts_tables_lists_and_pictures()
    {
        // An array of strings given alone would itself be taken as the list of rows, because it
        // converts to object[]. A table with a single row therefore needs a second array around
        // that row, as in the call with "f".
        static object Table(params object[] rows) => Map(("type", "table"), ("rows", rows));
        var pages = Load(new Tables().Information, "information", Map(("heroes", new[]
        {
            Map(("section_title", "HEROES"), ("section", new[]
            {
                Map(("type", "video"), ("text", "words"), ("align", "center")),
                Table(new[] { "a", null, "c" }, new[] { "d", "e" }),
                Table(new[] { new[] { "f" } }),
                Map(("type", "bullets"), ("items", new[] { Map(("text", "one"), ("size", 14)) })),
                Map(("type", "image"), ("image_name", "hero_1"), ("width", 64)),
            })),
        })));

        var components = Assert.Single(pages.Find("heroes")!.Sections).Components;
        var text = Assert.IsType<InformationText>(components[0]);
        // An unknown type such as "video" is shown as text. No size was given, so it is 20.
        Assert.Equal(("words", 20, InformationAlignment.MiddleCenter), (text.Text, text.Size, text.Alignment));
        var tables = components.OfType<InformationTable>().ToList();
        // The widest row sets the number of columns: 3 and 2 cells make 3.
        Assert.Equal([(2, 3), (1, 1)], tables.Select(table => (table.RowCount, table.ColumnCount)));
        // An empty cell stays null in its place, so that "c" does not move to the left.
        Assert.Null(tables[0].Rows[0][1]);
        Assert.Equal(14, Assert.IsType<InformationBullets>(components[3]).TextList[0].Size);
        var image = Assert.IsType<InformationImage>(components[4]);
        Assert.Equal(("hero_1", 64, 0), (image.ImageName, image.Width, image.Height));
        Assert.Throws<InvalidDataException>(() => Load(pages, "information", Map(("broken", 5))));
    }
}
