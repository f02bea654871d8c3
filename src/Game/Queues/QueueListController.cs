namespace Kelvarn.Queues;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Place = Kelvarn.Engine.Place;

/// <summary>
/// A page of all that is under way: for each kind of work its cards, a few side by side. What is listed stays while the player looks
/// on; each card tells how its thing stands now.
/// </summary>
public abstract class QueueListController : Content<Action>
{
    const float Gap = 10;
    const int MostBeside = 3;

    /// <summary>Where few cards leave room they are larger, up to so much.</summary>
    const float MostStretch = 1.7f;

    readonly string key;
    readonly VerticalLayout page;
    readonly EmptyNote emptyText;
    readonly List<Section> sections = [];
    Action? close;

    /// <param name="key">The group of <see cref="QueueManagerDefinition"/> that it shows.</param>
    /// <param name="empty">What there is to say when nothing is listed.</param>
    protected QueueListController(string key, string icon, Phrase empty = default)
    {
        this.key = key;
        AddChildren(
            new ScrollView
            {
                Place = Place.Fill,
                Scrollbar = new ListBar(),
                Children = [page = new VerticalLayout { Padding = 12, Spacing = Gap }],
            },
            emptyText = new EmptyNote(icon, empty) { Place = Place.Fill });
    }

    /// <param name="payload">Closes the screen around it.</param>
    public override void Load(Action payload)
    {
        close = payload;
        if (DefinitionSystem.Instance.GetQueueManagerDefinition(key) is { } group)
            sections.ForEach(section => section.List(group));
        emptyText.Active = sections.TrueForAll(section => section.Count == 0);
        Stretch();
    }

    protected override void Started() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Refresh());

    /// <summary>Each card tells anew how its thing stands.</summary>
    protected void Refresh() => sections.ForEach(section => section.Refresh());

    protected override void SizeChanged() => Stretch();

    /// <summary>Adds the cards of a kind of work.</summary>
    /// <param name="find">Finds what there is of it.</param>
    protected void Add<TEntry, TItem>(
        string category,
        Func<QueueManagerDefinition, IReadOnlyList<TEntry>> find,
        Action<TItem, CategoryQueueManager, TEntry> load)
        where TItem : QueueItem, new()
    {
        CategoryQueueManager? words = null;
        var grid = new GridLayout { Spacing = Gap };
        var cards = new ItemList<TEntry>(grid)
        {
            Rows =
            {
                {
                    () => new TItem { Close = close },
                    (item, entry) =>
                    {
                        item.IsWide = grid.Columns == 1;
                        load(item, words!, entry);
                    }
                },
            },
        };
        page.AddChildren(cards);
        sections.Add(new Section(grid, cards.Refresh, group =>
        {
            words = group.CategoryQueueManager.GetValueOrDefault(category);
            var entries = words is null ? [] : find(group);
            // As few rows as there can be, and all of them about as long.
            var rows = DivideUp(entries.Count, MostBeside);
            grid.Columns = rows == 0 ? 1 : DivideUp(entries.Count, rows);
            cards.Items = entries;
            cards.Active = entries.Count > 0;
            return entries.Count;
        }));
    }

    static int DivideUp(int count, int by) => (count + by - 1) / by;

    /// <summary>Has the cards fill the page.</summary>
    void Stretch()
    {
        var needed = sections.Sum(section => section.Rows * section.LeastHeight);
        var room = Box.ActualSize.Y - 2 * Gap - Gap * sections.Sum(section => section.Rows);
        var stretch = needed > 0 ? Math.Clamp(room / needed, 1, MostStretch) : 1;
        foreach (var section in sections)
            section.Grid.Cell = new(0, section.LeastHeight * stretch);
    }

    sealed class Section(GridLayout grid, Action refresh, Func<QueueManagerDefinition, int> list)
    {
        public GridLayout Grid => grid;

        public int Count { get; private set; }

        public int Rows => DivideUp(Count, grid.Columns);

        public float LeastHeight => grid.Columns == 1 ? QueueItem.WideHeight : QueueItem.NarrowHeight;

        public void List(QueueManagerDefinition group) => Count = list(group);

        public void Refresh() => refresh();
    }
}
