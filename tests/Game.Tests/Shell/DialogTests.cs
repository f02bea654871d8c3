/*
 * Checks how a dialogue types out its lines, answers taps and reports its end. Talk and Run turn
 * plain texts into a dialogue table and start it, and each dialogue that ends adds its name to a
 * shared list. The tests compare that list and the text on show.
 */
namespace Kelvarn.Tests;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

public sealed class DialogTests : InterfaceFixture
{
    readonly DialogSystem dialogs;
    readonly List<string> ended = [];

    public DialogTests()
    {
        // A random file name gives each test preferences of its own.
        Game.Set(new Preferences(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName())));
        Stage.Instantiate(() => new DefinitionSystem());
        Stage.Instantiate(() => new SettingsSystem());
        Stage.Instantiate(() => new AudioSystem());
        // The name contains markup on purpose: it must appear in the dialogue as plain letters.
        Stage.Instantiate(() => new PlayerSystem()).PlayerName = "<b>Ridge";
        dialogs = Stage.Instantiate(() => new DialogSystem());
        Frames(1);
    }

    /// <summary>
    /// Looks among inactive objects too, so the paragraph is found even while it is hidden.
    /// </summary>
    string Text => Markup.Read(dialogs.Object.FindBelow<Paragraph>(inactiveToo: true)!.Value);

    [Fact]
    public void A_tap_shows_the_rest_of_the_line_and_the_next_one_leads_on()
    {
        Talk("talk", "Welcome, <PLAYER NAME>!\nThe enemy is near and we are few.", "Fight!");
        Frames(6, 0.05);
        Assert.InRange(Text.Length, 2, 20);
        // The tap completes only the text up to the line break. What follows is still typed out,
        // which is why "few" is missing two frames later.
        dialogs.OnClick();
        Frames(2, 0.05);
        Assert.Contains("Welcome, <b>Ridge!\n", Text);
        Assert.DoesNotContain("few", Text);

        Frames(30);
        Assert.EndsWith("few.]", Text);
        dialogs.OnClick();
        Frames(30);
        Assert.Equal("[Fight!]", Text);
        Assert.Empty(ended);
        dialogs.OnClick();
        Frames(1);
        Assert.Equal(["talk"], ended);
        Assert.False(dialogs.ActiveDialog);
    }

    [Fact]
    public void Whoever_waits_for_the_end_hears_of_it_also_when_another_dialogue_begins()
    {
        Talk("first", "One.");
        // Starting the second dialogue ends the first, whose callback must still run.
        Talk("second", "Two.", () => Talk("third", "Three."));
        Assert.Equal(["first"], ended);
        // The second one's callback starts the third from within this call, and that new dialogue
        // must survive it.
        dialogs.StopAllDialogs();
        Assert.Equal(["first", "second"], ended);
        Assert.True(dialogs.ActiveDialog);
        dialogs.StopAllDialogs();
        // Nothing is running any more, so "third" must not be reported twice. An unknown name
        // reports its end at once.
        dialogs.StopAllDialogs();
        dialogs.RunDialog("unknown", () => ended.Add("unknown"));
        Assert.Equal(["first", "second", "third", "unknown"], ended);
    }

    void Talk(string name, params string[] texts) => Run(name, texts, null);

    void Talk(string name, string text, Action then) => Run(name, [text], then);

    /// <summary>
    /// Builds one row per text, with the text itself as its key. The name is recorded before the
    /// follow-up runs, so the list keeps the order in which dialogues ended.
    /// </summary>
    void Run(string name, string[] texts, Action? then)
    {
        var lines = texts.Select(text => Tuning.Map(
            ("hero_name", ""), ("position", ""), ("localizationKey", text), ("character", null), ("effect", null)));
        var table = Tuning.Load(new Tables().Dialogs, "dialogs", Tuning.Map((name, lines.ToArray())));
        dialogs.Run(table.Find(name)!.Dialogs, () =>
        {
            ended.Add(name);
            then?.Invoke();
        });
    }
}
