namespace Kelvarn.Debug;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>All things of a kind that the packages hold. What can't be loaded is red, and stands above the others.</summary>
public sealed class CMSTestListController : Element
{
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
            if (!IsAlive || shown != kind)
                return;
            elements = [.. keys.Select(key => new Entry(key, IsBroken: false))];
            rows.Items = elements;
            frame.Note = $"{keys.Count}";
            StartRoutine(Check(kind, keys));
        });
    }

    /// <summary>One after the other, so that what is on the screen comes first.</summary>
    IEnumerator<Wait> Check(ContentKind kind, IReadOnlyList<string> keys)
    {
        var broken = 0;
        foreach (var key in keys)
        {
            bool? isWhole = null;
            kind.Check(key, whole => isWhole = whole);
            while (isWhole is null)
                yield return Wait.Frame;
            if (shown != kind)
                yield break;
            if (isWhole == true)
                continue;
            Log.Error(kind.IsModel ? $"*** Asset {key} Load Failed *****" : $"*** Sprite {key} Load Failed *****");
            elements.RemoveAll(entry => entry.Key == key);
            elements.Insert(broken++, new Entry(key, IsBroken: true));
            rows.Items = [.. elements];
            frame.Note = $"{keys.Count}, broken: {broken}";
        }
        if (broken == 0)
            frame.Note = $"{keys.Count}, all whole";
    }

    public sealed record Entry(string Key, bool IsBroken);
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
        (text.Value, text.Colour) = (entry.Key, entry.IsBroken ? Palette.Red : Palette.Text);
        icon.Active = !kind.IsModel;
        if (!kind.IsModel)
            icon.Load(
                AssetLoadMethod.AsyncLoad,
                (_, show) => AssetSystem.Instance.LoadAsset(kind.Kind.PathOf(entry.Key), kind.Kind.Name, show));
    }
}
