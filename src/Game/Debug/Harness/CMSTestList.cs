/*
 * Lists the keys of one content kind and finds out which of them can't be read. Load empties the
 * list, reads the keys and starts Check, which keeps a limited number of reads underway and moves
 * broken entries to the top as answers come in. The list in elements also marks the current load:
 * each Load puts a new one there, and a routine or answer that still holds an older one gives up.
 * The item controller draws a row, with a picture if the kind is one of sprites.
 */
namespace Kelvarn.Debug;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>All things of a kind that the packages hold. What can't be loaded is red, and stands above the others.</summary>
public sealed class CMSTestListController : Element
{
    /// <summary>So many are read together: each waits for several frames.</summary>
    const int AtOnce = 24;

    readonly ScreenFrame frame;
    readonly ScrollList<Entry> rows;
    List<Entry> elements = [];
    ContentKind? shown;

    /// <param name="chosen">Called for a model that was tapped.</param>
    public CMSTestListController(Action<ContentKind, string> chosen, Action close)
    {
        Place = Place.Fill;
        AddChildren(frame = new ScreenFrame
        {
            Icon = "search",
            Close = close,
            Children =
            [
                rows = new ScrollList<Entry>
                {
                    KeyOf = entry => entry.Key,
                    Rows = { { () => new CMSTestItemController(), (row, entry) => row.Load(shown!, entry) } },
                    Tapped = entry =>
                    {
                        if (shown!.IsModel)
                            chosen(shown, entry.Key);
                    },
                    Empty = new EmptyNote("search", "The packages hold none"),
                },
            ],
        });
    }

    public void Load(ContentKind kind)
    {
        (shown, elements, frame.Title, frame.Note) = (kind, [], kind.Name, "");
        rows.Clear();
        kind.ReadKeys(keys =>
        {
            // The keys can arrive when the panel is gone or another kind is shown, and are then
            // dropped.
            if (!IsAlive || shown != kind)
                return;
            // The look starts as the kind's own name; End puts in another where a thing has none
            // of that name.
            elements = [.. keys.Select(key => new Entry(key, kind.Kind.Name, Fault: ""))];
            rows.Items = elements;
            frame.Note = $"{keys.Count}";
            StartRoutine(Check(kind, keys));
        });
    }

    /// <summary>In their order, so that what is on the screen comes first.</summary>
    IEnumerator<Wait> Check(ContentKind kind, IReadOnlyList<string> keys)
    {
        // The list of this run, to be compared with elements later. The count of broken ones is
        // also the index at which the next one goes in.
        var (own, underway, broken) = (elements, 0, 0);
        // Goes on after the last key has been asked for, until no answer is outstanding. The inner
        // loop is what moves i.
        for (var i = 0; i < keys.Count || underway > 0;)
        {
            for (; i < keys.Count && underway < AtOnce; i++, underway++)
            {
                // A local of its own for each round, as i has moved on by the time the answer
                // comes.
                var key = keys[i];
                kind.Check(key, found => End(key, found));
            }
            yield return Wait.Frame;
            // Another list is shown, or this one anew.
            if (own != elements)
                yield break;
            frame.Note = $"{keys.Count}, read: {i - underway}{(broken > 0 ? $", broken: {broken}" : "")}";
        }
        frame.Note = $"{keys.Count}, {(broken > 0 ? $"broken: {broken}" : "all whole")}";

        void End(string key, ContentCheck found)
        {
            // Comes before any return: whole entries must free their slot too, or the loop in
            // Check would never end.
            underway--;
            if (!IsAlive || own != elements || found.Broken.Count == 0 && found.Looks.Contains(kind.Kind.Name))
                return;
            // Searched for by key, since entries shift whenever a broken one moves up. A whole one
            // that only needs another look goes back to this index.
            var place = own.FindIndex(entry => entry.Key == key);
            own.RemoveAt(place);
            if (found.Broken.Count > 0)
            {
                Log.Error(kind.IsModel ? $"*** Asset {key} Load Failed *****" : $"*** Sprite {key} Load Failed *****");
                // Below the broken ones found earlier: the third lands at index 2.
                place = broken++;
            }
            own.Insert(place, new Entry(key, found.Looks.FirstOrDefault(""), string.Join(", ", found.Broken)));
            // A copy, because own itself goes on being changed.
            rows.Items = [.. own];
        }
    }

    /// <param name="Look">The one to show.</param>
    /// <param name="Fault">What of it is broken.</param>
    public sealed record Entry(string Key, string Look, string Fault);
}

/// <summary>One thing of a package: its picture, if it is one, and its key.</summary>
public sealed class CMSTestItemController : HorizontalLayout
{
    readonly Image icon;
    readonly Label text;

    public CMSTestItemController()
    {
        (Height, Padding, Spacing, Align) = (92, new Edges(12, 4), 14, Anchor.Left);
        AddChildren(
            new Image(Plates.Row) { IsFree = true, Inset = 0 },
            icon = new Image { Size = new(84), KeepsProportions = true },
            text = new Label { Grow = new(1, 0) });
    }

    public void Load(ContentKind kind, CMSTestListController.Entry entry)
    {
        var isWhole = entry.Fault.Length == 0;
        (text.Value, text.Colour) = isWhole ? (entry.Key, Palette.Text) : ($"{entry.Key}: {entry.Fault}", Palette.Red);
        icon.Active = !kind.IsModel;
        // Only sprites have a picture to load. The entry's look says which one of those at the
        // path is wanted.
        if (!kind.IsModel)
            icon.Load(
                AssetLoadMethod.AsyncLoad,
                (_, show) => AssetSystem.Instance.LoadAsset(kind.Kind.PathOf(entry.Key), entry.Look, show));
    }
}
