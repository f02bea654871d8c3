/*
 * Drives the endless scroll lists as a player would, with wheel turns and drags, and checks which
 * items have cells and where these lie. Open builds a list of a given kind with its pools, handler
 * and item sizes, Turn scrolls it by one wheel event, and Seen and AssertCovered read the outcome
 * from the boxes on the stage. The kinds are kept by name in ways, so that a theory can run the
 * same steps on several layouts. The handler notes the index of a removed item in removed.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Engine;

public sealed class LongListTests : InterfaceFixture
{
    readonly List<int> removed = [];

    /// <summary>
    /// Only the names go to the theory, and the test looks up the factory itself. A factory makes a
    /// new list at each call, so cases share no cells.
    /// </summary>
    public static TheoryData<string> Ways => [.. ways.Keys];

    static readonly Dictionary<string, Func<InfinityScrollRect>> ways = new()
    {
        ["down"] = () => new InfinityVerticalScrollRect(new VerticalLayout { Spacing = 4, Padding = 10 }),
        ["across"] = () => new InfinityHorizontalScrollRect(new HorizontalLayout { Spacing = 4 }),
        ["cards"] = () => new InfinityVerticalScrollRect(new GridLayout { Columns = 3, Cell = new(0, 120), Spacing = 6 }),
        ["cards across"] = () => new InfinityHorizontalScrollRect(new GridLayout { Rows = 2, Cell = new(150, 0), Spacing = 6 }),
        ["chat"] = () => new InfinityVerticalScrollRect { reverseDirection = true },
    };

    [Theory]
    [MemberData(nameof(Ways))]
    public void A_long_list_has_cells_for_what_is_seen_and_leads_from_end_to_end(string way)
    {
        var list = Open(ways[way](), 1000);
        var first = list.reverseDirection ? 999 : 0;
        // The sign of a wheel turn that leads away from the first item: -1 for an upright list, 1
        // for one that runs across or is reversed.
        var forward = list.reverseDirection || list.IsHorizontal ? 1 : -1;
        Assert.Contains(first, Seen(list));
        AssertCovered(list);
        var most = 0;
        // Ends as soon as the item at the other end is seen: 999 - first is 999 for a plain list
        // and 0 for a reversed one. The limit of 2500 turns keeps a list that is stuck from
        // looping for ever.
        for (var turn = 0; turn < 2500 && !Seen(list).Contains(999 - first); turn++)
        {
            Turn(forward * 1.3f);
            AssertCovered(list);
            most = Math.Max(most, list.Cells.Count);
        }
        Assert.Contains(999 - first, Seen(list));
        // With 1000 items, at most 40 cells at a time shows that cells are given back while
        // scrolling, not merely added.
        Assert.InRange(most, 3, 40);

        // Measured rows of many heights lead back to just the same place.
        Turn(forward * -2000);
        Frames(1);
        Assert.Contains(first, Seen(list));
        AssertCovered(list);
    }

    [Fact]
    public void A_list_opened_at_an_item_shows_what_is_before_it_once_it_is_dragged()
    {
        var list = Open(ways["down"](), 100);
        list.RefillCells(10);
        Frames(3);
        Assert.Equal(10, list.Cells[0].index);

        Send(InputKind.Press, 320, 500);
        Send(InputKind.Move, 320, 520);
        Send(InputKind.Move, 320, 700);
        // The last move pulls the content down by 180. Items 9, 8 and 7 take 70 + 55 + 40 and
        // three gaps of 4, which is 177, so item 6 has to come in as well. The range leaves room
        // for cells beyond the edge.
        Assert.InRange(list.Cells[0].index, 4, 9);
        AssertCovered(list);
    }

    [Theory]
    [InlineData("down", 200, 30)]
    [InlineData("cards", 200, 60)]
    [InlineData("chat", 0, 200)]
    public void A_list_is_found_again_as_it_was_left(string way, int opened, int left)
    {
        var list = Open(ways[way](), 400);
        list.RefillCells(opened);
        Frames(1);
        // The division is one of integers: 30 gives 1 notch, 60 gives 3 and 200 gives 10.
        Turn(list.reverseDirection ? left / 20 : -left / 20);
        var (seen, state) = (Seen(list), list.GetScrollState());
        // This refill gives up the place, so what is seen afterwards can only come from the saved
        // state.
        list.RefillCells();
        Frames(1);
        list.SetStartEnd(state);
        Frames(2);
        Assert.Equal(seen, Seen(list));

        // It has become too short for that.
        list.totalCount = 5;
        // The state names items that no longer exist. The five that are left are 40 + 55 + 70 + 85
        // + 100 = 350 high in the plain lists, which fits into the view of 600, so all must show.
        list.SetStartEnd(state);
        Frames(1);
        Assert.Equal([0, 1, 2, 3, 4], Seen(list));
    }

    [Fact]
    public void A_grid_completes_its_last_row_when_more_items_come()
    {
        var list = Open(ways["cards"](), 7);
        Assert.Equal(Enumerable.Range(0, 7), Seen(list));
        // Seven cards in three columns leave one in the last row. Items 7 and 8 must join it
        // there, not start a row of their own.
        list.totalCount = 9;
        Frames(1);
        Assert.Equal(Enumerable.Range(0, 9), Seen(list));
        list.totalCount = 2;
        list.RefreshCells();
        Assert.Equal([0, 1], Seen(list));
        // Items 2 to 8 are reported once each. They are sorted first because the order of removal
        // does not matter here.
        Assert.Equal(Enumerable.Range(2, 7), removed.Order());
    }

    [Theory]
    [InlineData("down")]
    [InlineData("chat")]
    public void What_the_player_reads_stays_where_it_is_when_items_come_and_go(string way)
    {
        var list = Open(ways[way](), 300);
        Turn(list.reverseDirection ? 30 : -30);
        var read = list.Cells.Single(cell => cell.index == Seen(list)[0]);
        var (item, top) = (read.index, AreaOf(read.Object.Box!).Top);
        // Seven new ones at the start, and the five before the one that is read have gone.
        list.FollowItems(302, cell => cell.index >= item ? cell.index + 2 : cell.index >= item - 5 ? -1 : cell.index + 7);
        Frames(2);
        // It is the same cell object as before with a new index, so what it shows was not handed
        // to another cell.
        Assert.Equal(item + 2, read.index);
        Assert.Equal(top, AreaOf(read.Object.Box!).Top, 1f);
        AssertCovered(list);
    }

    /// <param name="staysAtStart">Some lists keep their place there, too.</param>
    [Theory]
    [InlineData("down", true)]
    [InlineData("down", false)]
    [InlineData("across", true)]
    [InlineData("across", false)]
    [InlineData("cards", true)]
    [InlineData("cards", false)]
    [InlineData("cards across", true)]
    [InlineData("chat", true)]
    [InlineData("chat", false)]
    public void A_short_list_that_gives_way_to_a_longer_one_fills_its_view(string way, bool staysAtStart)
    {
        for (var count = 0; count <= 4; count++)
        {
            var list = Open(ways[way](), count);
            // Lists of 0, 2 and 4 items are switched off while their items change, those of 1 and
            // 3 stay on. Both must have a full view once they are active.
            list.Object.Active = count % 2 == 0;
            // No old item lives on, so there is none whose place could be kept.
            list.FollowItems(100, _ => -1, staysAtStart);
            list.Object.Active = true;
            Frames(2);
            AssertCovered(list);
            list.Object.Destroy();
        }
    }

    [Fact]
    public void Rows_are_kept_as_far_out_of_sight_as_the_largest_needs()
    {
        var list = Open(new InfinityVerticalScrollRect(), 50, item => item == 3 ? 150 : 40);
        // 165 is a tenth more than the 150 of item 3, the largest row.
        Assert.Equal(165, list.threshold, 0.1f);
    }

    [Fact]
    public void An_item_that_cannot_be_shown_leaves_the_others_whole()
    {
        using var log = Log.Capture();
        // The size is asked for after the pool has handed out the cell, so the handler fails
        // halfway through item 2. One line is logged, and item 2 still counts among the eight
        // cells seen.
        var list = Open(new InfinityVerticalScrollRect(), 8, item => item == 2 ? throw new InvalidOperationException() : 50);
        Assert.Single(log.Lines);
        Assert.Equal(Enumerable.Range(0, 8), Seen(list));
    }

    InfinityScrollRect Open(InfinityScrollRect list, int count, Func<int, float>? sizeOf = null)
    {
        // Sizes run from 40 to 130 and repeat after seven items: item 6 gets 130, item 7 gets 40
        // again. Neighbours differ, so a place cannot be worked out from one common size.
        sizeOf ??= static item => 40 + item % 7 * 15;
        list.Place = Place.Center;
        list.Size = new(500, 600);
        list.poolsDefinitions = [new("odd", () => new Image()), new("even", () => new Image(), 3)];
        list.handler = new InfinityScrollHandlerDelegate
        {
            OnItemAddedEvent = (getObjectFromPool, item) =>
            {
                var cell = getObjectFromPool(item % 2 == 0 ? "even" : "odd");
                // Only the size along the scrolling axis is set from the item; the other stays 0.
                cell.Object.Find<Image>()!.Size = new(list.IsHorizontal ? sizeOf(item) : 0, list.IsHorizontal ? 0 : sizeOf(item));
                return cell;
            },
            OnItemRemovedEvent = cell => removed.Add(cell.Find<InfinityPoolObject>()!.index),
        };
        list.totalCount = count;
        // Handler, pools and count have to be set by now, because filling asks the handler for
        // cells.
        list.RefillCells();
        return Show(list);
    }

    void Turn(float notches)
    {
        // The pointer is over the middle of the centred list, so the wheel turn reaches it.
        Stage.Input.Add(new(InputKind.Wheel, new(320, 568), Amount: notches));
        Frames(1, 0.02);
    }

    /// <summary>The items that lie at least partly in the view, in order.</summary>
    static List<int> Seen(InfinityScrollRect list) =>
        [.. list.Cells.Where(cell => AreaOf(cell.Object.Box!).Overlaps(AreaOf(list.Box))).Select(cell => cell.index)];

    /// <summary>From edge to edge, each item once, nothing left out.</summary>
    static void AssertCovered(InfinityScrollRect list)
    {
        var axis = list.IsHorizontal ? 0 : 1;
        var (view, content) = (AreaOf(list.Box), AreaOf(list.Content.Box));
        Assert.True(content.Min[axis] <= view.Min[axis] + 1 && content.Max[axis] >= view.Max[axis] - 1, $"{content} in {view}");
        // The indices must follow one another from itemTypeStart: with a start of 12 and three
        // cells, 12, 13, 14.
        Assert.Equal(Enumerable.Range(list.itemTypeStart, list.Cells.Count), list.Cells.Select(cell => cell.index));
        // The content's children are just these cells in the same order, so a cell that was given
        // back may not stay behind among them.
        Assert.Equal(list.Content.Object.Children, list.Cells.Select(cell => cell.Object));
    }

    static Area AreaOf(Box box)
    {
        // Corners 0 and 2 lie opposite each other and serve as low and high corner, which holds
        // for boxes that are not turned.
        Span<Vector3> corners = stackalloc Vector3[4];
        box.GetCorners(corners);
        return new(new(corners[0].X, corners[0].Y), new(corners[2].X, corners[2].Y));
    }
}
