/*
 * Checks that lists keep their rows, taps and filter right while their data changes. `ItemList`
 * and `ScrollList` know an item by `KeyOf`, so new data with an old key lands in the row that was
 * there before. Tests press, exchange the items and release, then look at `tapped` and at the rows
 * shown. Pointer places count from the top of the window.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Kelvarn.UI;

public sealed class ListTests : ScreenFixture
{
    readonly List<Task> tapped = [];
    readonly ItemList<Task> list;

    /// <summary>
    /// Built in the constructor because a field initialiser can't refer to `tapped`. Items with a
    /// negative id get the first kind of row, the others the second.
    /// </summary>
    public ListTests() => list = new()
    {
        KeyOf = task => task.Id,
        Rows =
        {
            { () => new NumberRow(), (row, task) => row.Load(task.Name, "", null), task => task.Id < 0 },
            { () => new Row(), (row, task) => row.Text = task.Name },
        },
        Tapped = tapped.Add,
        Empty = new EmptyNote("check", "All done"),
    };

    [Fact]
    public void A_row_that_was_pressed_before_its_data_changed_is_clicked()
    {
        Show(new VerticalLayout { Place = Place.FillTop, Children = [list] });
        list.Items = [new(1, "Drill"), new(2, "March")];
        Frames(1);
        var pressed = Rows.Single(row => row.Text == "March");
        Send(InputKind.Press, 320, 78);
        // March stays the second item, so the release finds it at the same height. The tap must
        // report the new data, though the row object is the one that was pressed.
        list.Items = [new(3, "Rest"), new(2, "March on"), new(-1, "Total")];
        Frames(1);
        Send(InputKind.Release, 320, 78);

        Assert.Equal([new(2, "March on")], tapped);
        Assert.Equal(["Rest", "March on", "Total"], Rows.Select(row => row.Text.ToString()));
        Assert.Same(pressed, Rows[1]);
    }

    [Fact]
    public void What_the_filter_leaves_out_is_not_shown_and_an_empty_list_says_so()
    {
        Show(list);
        // Two items share the key 1, and both must be shown.
        list.Items = [new(1, "Drill"), new(1, "Drill again"), new(2, "March")];
        list.Filter = task => task.Id == 1;
        Assert.Equal(["Drill", "Drill again"], Rows.Select(row => row.Text.ToString()));
        Assert.False(list.Empty!.Active);

        list.Clear();
        Assert.Empty(Rows);
        Assert.True(list.Empty.Active);
    }

    [Fact]
    public void Letters_that_arrive_leave_the_pressed_one_where_it_is()
    {
        var mails = Show(new ScrollList<Task>
        {
            KeyOf = task => task.Id,
            Rows = { { () => new Row(), (row, task) => row.Text = task.Name } },
            Tapped = tapped.Add,
        });
        var items = Enumerable.Range(0, 2000).Select(i => new Task(i, $"{i}")).ToList();
        mails.Items = items;
        Frames(1);
        Send(InputKind.Press, 320, 300);
        // The same list object is changed and assigned again, so the setter must not skip a list
        // it already holds. Item 5 moves from index 5 to 6 and has to stay under the finger.
        items.Insert(0, new(-1, "news"));
        mails.Items = items;
        Frames(2);
        Send(InputKind.Release, 320, 300);
        Assert.Equal([new(5, "5")], tapped);

        mails.ToTop();
        mails.Filter = task => task.Id < 3;
        Frames(1);
        Assert.Equal(["news", "0", "1", "2"], mails.Object.FindAll<Row>().Select(row => row.Text.ToString()));
        // Four rows need no scrolling, so the slider is either missing or switched off.
        Assert.False(mails.Object.FindBelow<Slider>()?.Active ?? false);
    }

    /// <summary>
    /// Also finds the row of "Total", so a `NumberRow` counts as a `Row`.
    /// </summary>
    List<Row> Rows => list.Object.FindAll<Row>();

    /// <summary>
    /// A record compares by value, which lets the tests expect a newly made item.
    /// </summary>
    sealed record Task(int Id, string Name);
}
