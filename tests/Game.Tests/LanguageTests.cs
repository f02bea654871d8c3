namespace Kelvarn.Tests;

using System.Text;
using System.Text.RegularExpressions;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel;

public sealed class LanguageTests : GameFixture, IPackageStore
{
    const string Manifest =
        "LANGUAGE_SYSTEM\t\tEnglish\tFrench\tArabic\n"
        + "LANGUAGE_CODE\t\ten-US\tfr-FR\tar-SA\n"
        + "LANGUAGE_SOURCE\t\tenUS\tfrFR\tarSA";

    readonly Dictionary<string, string> packages = [];

    public LanguageTests()
    {
        Game.Set<IPackageStore>(this);
        Game.Set(new Preferences(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName())));
    }

    void IPackageStore.SyncPackageManifestAndAssets(string packageName, ReqDel onLoad, ReqProgressDel? onProgress) =>
        onLoad(packages.Keys.Any(name => name.StartsWith(packageName + "/", StringComparison.Ordinal))
            ? Error.NONE
            : Error.NET_DOWNLOAD_FAILED);

    Stream? IPackageStore.ReadStream(string packageName, string assetName, int platformFlag) =>
        packages.TryGetValue($"{packageName}/{assetName}", out var text)
            ? new MemoryStream([0xDA, 0, 0, .. Encoding.UTF8.GetBytes(text)])
            : null;

    LocalizationSystem Start() => Stage.Instantiate(() => new LocalizationSystem(new Localization
    {
        ManifestFile = new LocalizationAsset("master") { Text = Manifest },
        SupportedLanguages = ["en-US", "fr-FR", "ar-SA"],
        DefaultLanguageFiles =
        [
            new LocalizationAsset("enUS")
            {
                Text = "BEGIN\ttext\nHELLO\t  Hello, {0}!  \nENDING\tThe end\nLINES\tone<br>two\nonly a key\nLAST\tlast",
            },
            new LocalizationAsset("frFR") { Text = "HELLO\tSalut, {0} !\nSINCE\tDepuis peu\nLAST\t\nEND\nHIDDEN\tnever" },
        ],
    }));

    [Fact]
    public void Lines_begin_on_the_side_where_reading_begins()
    {
        Start();
        Holder first = new() { Size = new(30) }, last = new() { Size = new(50) };
        Stage.Instantiate(() => new Canvas
        {
            Children = [new ReadingLine { Size = new(200, 50), Padding = new Edges(10, 0, 0, 0), Children = [first, last] }],
        });
        LocalizationSystem.UpdateSelectedLanguage("en-US");
        Assert.Equal((-75, -35), Places());
        LocalizationSystem.UpdateSelectedLanguage("ar-SA");
        Assert.Equal((75, 35), Places());

        (float, float) Places()
        {
            Frames(1);
            return (first.Object.LocalPosition.X, last.Object.LocalPosition.X);
        }
    }

    [Fact]
    public void A_text_comes_in_the_chosen_language_else_in_the_fallback_else_as_its_key()
    {
        using var log = Log.Capture();
        Start();
        LocalizationSystem.UpdateSelectedLanguage("en-US");
        Assert.Equal("Hello, Ann!", Localization.GetFormat("HELLO", "Ann"));
        Assert.Equal(
            ["The end", "one\ntwo", "last", "[NOTHING]"],
            new[] { "ENDING", "LINES", "LAST", "NOTHING" }.Select(key => Localization.Get(key)));

        LocalizationImporter.Current.LoadLanguage("fr-FR", LocalizationSystem.Localization.DefaultLanguageFiles[1]);
        LocalizationSystem.UpdateSelectedLanguage("fr-FR");
        Assert.Equal("Salut, <b>Bo</b> !", Markup.Read(Localization.GetFormat("HELLO", "<b>Bo</b>")));
        Assert.Equal("Salut, Bo !", Markup.Read(Localization.GetFormat("HELLO", new Marked("<b>Bo</b>"))));
        Assert.Equal("last", Localization.Get("LAST"));
        Assert.False(Localization.KeyExist("HIDDEN"));

        LocalizationSystem.UpdateSelectedLanguage("xx-XX");
        Assert.Equal("fr-FR", LocalizationSystem.Localization.SelectedLanguage);
    }

    [Fact]
    public void Texts_on_the_screen_follow_a_change_of_language_until_they_get_words_of_their_own()
    {
        Start();
        LocalizationSystem.UpdateSelectedLanguage("en-US");
        LocalizationImporter.Current.LoadLanguage("fr-FR", LocalizationSystem.Localization.DefaultLanguageFiles[1]);
        var keyed = Stage.Instantiate(() => new LocalizedText(Phrase.Key("HELLO", "Ann")));
        var loud = Stage.Instantiate(() => new LocalizedText(Phrase.Key("HELLO", "Ann").InCapitals));
        var own = Stage.Instantiate(() => new LocalizedText(Phrase.Key("HELLO", "Ann")));
        own.Value = "mine";
        LocalizationSystem.UpdateSelectedLanguage("fr-FR");
        Assert.Equal(("Salut, Ann !", "SALUT, ANN !", "mine"), (keyed.Value, loud.Value, own.Value));
    }

    [Fact]
    public void Names_and_numbers_within_a_text_follow_the_language_too()
    {
        Start();
        LocalizationSystem.UpdateSelectedLanguage("en-US");
        LocalizationImporter.Current.LoadLanguage(
            "fr-FR", new LocalizationAsset("frFR") { Text = "HELLO\tSalut, {0} !\nENDING\tFin\nLAST\tdernier\n" });
        var named = Stage.Instantiate(() => new LocalizedText(Phrase.Key("HELLO", Phrase.Key("ENDING"))));
        var counted = Stage.Instantiate(() => new LocalizedText(Phrase.Key("HELLO", new WholeNumber(20_000))));
        Assert.Equal(("Hello, The end!", "Hello, 20,000!"), (named.Value, counted.Value));
        var before = "";
        named.OnLanguageChanged.Subscribe(named, text => before = text.Value);
        LocalizationSystem.UpdateSelectedLanguage("fr-FR");
        Assert.Equal(("Hello, The end!", "Salut, Fin !"), (before, named.Value));
        Assert.Equal($"Salut, {20_000.ToString("N0", new System.Globalization.CultureInfo("fr-FR"))} !", counted.Value);
    }

    // Arabic letters that don't join: drawn from the left, the last comes first.
    [Theory]
    [InlineData("en-US", "\u062F\u0631", "Callum", "[\u0631\u062F] Callum")]
    [InlineData("en-US", "VSR", "\u062F\u0631", "[VSR] \u0631\u062F")]
    [InlineData("en-US", "VSR", "Callum", "[VSR] Callum")]
    [InlineData("ar-SA", "\u062F\u0631", "Callum", "Callum [\u0631\u062F]")]
    [InlineData("ar-SA", "VSR", "\u062F\u0631", "\u0631\u062F [VSR]")]
    public void A_tag_and_a_name_keep_their_order_and_brackets_whatever_their_scripts(string language, string tag, string name, string drawn)
    {
        Start();
        LocalizationSystem.UpdateSelectedLanguage(language);
        var text = Stage.Instantiate(() => new LocalizedText(MixedLine.Join("[{0}] {1}", tag, name)));
        Assert.Equal(drawn, text.Drawn);
    }

    [Fact]
    public void An_Arabic_name_stays_in_its_place_in_a_text_that_is_not()
    {
        Start();
        LocalizationSystem.UpdateSelectedLanguage("en-US");
        Assert.Equal("Hello, \u0631\u062F!", Stage.Instantiate(() => new LocalizedText(Phrase.Key("HELLO", "\u062F\u0631"))).Drawn);
    }

    [Fact]
    public void A_package_replaces_the_built_in_texts_when_its_last_report_goes_out()
    {
        packages["localization/master"] = Manifest;
        packages["localization_frFR/frFR"] = "HELLO\tBonjour, {0} !";
        var system = Start();
        List<(int, int, Error)> reports = [];
        system.LoadLanguagePackage("fr-FR", (done, total, error) => reports.Add((done, total, error)));
        system.LoadLanguagePackage("ar-SA", (done, total, error) => reports.Add((done, total, error)));
        Until(() => reports.Count == 2);
        Assert.Equal([(0, 0, Error.NET_DOWNLOAD_FAILED), (2, 2, Error.NONE)], reports);
        LocalizationSystem.UpdateSelectedLanguage("fr-FR");
        Assert.Equal("Bonjour, Ann !", Localization.GetFormat("HELLO", "Ann"));
    }

    [Fact]
    public void What_the_package_of_an_older_version_lacks_comes_from_the_program()
    {
        packages["localization/master"] = Manifest;
        packages["localization_enUS/enUS"] = "HELLO\tHi, {0}!";
        packages["localization_frFR/frFR"] = "HELLO\tBonjour, {0} !";
        var system = Start();
        Assert.Equal(("Hi, Ann!", "The end"), (Localization.GetFormat("HELLO", "Ann"), Localization.Get("ENDING")));
        system.Speak("fr-FR");
        Assert.Equal(("Bonjour, Ann !", "Depuis peu"), (Localization.GetFormat("HELLO", "Ann"), Localization.Get("SINCE")));

        // The service's own start reads them anew.
        var isDone = false;
        system.Initialize(0, (_, _, _, error) => isDone = error == Error.NONE);
        Until(() => isDone);
        Assert.Equal(("Bonjour, Ann !", "Depuis peu"), (Localization.GetFormat("HELLO", "Ann"), Localization.Get("SINCE")));
        Assert.Equal("The end", Localization.Get("ENDING"));
    }

    [Fact]
    public void A_language_without_a_manifest_is_refused_with_one_report()
    {
        using var log = Log.Capture();
        List<(string, int, int, Error)> reports = [];
        new LocalizationImporter().LoadLanguageAsync(
            "en-US", [], new SceneObject(), (task, done, total, error) => reports.Add((task, done, total, error)));
        Assert.Equal([("", 1, 1, Error.INVALID_STATE)], reports);
    }

    [Theory]
    // A letter joins the next one, but for those that never do; the whole reads from the right.
    [InlineData("ببب", "\uFE90\uFE92\uFE91")]
    [InlineData("اب", "با")]
    [InlineData("بَب", "\uFE90َ\uFE91")]
    // Marks don't part them, and a letter can have two.
    [InlineData("رقِّ", "\u0651\u0650قر")]
    [InlineData("بِّب", "\uFE90\u0651\u0650\uFE91")]
    // Numbers and Latin words keep their direction, brackets face their words.
    [InlineData("بب 12 بب", "\uFE90\uFE91 12 \uFE90\uFE91")]
    [InlineData("(بب)", "(\uFE90\uFE91)")]
    [InlineData("بب two words", "two words \uFE90\uFE91")]
    [InlineData("one ب letter", "one ب letter")]
    [InlineData("بب 1.5K", "1.5K \uFE90\uFE91")]
    [InlineData("بب: 02:14. بب", "\uFE90\uFE91 .02:14 :\uFE90\uFE91")]
    // The later line stands first, as all is read from the end; a number keeps to its own.
    [InlineData("بب 12\nبب", "\uFE90\uFE91\n12 \uFE90\uFE91")]
    // Nothing joins a hamza.
    [InlineData("بيء", "ء\uFEF2\uFE91")]
    public void Arabic_letters_join_and_read_from_the_right(string text, string shown) =>
        Assert.Equal(shown, ArabicTextAdapter.Transform(text));

    [Theory]
    [InlineData("لا", "\uFEFB")]
    [InlineData("بلا", "\uFEFC\uFE91")]
    [InlineData("أهلًا", "\u064B\uFEFC\uFEEBأ")]
    [InlineData("بال", "ل\uFE8E\uFE91")]
    public void Lam_and_alef_are_one_sign(string text, string shown) =>
        Assert.Equal(shown, ArabicTextAdapter.JoinLamAlef(ArabicTextAdapter.Transform(text)));

    [Fact]
    public void Numbers_are_written_as_in_the_language_around_them()
    {
        Start();
        List<string> shown = [];
        foreach (var code in new[] { "fr-FR", "ar-SA", "en-US" })
        {
            LocalizationSystem.UpdateSelectedLanguage(code);
            shown.Add($"{1234.5:N1} {new DateTime(2030, 5, 17):yyyy}");
        }
        Assert.Equal(["1\u202F234,5 2030", "1,234.5 2030", "1,234.5 2030"], shown);
    }

    [Theory]
    [InlineData("بب <b>تت</b> ثث", "\uFE9A\uFE9B <b>\uFE96\uFE97</b> \uFE90\uFE91")]
    [InlineData("<b><color=#FF0000>بب</color> ا</b>", "<b>ا <color=#FF0000>\uFE90\uFE91</color></b>")]
    [InlineData("بب<br>تت", "\uFE96\uFE97<br>\uFE90\uFE91")]
    // A number that goes on behind a tag isn't torn apart; words beside it are.
    [InlineData("1.5K<b>/20.5K بب</b>", "<b>\uFE90\uFE91 </b>1.5K<b>/20.5K</b>")]
    [InlineData("بب <b>5</b>/<i>7</i>، تت", "\uFE96\uFE97 ،<b>5</b>/<i>7</i> \uFE90\uFE91")]
    [InlineData("بب 5<b>%</b>.", ".5<b>%</b> \uFE90\uFE91")]
    [InlineData("بب <b>5</b> 7", "7 <b>5</b> \uFE90\uFE91")]
    [InlineData("بب 39<i>m</i> 58<i>s</i>. تت", "\uFE96\uFE97 .39<i>m</i> 58<i>s</i> \uFE90\uFE91")]
    [InlineData("<b>بب", null)]
    [InlineData("<b>بب</i>", null)]
    public void Tags_stay_around_their_words(string text, string? shown) =>
        Assert.Equal(shown, ArabicMarkupAdapter.TransformTextWithMarkup(text));

    [Fact]
    public void A_label_of_several_lines_begins_with_the_first_in_Arabic_too() =>
        Assert.Equal("\uFE90\uFE91\n\uFE96\uFE97", new LocalizedText("بب\nتت") { Wraps = false }.Drawn);

    [Theory]
    [InlineData("one two three four five six", false)]
    [InlineData("درر درر درر درر درر درر درر", true)]
    public void What_is_too_long_for_its_box_keeps_its_beginning(string words, bool isFromTheRight)
    {
        var text = new LocalizedText(words) { Overflow = Overflow.Cut, Size = new(100, 30), Align = Anchor.Center };
        Stage.Instantiate(() => new Canvas { Children = [text] });
        Frames(1);
        var first = text.PlaceOf(isFromTheRight ? text.Drawn.Length - 1 : 0);
        Assert.InRange(text.Lines[0].Width, 60, 100.1f);
        Assert.Equal(text.Lines[0].Width / 2, isFromTheRight ? first.Right : -first.Left, 0.1f);
    }

    [Fact]
    public void Lines_read_from_the_right_begin_with_the_first_words_and_carry_their_tags()
    {
        // "one <b>two three</b> four", twelve characters a line.
        List<PlacedTag> tags = [new("<b>", 5), new("</b>", 17)];
        var lines = new RightToLeftLines(tags, text => text.Split('\n').Sum(line => (Markup.Read(line).Length + 11) / 12));
        Assert.Equal(InArabic("<b>two</b> one\nfour <b>three</b>"), lines.Break(InArabic("four <b>three two</b> one")));
    }

    [Theory]
    [InlineData("six five four\n\nthree two one", "two one\nthree\n\nfive four\nsix")]
    [InlineData("two\none", "one\ntwo")]
    [InlineData("a morethantenletters one", "one\nmorethantenletters\na")]
    [InlineData("two THE LAST ALLY one", "THE one\nLAST ALLY\ntwo")]
    [InlineData("two .THE & ALLY one", "THE & one\ntwo .ALLY")]
    public void Paragraphs_read_from_the_right_keep_their_order_and_the_room_between_them(string turned, string shown)
    {
        var lines = new RightToLeftLines([], text => text.Split('\n').Sum(line => Math.Max(1, (line.Length + 9) / 10)));
        Assert.Equal(InArabic(shown), lines.Break(InArabic(turned)));
    }

    /// <summary>Small letters, but for those of tags, become Arabic ones that need no joining.</summary>
    static string InArabic(string text) => Regex.Replace(text, "(?<![</])[a-z]", letter => $"{(char)(letter.Value[0] - 'a' + 0xFE80)}");
}
