/*
 * Checks lists that reuse a few row views for many entries, and the switching off of rows out of
 * sight. Fill puts rows of equal height into the shared view, Endless adds the recycling list on
 * top, and Turn or Scroll moves the content and runs one frame. The tests then read which entries
 * or rows stand in the window.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Miravoll;

public sealed class ScrollItemsTests : InterfaceFixture
{
    const float Row = 50;

    readonly ScrollView view = new() { Size = new(300, 200) };
    /// <summary>
    /// Maps a row's index to the entry last loaded into it, as Endless's callback reports. Seen
    /// falls back on the row's own index where nothing was reported.
    /// </summary>
    readonly Dictionary<int, int> shown = [];

    /// <summary>What stands in the view, from its upper edge on.</summary>
    IEnumerable<int> Seen => Rows
        .Select((row, i) => (Entry: shown.GetValueOrDefault(i, i), Middle: (view.Object.Position - row.Position).Y))
        .Where(row => Math.Abs(row.Middle) < 100 + Row / 2 - 1)
        .OrderBy(row => row.Middle)
        .Select(row => row.Entry);

    IReadOnlyList<SceneObject> Rows => view.Content.Object.Children;

    [Fact]
    public void A_few_views_show_any_number_of_entries()
    {
        var list = Endless(entries: 200);
        Assert.Equal([0, 1, 2, 3], Seen);
        // The turns add up: five notches move 8 rows of 50, so 80 units each, and 60 more lead to
        // 8 + 96 = 104. The last two overshoot and must stop at 200 - 4 = 196 and at 0.
        foreach (var (notches, first) in new[] { (-5f, 8), (-60f, 104), (55f, 16), (-200f, 196), (200f, 0) })
        {
            Turn(notches);
            Assert.Equal(Enumerable.Range(first, 4), Seen);
        }

        var isThere = false;
        list.TrySetIndexTop(100, immediately: true, () => isThere = true);
        Frames(3);
        Assert.True(isThere);
        Assert.Contains(100, Seen);
        // No frame runs after this call, so the callback must have come at once, while the old
        // entries are still in sight.
        list.TrySetIndexTop(199, immediately: false, () => isThere = false);
        Assert.False(isThere);
        Assert.Contains(100, Seen);
    }

    [Fact]
    public void A_view_goes_further_at_the_top_before_it_comes_back_below()
    {
        // Twelve views reach 300 units up and down from the middle; at first the uppermost stands 75 above it.
        var list = Endless(entries: 200);
        // Going down, the uppermost view changes ends at 75 + 325 = 400 above the middle. Coming
        // back, it does so at 75 - 600 + 225 = -300. The gap keeps a view from flipping to and
        // fro, and the order of the rows matters.
        foreach (var (scrolled, first) in new[] { (324, 0), (326, 1), (226, 1), (224, 0) })
        {
            Scroll(scrolled);
            Assert.Equal(first, list.TopIndex);
        }
    }

    [Fact]
    public void Items_out_of_sight_are_switched_off()
    {
        Fill(20);
        var occlusion = view.Object.Add(new ScrollRectOcclusion());
        Show(view);
        occlusion.Reset();
        Frames(3);
        // The middle of the last one in sight lies just on the margin: half the view and one item.
        Scroll(Row / 2);
        Assert.Equal([0, 1, 2, 3, 4, 5], On);
        Scroll(Row / 2 + 1);
        Assert.Equal([0, 1, 2, 3, 4, 5], On);
        Scroll(10 * Row);
        // The window's middle is now at 500 + 100 = 600. Rows 9 and 14 have theirs at 475 and 725,
        // 125 away and within the margin of 150, while rows 8 and 15 are 175 away.
        Assert.Equal(Enumerable.Range(9, 6), On);

        // Measuring again while most rows are off must still count them: 20 rows of 50 make 1000.
        occlusion.Reset();
        Frames(1);
        Assert.Equal(20 * Row, view.Content.Height);
    }

    [Fact]
    public void Without_a_scroll_view_it_says_so_and_rests()
    {
        using var log = Log.Capture();
        var holder = new Holder();
        holder.Object.Add(new InfiniteScroll()).Reset((_, _) => { }, 10, 5);
        Show(holder);
        Assert.Contains("InfiniteScroll => No ScrollRect component found", Assert.Single(log.Lines).Message);
    }

    IEnumerable<int> On => Enumerable.Range(0, 20).Where(i => Rows[i].Active);

    InfiniteScroll Endless(int entries)
    {
        Fill(12);
        var list = view.Object.Add(new InfiniteScroll());
        // Subscribed before Show, so that the list is filled when it registers.
        list.OnRegister.Subscribe(this, list => list.Reset((item, entry) => shown[item] = entry, entries, 12));
        Show(view);
        Frames(3);
        return list;
    }

    void Fill(int count)
    {
        for (var i = 0; i < count; i++)
            view.AddChildren(new Image { Height = Row });
    }

    void Turn(float notches)
    {
        Stage.Input.Add(new(InputKind.Wheel, new(320, 568), Amount: notches));
        Frames(1);
    }

    void Scroll(float to)
    {
        // Share is a fraction of the way the content can move: with 20 rows that is 1000 - 200 =
        // 800, so scrolling to 500 sets 0.625.
        view.Share = new(0, to / (view.Content.Height - view.Height));
        Frames(1);
    }
}
