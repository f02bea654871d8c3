namespace Kelvarn.Tests;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.UI;
using static Tuning;

/// <summary>
/// The player looks for something to study. His armory knows rifles, which scopes and then night sights need, and drill, which
/// has a single level.
/// </summary>
public sealed class ResearchScreenTests : HomeGame
{
    readonly FullscreenSystem fullscreens;

    public ResearchScreenTests()
    {
        Stage.Instantiate(() => new PopupSystem());
        fullscreens = Stage.Instantiate(() => new FullscreenSystem());
        var tables = DefinitionSystem.Instance.Tables;
        var rules = Package(
            ("research", Map(
                ("rifles_1", Research("rifles", 0.05f)),
                ("rifles_2", Research("rifles", 0.1f)),
                ("scopes_1", Research("scopes", 40, "Armory_2")),
                ("sights_1", Research("sights", 1)),
                ("drill_1", Research("drill", 1)))),
            ("research_bonus", Map(
                ("rifles", Map(("Formula_Type", "percent_multiplier"))), ("scopes", Map(("Formula_Type", "additive"))), ("sights", Map()), ("drill", Map()))),
            ("research_trees", Map(("war", Map(
                ("building_type", "Armory"), ("1_1_skill", "rifles"), ("3_1_skill", "drill"), ("2_2_skill", "scopes"),
                ("2_2_dependency", "1_1_skill"), ("2_3_skill", "sights"), ("2_3_dependency", "2_2_skill"))))));
        tables.Research.Load(rules, tables);
        tables.ResearchBonuses.Load(rules, tables);
        tables.ResearchTrees.Load(rules, tables);
        Tell(("buildings", Map(("lab", Map(("instance_id", "lab"), ("type", "Armory"), ("level", 1), ("plot_id", "lab_0"))))));
    }

    [Fact]
    public void A_tree_tells_what_is_known_what_can_be_studied_and_what_waits()
    {
        Know(("1_1_skill", "rifles_1"), ("3_1_skill", "drill_1"));
        OpenTree();
        Assert.Equal("1/2", TextsOf("rifles").Last());
        Assert.Equal("0/1", TextsOf("scopes").Last());
        Assert.Contains("[RESEARCH_SLOT_LOCKED_RESEARCH_REQUIRED]", TextsOf("sights"));

        // What waits tells more about itself, and leads to what it needs.
        Cell("sights").Click();
        Wait();
        Assert.False(Begin.IsInteractable);
        Assert.Equal([true, false], Find<ResearchRequirementItemController>().Select(IsMet));
        Find<ResearchRequirementItemController>()[1].Click();
        Wait();
        Assert.Equal(["+0", "+40"], Bonuses);

        // What is known whole has no next level.
        OpenTree();
        Cell("drill").Click();
        Wait();
        Assert.Single(Find<ResearchStatItemController>());

        // Escape leads out page by page.
        BackKey.GoBack();
        Wait();
        Assert.Equal((3, true), (Find<ResearchSlot>().Count - 1, fullscreens.IsShowingFullscreen));
        BackKey.GoBack();
        BackKey.GoBack();
        Wait();
        Assert.False(fullscreens.IsShowingFullscreen);
    }

    [Fact]
    public void A_level_under_study_does_not_count_yet_and_keeps_the_bench()
    {
        Know(("1_1_skill", "rifles_2"));
        Study("rifles_2", seconds: 600);
        OpenTree();
        Assert.Equal("1/2", TextsOf("rifles").Last());
        Cell("rifles").Click();
        Wait();
        Assert.Equal([0.05f, 0.1f], Bonuses.Select(bonus => float.Parse(bonus.Trim('+', '%', ' ')) / 100));
        Begin.Click();
        Wait();
        Assert.Contains("[RESEARCH_IN_PROGRESS_BODY_TEXT]", Find<Text>().Select(text => text.Value));

        // Its time is over while the player looks at the armory.
        PopupSystem.Instance.DismissCurrentPopup(PopupType.Generic);
        fullscreens.CloseCurrentFullscreen();
        fullscreens.ShowFullscreen(new ResearchFullscreenController());
        Wait();
        Assert.Equal("SpeedUp", Find<ActivityBar>().Single().Object.FindBelow<ActionButton>()!.Name);
        Clock.Advance(601);
        Wait();
        Assert.Equal("Complete", Find<ActivityBar>().Single().Object.FindBelow<ActionButton>()!.Name);
    }

    [Fact]
    public void Whoever_lacks_goods_for_a_research_sees_which()
    {
        Tell(("inv_oil", 899));
        OpenTree();
        Cell("rifles").Click();
        Wait();
        Begin.Click();
        Wait();
        Assert.Equal("oil", Find<NotEnoughResourcesPopup>().Single().Object.FindAll<Obstacle>().Single().Name);
    }

    [Fact]
    public void Without_an_armory_its_screen_closes_at_once()
    {
        Tell(("buildings", Map()));
        fullscreens.ShowFullscreen(new ResearchFullscreenController());
        Wait();
        Assert.False(fullscreens.IsShowingFullscreen);
    }

    static object Research(string bonus, float value, string building = "Armory_1") => Map(
        ("bonus_type", bonus), ("bonus_value", value), ("building_required", building), ("recipe_id", "dear"), ("research_hours", 1f));

    static bool IsMet(ResearchRequirementItemController row) => row.Object.FindAll<Sign>().Any(sign => sign.Icon == "check");

    ActionButton Begin => Find<ActionButton>().Single(button => button.Name == "Research");

    IEnumerable<string> Bonuses => Find<Holder>().Single(part => part.Name == "Bonus").Object.FindAll<Text>().Select(text => text.Value);

    void Know(params (string Slot, string Research)[] skills) => Tell(("inventory_researches", Map(
        ("war", Map([.. skills.Select(skill => (skill.Slot, (object?)Map(("skill_key", skill.Research))))])))));

    void Study(string research, int seconds)
    {
        var now = Quorvel.App.Manager.ServerNowUtc;
        var state = Map(
            ("id", research), ("name", "Researching"), ("initial_time", now), ("final_time", now + seconds * 1000L), ("duration", seconds * 1000L));
        Tell(("research_queue", Map(("lab", Map(("tree_key", "war"), ("skill_key", research), ("state", state))))));
    }

    void OpenTree()
    {
        fullscreens.CloseCurrentFullscreen();
        fullscreens.ShowFullscreen(new ResearchFullscreenController());
        // It waits for its pictures.
        Until(() =>
        {
            Frames(1, seconds: 0.05);
            return Find<ResearchCategoryItemController>() is [{ Box.ActualSize.X: > 0 }];
        });
        Wait();
        Tap(Find<ResearchCategoryItemController>().Single());
        Wait();
    }

    void Tap(Component part)
    {
        var place = part.Object.Position;
        foreach (var kind in new[] { InputKind.Press, InputKind.Release })
        {
            Stage.Input.Add(new(kind, new(place.X, Window.Size.Y - place.Y)));
            Frames(1);
        }
    }

    ResearchSlot Cell(string research) => Find<ResearchSlot>().Single(cell => cell.Name == research);

    /// <summary>As it is read, without colours.</summary>
    IEnumerable<string> TextsOf(string research) => Cell(research).Object.FindAll<Text>()
        .Where(text => text.Object.IsActive && text.Value.Length > 0).Select(text => Markup.Read(text.Value));

    List<T> Find<T>() where T : class => [.. Stage.Roots.SelectMany(root => root.FindAll<T>())];

    void Wait() => Frames(16, seconds: 0.05);
}
