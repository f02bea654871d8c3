/*
 * Checks how texts are chosen, loaded, replaced and placed for a language. The test class is
 * itself the package store: it serves what a test has put into the dictionary, and anything else
 * counts as not found. The constructor registers the store and fresh preferences, and Start then
 * builds the system with a manifest and four built-in language files. A test must set preferences
 * and packages before the call that is to read them, be it Start or a later Initialize.
 */
namespace Kelvarn.Tests;

using System.Text;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Quorvel;
using XKCore;
using LocalizationAsset = Lingrel.LocalizationAsset;

public sealed class TextTests : GameFixture, IPackageStore
{
    /// <summary>
    /// A table with tabs between its columns, one language to a column. The rows tie together a
    /// code such as pt-BR, a name such as Brazilian and a file name such as ptBR.
    /// </summary>
    const string Manifest =
        "LANGUAGE_CODE\t\ten-US\tpt-PT\tpt-BR\tar-SA\n"
        + "LANGUAGE_SYSTEM\t\tEnglish\tPortuguese\tBrazilian\tArabic\n"
        + "LANGUAGE_SOURCE\t\tenUS\tptPT\tptBR\tarSA\nEND";

    /// <summary>
    /// Keys are the package name and the asset name with a slash between them, as in
    /// localization_ptBR/ptBR.
    /// </summary>
    readonly Dictionary<string, string> packages = [];
    /// <summary>
    /// The random file name keeps one test's choice of language from reaching another.
    /// </summary>
    readonly Preferences preferences = new(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName()));

    public TextTests()
    {
        Game.Set<IPackageStore>(this);
        Game.Set(preferences);
    }

    /// <summary>
    /// Reports success at once, even for a package that is not there. Its absence shows only when
    /// ReadStream returns null.
    /// </summary>
    void IPackageStore.SyncPackageManifestAndAssets(string packageName, ReqDel onLoad, ReqProgressDel? onProgress) =>
        onLoad(Error.NONE);

    Stream? IPackageStore.ReadStream(string packageName, string assetName, int platformFlag) =>
        packages.TryGetValue($"{packageName}/{assetName}", out var text)
            ? new MemoryStream([0xDA, 0, 0, .. Encoding.UTF8.GetBytes(text)])
            : null;

    /// <summary>
    /// The file xx is in no column of the manifest, and pt-PT is in the manifest but has no file.
    /// Only the English file has BYE, which lets tests see when another language falls back to it.
    /// </summary>
    LocalizationSystem Start()
    {
        var system = Stage.Instantiate(() => new LocalizationSystem(new Localization
        {
            ManifestFile = new LocalizationAsset("master") { Text = Manifest },
            DefaultLanguageFiles =
            [
                new LocalizationAsset("enUS") { Text = "HELLO\tHello, {0}!\nBYE\tBye" },
                new LocalizationAsset("ptBR") { Text = "HELLO\tOi, {0}!" },
                new LocalizationAsset("arSA") { Text = "HELLO\t{0}" },
                new LocalizationAsset("xx") { Text = "HELLO\tnobody's" },
            ],
        }));
        system.InitSystem();
        system.StartSystem();
        return system;
    }

    /// <summary>
    /// Without a code, the stored name is looked up, so Portuguese gives pt-PT. A stored code wins
    /// over the name: pt-BR stays although the name says Portuguese. Either way the code in use is
    /// written back to the preferences.
    /// </summary>
    [Theory]
    [InlineData("", "Portuguese", "pt-PT")]
    [InlineData("pt-BR", "Portuguese", "pt-BR")]
    public void The_first_language_is_what_was_chosen_last(string code, string name, string spoken)
    {
        using var log = Log.Capture();
        preferences.SetString("Localization.CurrentLanguageCode", code);
        preferences.SetString("Localization.CurrentLanguage", name);
        Start();
        Assert.Equal(spoken, Localization.Instance!.SelectedLanguage);
        Assert.Equal(spoken, preferences.GetString("Localization.CurrentLanguageCode"));
    }

    /// <summary>
    /// The package's "Olá" replaces the built-in "Oi", while BYE, which the package lacks, still
    /// comes from English. The other library's class of the same name answers with the key in
    /// brackets, which shows that no text was put there.
    /// </summary>
    [Fact]
    public void Texts_are_the_librarys_own_and_come_from_packages_where_these_are_here()
    {
        using var log = Log.Capture();
        Game.Set(new Lingrel.Localization());
        packages["localization/master"] = Manifest;
        packages["localization_ptBR/ptBR"] = "HELLO\tOlá, {0}!";
        preferences.SetString("Localization.CurrentLanguageCode", "pt-BR");
        Start();
        Assert.Equal(("Olá, Ann!", "Bye"), (Localization.GetFormat("HELLO", "Ann"), Localization.Get("BYE")));
        Assert.Equal("[HELLO]", Lingrel.Localization.Get("HELLO"));
    }

    /// <summary>
    /// Neither the language nor the manifest has a package here, so both calls end in NOT_FOUND.
    /// The three frames leave time for a surplus report, which would make the list longer than two.
    /// </summary>
    [Fact]
    public void What_can_not_be_read_is_reported_once_and_leaves_the_texts_alone()
    {
        using var log = Log.Capture();
        var system = Start();
        List<(int, int, Error)> reports = [];
        system.LoadLanguagePackage("pt-PT", (done, total, error) => reports.Add((done, total, error)));
        system.Initialize(7, (id, done, total, error) => reports.Add((done, total, error)));
        Frames(3);
        Assert.Equal([(1, 1, Error.NOT_FOUND), (1, 1, Error.NOT_FOUND)], reports);
        Assert.Equal("Bye", Localization.Get("BYE"));
        Assert.Contains(log.Lines, line => line.Message
            == "[LocalizationSystem] Default language file xx not associated with any known language code");
    }

    /// <summary>
    /// Arabic has a built-in file but no package, so it is missing after the new manifest is
    /// loaded. English has no package either, yet it stays, and BYE can still fall back to it.
    /// </summary>
    [Fact]
    public void Languages_that_a_new_list_does_not_bring_are_gone()
    {
        using var log = Log.Capture();
        preferences.SetString("Localization.CurrentLanguageCode", "pt-BR");
        var system = Start();
        packages["localization/master"] = Manifest;
        packages["localization_ptBR/ptBR"] = "HELLO\tOlá, {0}!";
        var isDone = false;
        system.Initialize(0, (_, _, _, _) => isDone = true);
        Until(() => isDone);
        Assert.Equal(["en-US", "pt-BR"], Localization.Instance!.Texts.GetLanguages("HELLO").Keys.Order());
        Assert.Equal("Bye", Localization.Get("BYE"));
    }

    /// <summary>
    /// Both alignments must give the same side: left for English, right for Arabic. Going on to
    /// pt-BR shows that the turn is undone. The parameter is added once and must outlast the
    /// changes of language, hence "Oi, Ann!" at the end.
    /// </summary>
    [Fact]
    public void A_text_at_one_side_stands_where_reading_begins()
    {
        using var log = Log.Capture();
        Start();
        // The box is far wider than the text, so the sign of the first character's X tells the two
        // sides apart.
        var texts = new[] { Anchor.TopLeft, Anchor.TopRight }
            .Select(side => new LocalizedText { Align = side, Size = new(1000, 40), Key = "HELLO" }).ToArray();
        Stage.Instantiate(() => new Canvas { Children = texts });
        foreach (var text in texts)
            text.AddParameter("Ann");
        foreach (var (code, isLeft) in new[] { ("en-US", true), ("ar-SA", false), ("pt-BR", true) })
        {
            LocalizationSystem.UpdateSelectedLanguage(code);
            Frames(1);
            Assert.All(texts, text => Assert.Equal(isLeft, text.PlaceOf(0).Min.X < 0));
        }
        Assert.Equal("Oi, Ann!", texts[0].Value);
    }
}
