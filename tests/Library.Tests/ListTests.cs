/*
 * Tests scrolling lists that hold objects only for the items near the view, whatever their total
 * count. Each test opens a list through Open, which sets it up, gives it a handler that takes
 * cells from two pools, and shows it for a frame. The test then turns the wheel, jumps to an item
 * or changes the count. What came of it is read from the screen with PlaceOf, Seen and
 * AssertCovered, and from the filled and removed lists that the handler writes.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Engine;
using XKCore;
using InfinityHorizontalScrollRect = XKCore.InfinityHorizontalScrollRect;
using InfinityPoolObject = XKCore.InfinityPoolObject;
using InfinityScrollHandlerDelegate = XKCore.InfinityScrollHandlerDelegate;
using InfinityScrollPoolDefinition = XKCore.InfinityScrollPoolDefinition;
using InfinityScrollRect = XKCore.InfinityScrollRect;
using InfinityVerticalScrollRect = XKCore.InfinityVerticalScrollRect;

public sealed class ListTests : InterfaceFixture
{
    /// <summary>
    /// Holds item numbers in the order the handler filled them; an item whose filling fails isn't
    /// among them.
    /// </summary>
    readonly List<int> filled = [];
    readonly List<int> removed = [];

    /// <summary>Where items 0, 1 and 9 of ten stand in a view of 340 x 340, from its upper left.</summary>
    [Theory]
    [InlineData(true, StartCornerModes.UpperLeft, ContentAlignmentModes.UpperLeft, "5,10 120,10 5,325")]
    [InlineData(true, StartCornerModes.UpperRight, ContentAlignmentModes.UpperCenter, "235,10 120,10 120,325")]
    [InlineData(true, StartCornerModes.LowerRight, ContentAlignmentModes.LowerRight, "235,240 120,240 235,-75")]
    [InlineData(false, StartCornerModes.UpperLeft, ContentAlignmentModes.UpperLeft, "5,10 5,115 350,10")]
    [InlineData(false, StartCornerModes.LowerRight, ContentAlignmentModes.MiddleRight, "235,230 235,125 -110,125")]
    public void Lines_begin_at_their_corner_and_stand_where_they_are_aligned(
        bool isVertical, StartCornerModes corner, ContentAlignmentModes alignment, string places)
    {
        // An item 100 wide stands in the middle of its slot of 110, hence the 5 at the left. The
        // next slot begins 110 + 5 further, so item 1 is at 120. Item 9 is in the fourth line: the
        // padding of 10 and 3 x 105 make 325.
        var list = Open(isVertical, 10, list =>
        {
            (list.ConstraintCount, list.CellSize, list.CellsSpacing) = (3, new(110, 100), new(5, 5));
            (list.ContentPadding, list.StartCorner, list.ContentAlignment) = (new(0, 0, 10, 0), corner, alignment);
        });
        // Item 9 is alone in its line, so there the alignment shows. UpperCenter puts it in the
        // middle slot, 115 + 5 = 120, though item 0 stands at the right. MiddleRight leaves (330 -
        // 100) / 2 = 115 below the padding of 10, hence 125. From a lower corner the lines grow
        // upwards: 240 - 3 x 105 = -75.
        Assert.Equal(places, string.Join(' ', new[] { 0, 1, 9 }.Select(item => PlaceOf(list, item))));
    }

    /// <summary>From wherever it begins, to its end and back, with lines of one and of several.</summary>
    [Theory]
    [InlineData(true, StartCornerModes.UpperLeft, 1)]
    [InlineData(true, StartCornerModes.LowerLeft, 3)]
    [InlineData(false, StartCornerModes.UpperLeft, 1)]
    [InlineData(false, StartCornerModes.UpperRight, 3)]
    public void A_long_list_has_items_for_what_is_seen_and_leads_from_end_to_end(bool isVertical, StartCornerModes corner, int count)
    {
        var list = Open(isVertical, 1000, list =>
            (list.ConstraintCount, list.StartCorner, list.CellSizeMode) = (count, corner, CellSizeModes.StretchCellToPrefab));
        // Negative notches lead a vertical list from the upper left to its end. A lower corner
        // reverses that, and so does a horizontal list, which is why a horizontal one from the
        // upper right takes -1.3 again.
        var way = isVertical == (corner == StartCornerModes.UpperLeft) ? -1.3f : 1.3f;
        Assert.Contains(0, Seen(list));
        var most = 0;
        // The limit on turns makes a list that gets stuck fail at the check below instead of
        // looping for ever.
        for (var turn = 0; turn < 2500 && !Seen(list).Contains(999); turn++)
        {
            Turn(way);
            AssertCovered(list);
            most = Math.Max(most, list.Items.Count());
        }
        Assert.Contains(999, Seen(list));
        // Far fewer than 1000 objects at any turn shows that items out of sight are given back on
        // the way.
        Assert.InRange(most, 3, 40);
        Assert.Equal(1, ShareOf(list, corner), 0.01f);

        for (var turn = 0; turn < 2500 && !Seen(list).Contains(0); turn++)
        {
            Turn(-way);
            most = Math.Max(most, list.Items.Count());
        }
        Assert.InRange(most, 3, 40);
        AssertCovered(list);
        Assert.Equal(0, ShareOf(list, corner), 0.01f);
    }

    [Fact]
    public void A_list_is_taken_to_an_item_a_share_and_back_to_where_it_stood()
    {
        var list = Open(new InfinityVerticalScrollRect { poolsDefinitions = Kinds }, 1000, list => list.ConstraintCount = 3);
        list.GoToCell(500);
        // With three in a line, item 500 is in the line that begins at 166 x 3 = 498, and that
        // line goes to the top.
        Assert.Equal("0,0", PlaceOf(list, 498));
        // Leaves the place that GoToCell chose, so the state restored below has to bring back a
        // scrolled position and not merely an item.
        Turn(-1);
        var (state, seen) = (list.GetScrollState(), Seen(list));
        list.SetVerticalNormalizedPosition(1);
        Frames(1);
        // Item 999 = 333 x 3 begins the last line and is alone there. At the bottom of the view
        // its top is at 340 - 100 = 240.
        Assert.Equal("0,240", PlaceOf(list, 999));
        Assert.InRange(list.Items.Count(), 10, 18);
        list.SetScrollState(state);
        Frames(1);
        Assert.Equal(seen, Seen(list));

        // The last line alone doesn't fill the view.
        list.GoToCell(2000);
        // Item 2000 is past the last one, so the list stops at its end, in the same place as for
        // share 1.
        Frames(1);
        Assert.Equal("0,240", PlaceOf(list, 999));
        // A list that is hardly longer than the view opens at its beginning.
        list.TotalCount = 12;
        list.GoToCell(0);
        Frames(1);
        Assert.Equal("0,0", PlaceOf(list, 0));
    }

    [Fact]
    public void The_wheel_leads_an_elastic_list_past_its_end_and_it_springs_back()
    {
        var list = Open(new InfinityVerticalScrollRect { poolsDefinitions = Kinds }, 11_000, _ => { });
        // This list isn't set to Clamped as those from the other Open are, so it can be drawn past
        // its beginning.
        Turn(1);
        // PlaceOf answers with "0," and the distance from the top, so the first two characters are
        // cut off.
        Assert.InRange(int.Parse(PlaceOf(list, 0)[2..]), 10, 80);
        Frames(60, 0.02);
        Assert.Equal("0,0", PlaceOf(list, 0));

        // It has only a piece of the way there when the wheel is turned that far at once.
        Turn(-5000);
        Frames(60, 0.02);
        Assert.InRange(list.itemTypeStart, 900, 1100);
    }

    [Fact]
    public void Items_are_only_seen_in_the_part_of_a_list_that_is_chosen_for_them()
    {
        var view = new Holder { Size = new(340, 150) };
        var list = Open(new InfinityVerticalScrollRect { poolsDefinitions = Kinds }, 1000, list => list.viewRect = view);
        // The chosen view of 150 is in the middle of the list's 340, so its top is (340 - 150) / 2
        // = 95 below the list's own.
        Assert.Equal("0,95", PlaceOf(list, 0));
        Assert.InRange(list.Items.Count(), 2, 4);
    }

    [Fact]
    public void Items_that_are_gone_leave_the_last_first_and_the_list_goes_on_with_what_is_left()
    {
        var list = Open(true, 10, list => list.ConstraintCount = 3);
        list.TotalCount = 4;
        Frames(1);
        // The new count takes effect with the next frame, and the cells are handed back from the
        // highest index down.
        Assert.Equal([9, 8, 7, 6, 5, 4], removed);
        filled.Clear();
        // Refreshing asks the handler again for the items that are left, from the first on.
        list.RefreshCells();
        Assert.Equal([0, 1, 2, 3], filled);

        list.TotalCount = 8;
        Frames(1);
        Assert.Equal(Enumerable.Range(0, 8), Seen(list));
        list.TotalCount = 0;
        Frames(1);
        Assert.Empty(list.Items);
    }

    [Fact]
    public void A_flexible_list_has_as_many_in_a_line_as_there_is_room_for_and_at_least_one()
    {
        var list = Open(true, 100, list =>
        {
            (list.ConstraintMode, list.CellsSpacing) = (ConstraintModes.Flexible, new(5, 0));
            list.ContentPadding = new(10, 10, 0, 0);
        });
        // The paddings leave 320 of 340. Three cells with two gaps need 310, and a fourth would
        // need 415.
        Assert.Equal(3, list.ConstraintCount);
        list.Width = 60;
        Frames(1);
        // Only 40 is left between the paddings, less than one cell, yet a line must keep one item.
        Assert.Equal(1, list.ConstraintCount);
        Assert.Equal([0, 1, 2, 3], Seen(list));
    }

    [Fact]
    public void A_list_without_end_goes_on_and_one_whose_items_fail_stays_whole()
    {
        using var errors = Log.Capture();
        var list = Open(new InfinityVerticalScrollRect { poolsDefinitions = Kinds }, 0, list => list.FillingMode = FillingModes.Infinite, item => item == 2);
        Assert.Single(errors.Lines);
        // The count is 0, but an infinite list doesn't stop there. Item 2 threw, was logged once,
        // and still has its place between its neighbours.
        Assert.Equal([0, 1, 2, 3], Seen(list));
        list.GoToCell(123456);
        Frames(1);
        Assert.Equal([123456, 123457, 123458, 123459], Seen(list));
    }

    /// <summary>A view of 340 x 340 in the middle of the window.</summary>
    T Open<T>(T list, int count, Action<InfinityScrollRect> change, Func<int, bool>? fails = null) where T : InfinityScrollRect
    {
        // The settings are made before the list is shown, so its first filling already follows
        // them. The count is set afterwards and would overwrite one given here.
        change(list);
        list.TotalCount = count;
        list.Size = new(340);
        list.handler = new InfinityScrollHandlerDelegate
        {
            OnItemAddedEvent = (getObjectFromPool, item) =>
            {
                // Fails before anything is noted or taken from the pool, so such an item leaves no
                // entry and no cell.
                if (fails?.Invoke(item) == true)
                    throw new InvalidOperationException();
                filled.Add(item);
                var cell = getObjectFromPool(item % 2 == 0 ? "even" : "odd");
                // Gives neighbours different sizes, so that places can't be worked out from one
                // fixed size. Item 9, for example, is 60 + 2 x 7 = 74 wide and 60 + 4 x 7 = 88
                // high.
                if (list.CellSizeMode == CellSizeModes.StretchCellToPrefab)
                    cell.RectComponent.Size = new(60 + item % 7 * 7, 60 + item % 5 * 7);
                return cell;
            },
            OnItemRemovedEvent = cell => removed.Add(cell.Index),
        };
        Show(list);
        Frames(1);
        return list;
    }

    InfinityScrollRect Open(bool isVertical, int count, Action<InfinityScrollRect> change) => isVertical
        ? Open(new InfinityVerticalScrollRect { poolsDefinitions = Kinds, MovementType = MovementType.Clamped }, count, change)
        : Open(new InfinityHorizontalScrollRect { poolsDefinitions = Kinds, MovementType = MovementType.Clamped }, count, change);

    static InfinityScrollPoolDefinition[] Kinds => [new(Make, "odd"), new(Make, "even", 3)];

    static InfinityPoolObject Make() => new() { Size = new(100), Children = [new Image { Place = Place.Fill }] };

    void Turn(float notches)
    {
        // The wheel works on what is under the pointer, so this place must lie over the list.
        Stage.Input.Add(new(InputKind.Wheel, new(320, 568), Amount: notches));
        Frames(1, 0.02);
    }

    static float ShareOf(InfinityScrollRect list, StartCornerModes corner)
    {
        // The share is counted from the upper left. Turning it round for other corners makes 0 the
        // list's beginning and 1 its end in each test.
        var share = list.Share[list.IsHorizontal ? 0 : 1];
        return corner == StartCornerModes.UpperLeft ? share : 1 - share;
    }

    /// <summary>Its upper left corner, from that of the view.</summary>
    static string PlaceOf(InfinityScrollRect list, int item)
    {
        // Single throws if the item has no cell or more than one, so asking for a place also
        // checks that.
        var (view, area) = (AreaOf(list.Box), AreaOf(list.Items.Single(each => each.Index == item).RectComponent));
        // Heights grow upwards here, so the subtraction is turned round to count down from the
        // view's top; an item above it gets a negative number.
        return $"{area.Left - view.Left:0},{view.Top - area.Top:0}";
    }

    /// <summary>
    /// Measures against the list's own box and leaves out cells that are held ready beyond its
    /// edges.
    /// </summary>
    static List<int> Seen(InfinityScrollRect list) =>
        [.. list.Items.Where(item => AreaOf(item.RectComponent).Overlaps(AreaOf(list.Box))).Select(item => item.Index)];

    /// <summary>From edge to edge, each item once, nothing left out, and nothing else to be seen.</summary>
    static void AssertCovered(InfinityScrollRect list)
    {
        var axis = list.IsHorizontal ? 0 : 1;
        var (view, content) = (AreaOf(list.Box), AreaOf(list.Content.Box));
        Assert.True(content.Min[axis] <= view.Min[axis] + 1 && content.Max[axis] >= view.Max[axis] - 1, $"{content} in {view}");
        // The end index is exclusive, and the cells must be in the order of their items without a
        // gap.
        Assert.Equal(Enumerable.Range(list.itemTypeStart, list.itemTypeEnd - list.itemTypeStart), list.Items.Select(item => item.Index));
        // A cell has one Image, so the images that can be seen must be as many as the items in
        // view. A leftover cell would make them more.
        Assert.Equal(Seen(list).Count, Sight.Look(coveredToo: true).Count(seen => seen.Graphic is Image));
    }

    static Area AreaOf(Box box)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        box.GetCorners(corners);
        // Corners 0 and 2 are taken as lowest and highest, which fits only a box that isn't
        // turned.
        return new(new(corners[0].X, corners[0].Y), new(corners[2].X, corners[2].Y));
    }
}
