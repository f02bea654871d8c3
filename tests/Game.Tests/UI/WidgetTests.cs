/*
 * Checks the smaller parts of the interface one by one: reused lists, badges, tabs, tooltips,
 * progress bars, folding sections and text fields. Each test builds its own part, drives it by
 * properties, keys or pointer events, and compares what it shows or reports. Several collect
 * callbacks in a list, so that their order and number count as well as their content.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Kelvarn.UI;

public sealed class WidgetTests : ScreenFixture
{
    [Fact]
    public void A_list_keeps_the_views_of_things_that_stay()
    {
        List<string> told = [];
        var list = new ReusableList<int, string>(key => $"view {key}", view => told.Add($"end {view}"));
        list.UpdateList([1, 2], (key, view) => told.Add($"load {key}"));
        list.UpdateList([2, 3], (key, view) => told.Add($"load {key}"));
        // Key 2 is in both updates, so its view is loaded again but neither ended nor made anew.
        // View 1 is ended last, after the new keys are loaded.
        Assert.Equal(["load 1", "load 2", "load 2", "load 3", "end view 1"], told);
        list.UpdateList([], (_, _) => { });
        Assert.Equal(0, list.Count());
    }

    [Theory]
    [InlineData(0, false, "0")]
    [InlineData(98, true, "98")]
    [InlineData(99, true, "99+")]
    public void A_badge_counts_to_98(int count, bool isShown, string text)
    {
        var button = Show(new SquareButton("mail", "Mail") { Count = count });
        // At a count of 0 the badge is inactive, and a plain search could miss it.
        var badge = button.Object.FindBelow<Badge>(inactiveToo: true)!;
        Assert.Equal((isShown, text), (badge.Active, badge.Text));

        // The badge needs both the toggle and a count above 0: switched off it stays hidden at 5,
        // and switched on it stays hidden at 0.
        button.Badge.ToggleBadge(false);
        button.Count = 5;
        Assert.False(badge.Active);
        button.Badge.ToggleBadge(true);
        Assert.True(badge.Active);

        button.Count = 0;
        button.Badge.ToggleBadge(true);
        Assert.False(badge.Active);
    }

    [Fact]
    public void Locked_tabs_are_passed_by_and_pages_follow_their_tabs()
    {
        var pages = new Holder();
        var bar = new TabBarController
        {
            ContentWrapper = pages,
            Tabs =
            [
                new("A") { TabContentTemplate = () => new Page(), DeselectBehavior = TabDefinition.TabBehavior.Deactivate },
                new("B") { Locked = true },
                new("C") { TabContentTemplate = () => new Page() },
                new("D") { Locked = true },
            ],
        };
        Show(pages, bar);
        var first = Assert.Single(pages.Object.FindAll<Page>());

        bar.SelecteNextTab();
        // The first step goes from A over the locked B to C. The second finds only the locked D
        // ahead and stays.
        bar.SelecteNextTab();
        Assert.Equal("C", bar.SelectedTab!.TabDefinition!.LabelLocKey);
        var second = Assert.Single(pages.Object.FindAll<Page>());

        bar.SelectPreviousTab();
        bar.SelectPreviousTab();
        // Tab 1 is the locked B, so choosing it directly must leave A selected.
        bar.SelectTabIndex(1);
        // A was only deactivated when left, so the same page returns. C has no such setting, and
        // its page is gone for good.
        Assert.Same(first, Assert.Single(pages.Object.FindAll<Page>()));
        Assert.False(second.IsAlive);
    }

    [Theory]
    [InlineData(0.1, false, false)]
    [InlineData(0.25, true, false)]
    [InlineData(0.6, true, true)]
    public void A_part_explains_itself_while_it_is_held(double held, bool appears, bool stays)
    {
        var part = new Button { Size = new(200), Children = [new Image { Place = Place.Fill }] };
        part.Object.Add(new TooltipComponent { Label = "What it is" });
        Show(new Holder { Place = Place.Fill, Children = [part] });
        Send(InputKind.Press, 320, 568);
        // The division is cut to whole frames: 0.25 / 0.02 gives 12, which is 0.24 seconds held.
        Frames((int)(held / 0.02), 0.02);
        Assert.Equal(appears, Find() is not null);

        Send(InputKind.Release, 320, 568);
        // After 0.15 seconds the tooltip of a short hold is gone and that of a long one remains.
        // Another 0.4 seconds must end both.
        Frames(3, 0.05);
        Assert.Equal(stays, Find() is not null);
        Frames(8, 0.05);
        Assert.Null(Find());

        // The tooltip is looked for below the part's parent, so one put beside the part is found
        // too.
        Tooltip? Find() => part.Object.Parent!.FindBelow<Tooltip>();
    }

    [Fact]
    public void A_bar_runs_to_its_value_and_a_new_value_ends_the_run()
    {
        var bar = Show(new ProgressBar());
        var isOver = false;
        bar.ProgressAnimate(0.25f, 0.75f, Eases.Linear, onComplete: () => isOver = true);
        Frames(10);
        // Half of the twenty frames should give half of the way from 0.25 to 0.75. One frame moves
        // about 0.025, which the tolerance just covers.
        Assert.Equal(0.5f, bar.CurrentValue, 0.03f);
        Frames(10);
        Assert.True(isOver);

        bar.CompleteProgressAnimate(Eases.Linear, onComplete: () => Assert.Fail("it was cancelled"));
        Frames(2);
        // Setting a value directly ends the run without calling its onComplete, and -1 is held at
        // 0. The twenty frames give a run that went on time to show itself.
        bar.SetProgress(-1);
        Frames(20);
        Assert.Equal(0, bar.CurrentValue);
    }

    [Fact]
    public void A_section_takes_just_the_room_of_what_it_holds_and_none_when_folded()
    {
        var toggle = new Toggle { Height = 50 };
        var inside = new VerticalLayout { Children = [new Image { Height = 120 }] };
        var section = inside.Object.Add(new UICollapsible { Toggle = toggle });
        Show(new VerticalLayout { Width = 300, Children = [toggle, inside] });
        Assert.Equal(0, inside.Height);

        toggle.IsOn = true;
        Frames(1);
        // One frame after opening, the section must be partly unfolded, neither shut nor already
        // at 120.
        Assert.InRange(inside.Height, 1, 119);
        Frames(4);
        Assert.Equal(120, inside.Height);

        inside.AddChildren(new Image { Height = 30 });
        // While open, the section follows its content within a frame, without unfolding again: 120
        // + 30 = 150.
        Frames(1);
        Assert.Equal(150, inside.Height);

        section.ToggleValue = false;
        Frames(5);
        Assert.Equal(0, inside.Height);
    }

    [Fact]
    public void Arabic_is_typed_from_the_right()
    {
        var field = Show(new TextField { Width = 200 });
        Focus.Set(field);
        field.Value = "\u062F\u0631";
        Press(Key.End);
        // In text that runs from the right, the right arrow leads back towards its beginning. From
        // the end it passes one letter, so the next one typed lands between the two.
        Press(Key.Right);
        Type("\u0632");
        // The value keeps the order of typing, while the label holds the letters reversed, as they
        // are drawn from left to right.
        Assert.Equal(("\u062F\u0632\u0631", "\u0631\u0632\u062F"), (field.Value, field.Label.Value));
    }

    /// <summary>
    /// The Arabic digit three is kept as typed and not turned into a 3, while a letter is dropped
    /// without touching the rest.
    /// </summary>
    [Theory]
    [InlineData("12", '\u0663', "12\u0663")]
    [InlineData("12", 'x', "12")]
    [InlineData("", '7', "7")]
    public void A_field_for_numbers_takes_Arabic_digits(string before, char typed, string after)
    {
        var field = Show(new TextField { IsNumeric = true, Width = 200, Value = before });
        Focus.Set(field);
        Press(Key.End);
        Type(typed.ToString());
        Assert.Equal(after, field.Value);
    }

    [Fact]
    public void Tab_leads_through_a_form_as_it_is_read()
    {
        var form = new VerticalLayout
        {
            Width = 300,
            Children =
            [
                new TextField { Name = "1" },
                new HorizontalLayout { Children = [new TextField { Name = "2" }, new TextField { Name = "3" }] },
            ],
        };
        form.Object.Add(new InputNavigator());
        Show(form);
        List<string?> reached = [];
        // The first Tab finds nothing focused and takes field 1. Fields 2 and 3 lie in a nested
        // row and must still come in reading order, and the fourth Tab wraps round.
        for (var i = 0; i < 4; i++)
        {
            Press(Key.Tab);
            reached.Add(Focus.On?.Name);
        }
        Assert.Equal(["1", "2", "3", "1"], reached);
    }

    [Fact]
    public void An_amount_follows_every_digit_of_whatever_script()
    {
        List<int> told = [];
        var chooser = Show(new AmountChooser { Width = 500 });
        chooser.Changed = () => told.Add(chooser.Amount);
        chooser.Show(1, 12);
        var field = chooser.Object.FindBelow<TextField>()!;
        Focus.Set(field);
        Type("\u0663");
        Type("\u0664");
        Press(Key.Backspace, Key.Backspace);
        // The digits give 3, then 34, which is held at 12. Emptying the field makes the amount 1.
        // Show itself reports nothing.
        Assert.Equal([3, 12, 1], told);
        // An emptied field stays empty while it has the focus, so that a new number can be typed.
        // Only losing the focus writes the amount back.
        Assert.Equal("", field.Value);
        Focus.Set(null);
        Assert.Equal("1", field.Value);
    }

    sealed class Page : TabContentController;
}
