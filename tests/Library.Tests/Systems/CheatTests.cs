/*
 * Drives the cheat menu through its real controllers and popups, from the opened menu down to the
 * stored preference. The constructor sets up preferences, popups and the cheat system in that
 * order and opens the menu; the class itself is the driver that supplies one category and its
 * options. Tests then click rows by title and compare the callbacks noted in heard with the values
 * left in the preferences. Frames are run after each step because menus and popups come and go
 * over several frames.
 */
namespace Kelvarn.Tests;

using Kelvarn.Cheats;
using Kelvarn.Engine;
using Kelvarn.UI;
using XKCore;
using PopupSystem = XKCore.PopupSystem;

public sealed class CheatTests : InterfaceFixture, ICheatSystemDriver
{
    static readonly CheatCategory debug = new("Debug");

    readonly List<string> heard = [];
    readonly Log.Captured log = Log.Capture();

    public CheatTests()
    {
        // A random file name keeps the stored values of one test away from the next. Gold and rain
        // are stored before the options are added, so that the tests can tell a remembered value
        // from a default: gold shows 9 and not its default 5, while speed has nothing stored and
        // shows 1.5.
        Game.Set(new Preferences(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName())));
        Preferences.Current.SetInt("gold", 9);
        Preferences.Current.SetInt("rain", 3);
        var popups = Stage.Instantiate(() => new PopupSystem());
        popups.SetDriver(new PopupSystemDriverDefault());
        popups.InitSystem();
        var system = Stage.Instantiate(() => new CheatSystem());
        system.InitSystem();
        system.SetDriver(this);
        system.StartSystem();
        system.ShowCheatsFullscreen();
        Frames(8);
    }

    void ICheatSystemDriver.AddCheatCategories(CheatSystem system) => system.AddCheatCategory(debug, "for those who build it");

    void ICheatSystemDriver.AddCheatOptions(CheatSystem system)
    {
        system.AddOption(debug, "God mode", "nobody dies", "god", on => heard.Add($"god {on}"));
        // The title is already taken in this category, so this option is refused with a log line
        // and its callback is not reached; five options remain of six calls.
        system.AddOption(debug, "God mode", "again", () => heard.Add("never"));
        // The first callback is for turning on, the second for turning off. The stored 3 counts as
        // on, so the first click says dry and the second says wet and stores 1.
        system.AddOption(debug, "Rain", "weather", "rain", () => heard.Add("wet"), () => heard.Add("dry"));
        system.AddOption(debug, "Gold", "how much", "gold", 5, gold => heard.Add($"gold {gold}"));
        system.AddOption(debug, "Speed", "how fast", "speed", 1.5f, speed => heard.Add($"speed {speed}"));
        system.AddOption(debug, "Go", "where to", new OrderedDictionary<string, Action>
        {
            ["home"] = () => heard.Add("at home"),
            ["away"] = () => heard.Add("gone"),
        });
    }

    [Fact]
    public void A_heading_folds_its_options_out_and_each_title_stands_there_once()
    {
        var heading = Assert.Single(All<CheatCategoryController>());
        Assert.DoesNotContain(heading.CheatOptions, option => option.Object.IsActive);
        heading.OnMaximize();
        Assert.Equal(["God mode", "Rain", "Gold", "Speed", "Go"], heading.CheatOptions.Select(option => option.Name));
        Assert.All(heading.CheatOptions, option => Assert.True(option.Object.IsActive));
        Assert.Contains(
            log.Lines, line => line.Message.EndsWith("already exists (category: Debug title: God mode)", StringComparison.Ordinal));
        // The title is found although its capital M differs from the registered one.
        Assert.True(CheatSystem.Instance.VerifyIsValidCheat(debug, "God Mode"));
    }

    [Fact]
    public void A_menu_opened_while_the_last_one_still_goes_keeps_its_options()
    {
        // The closing menu is still there when the next one opens, hence two controllers for a
        // while. When the old one finally goes, it must not take the five options of the new one
        // with it.
        All<CheatOptionsFullscreenController>().Single().OnCloseClicked();
        CheatSystem.Instance.ShowCheatsFullscreen();
        Assert.Equal(2, All<CheatOptionsFullscreenController>().Count());
        Frames(8);
        Assert.Single(All<CheatOptionsFullscreenController>());
        Assert.Equal(5, Assert.Single(All<CheatCategoryController>()).CheatOptions.Count);
    }

    [Fact]
    public void A_flag_is_turned_and_remembered()
    {
        Assert.Equal("nobody dies <color=#E0523C>disabled</color>", Row("God mode").Description.Text);
        Click("God mode");
        Assert.Equal("nobody dies <color=#8CC63F>enabled</color>", Row("God mode").Description.Text);
        Click("Rain");
        Click("Rain");
        Assert.Equal(["god True", "dry", "wet"], heard);
        Assert.True(CheatSystem.Instance.IsCheatEnabled(debug, "God mode"));
        Assert.Equal((1, 1), (Preferences.Current.GetInt("god"), Preferences.Current.GetInt("rain")));
    }

    [Fact]
    public void A_number_stays_what_was_set_and_only_a_number_replaces_it()
    {
        Assert.Equal((9, 1.5f), (Preferences.Current.GetInt("gold"), Preferences.Current.GetFloat("speed")));
        Enter("Gold", "9", "42");
        // Text that is no number brings up a further popup and leaves the entry popup open beneath
        // it. Once the upper one is dismissed the field must still be there, and closing it by
        // hand leaves gold at 42 without a second callback.
        Enter("Gold", "42", "lots");
        PopupSystem.Instance.DismissCurrentPopupOfAnyType();
        Assert.NotNull(Field);
        Frames(1);
        Button("Close", All<CheatIntOptionPopupController>().Single()).Click();
        Frames(8);
        Enter("Speed", "1.5", "0.25");
        Assert.Equal(["gold 42", "speed 0.25"], heard);
        Assert.Equal((42, 0.25f), (Preferences.Current.GetInt("gold"), Preferences.Current.GetFloat("speed")));
    }

    [Fact]
    public void One_of_several_things_is_done()
    {
        Click("Go");
        var choice = All<Choice>().Single();
        Assert.Equal(["home", "away"], choice.Options);
        // The value is an index from zero into the options, so 1 picks away and its action notes
        // gone.
        choice.Value = 1;
        Button("Confirm", All<CheatDropdownOptionPopupController>().Single()).Click();
        Assert.Equal(["gone"], heard);
    }

    public override void Dispose()
    {
        log.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// Null when no entry popup is open; more than one field at a time makes SingleOrDefault throw.
    /// </summary>
    TextField? Field => All<TextField>().SingleOrDefault();

    /// <summary>
    /// Inactive objects are searched too, because the rows of a folded category are inactive and
    /// would otherwise be missed.
    /// </summary>
    IEnumerable<T> All<T>() where T : class => Stage.Roots.SelectMany(root => root.FindAll<T>(inactiveToo: true));

    CheatOptionController Row(string title) => All<CheatOptionController>().Single(row => row.Name == title);

    static Button Button(string name, Component inside) =>
        inside.Object.FindAll<Button>(inactiveToo: true).Single(button => button.Name == name);

    /// <summary>
    /// Unfolds the category before the row is clicked, then runs enough frames for a popup opened
    /// by the click to be there when the caller looks for it.
    /// </summary>
    void Click(string title)
    {
        All<CheatCategoryController>().Single().OnMaximize();
        Row(title).Click();
        Frames(8);
    }

    /// <summary>
    /// Checks the value shown before replacing it, which proves that the popup starts from what was
    /// last stored. Confirm is looked up in the current popup only, since other popups may hold
    /// buttons of the same name.
    /// </summary>
    void Enter(string title, string old, string text)
    {
        Click(title);
        Assert.Equal(old, Field!.Value);
        Field.Value = text;
        Button("Confirm", PopupSystem.Instance.GetCurrentPopupOfAnyType()!).Click();
        Frames(8);
    }
}
