namespace Kelvarn.Queues;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// A page of all that is under way: what waits for the player first, then for each kind of work its cards, and last what idles.
/// What is listed stays while the player looks on; each card tells how its thing stands now.
/// </summary>
public abstract class QueueListController : Content<Action>
{
    const float Gap = 10;
    const int MostBeside = 3;

    /// <summary>So many have a row each, and fill the page all the same.</summary>
    const int MostBelow = 3;

    readonly string key;
    readonly VerticalLayout page;
    readonly EmptyNote emptyText;
    readonly Section first;
    readonly Section idle;
    readonly IReadOnlyList<Section> sections;
    QueueManagerDefinition? group;
    Action? close;

    /// <param name="key">The group of <see cref="QueueManagerDefinition"/> that it shows.</param>
    /// <param name="empty">What there is to say when nothing is listed.</param>
    /// <param name="find">Each finds the cards that stand together.</param>
    protected QueueListController(
        string key, string icon, Phrase empty, params IReadOnlyList<Func<QueueManagerDefinition, IEnumerable<QueueData>>> find)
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
        first = AddSection(static _ => []);
        IReadOnlyList<Section> kinds = [.. find.Select(AddSection)];
        idle = AddSection(static _ => []);
        sections = [first, .. kinds, idle];
    }

    /// <param name="payload">Closes the screen around it.</param>
    public override void Load(Action payload)
    {
        close = payload;
        group = DefinitionSystem.Instance.GetQueueManagerDefinition(key);
        foreach (var section in sections)
            section.Find(group);
        var all = sections.SelectMany(section => section.Entries).ToList();
        if (all.Find(QueueManagerUtility.IsWaiting) is { } waiting)
            Move([waiting], first);
        // Where there are few, or nothing else, they fill the page also while they idle.
        if (all.Count > MostBelow && !all.TrueForAll(QueueManagerUtility.IsIdle))
        {
            Move([.. all.Where(QueueManagerUtility.IsIdle)], idle);
            JoinSingles();
        }
        foreach (var section in sections)
            section.Show(section == first ? QueueShape.First : section == idle ? QueueShape.Small : null, all.Count);
        emptyText.Active = all.Count == 0;
        Stretch();
    }

    protected override void Started()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Refresh());
        // Something may have begun since the cards were filled.
        Refresh();
    }

    /// <summary>Each card tells anew how its thing stands.</summary>
    protected virtual void Refresh()
    {
        foreach (var section in sections)
            section.Cards.Refresh();
    }

    protected override void SizeChanged() => Stretch();

    /// <summary>Kinds of work with one card each share a row. Four cards of whatever kind are largest two by two.</summary>
    void JoinSingles()
    {
        var kinds = sections.Where(section => section.Count > 0 && section != first && section != idle).ToList();
        if (kinds.Sum(kind => kind.Count) != 4)
            kinds.RemoveAll(kind => kind.Count > 1);
        if (kinds.Count > 1)
            Move([.. kinds.SelectMany(section => section.Entries)], kinds[0]);
    }

    void Move(IReadOnlyList<QueueData> entries, Section target)
    {
        foreach (var section in sections)
            section.Entries = [.. section.Entries.Where(entry => !entries.Contains(entry))];
        target.Entries = entries;
    }

    Section AddSection(Func<QueueManagerDefinition, IEnumerable<QueueData>> find)
    {
        var grid = new GridLayout { Spacing = Gap };
        var cards = new ItemList<QueueData>(grid);
        var section = new Section(grid, cards, find);
        foreach (var card in QueueCard.All)
            cards.Rows.Add(card.Make, (item, entry) => Fill(item, card.Category, entry, section.Shape), card.Suits);
        page.AddChildren(cards);
        return section;
    }

    void Fill(QueueItem item, string category, QueueData entry, QueueShape shape)
    {
        (item.Close, item.Shape) = (close, shape);
        item.Load(group!.CategoryQueueManager.GetValueOrDefault(category), entry);
    }

    static int DivideUp(int count, int by) => (count + by - 1) / by;

    /// <summary>Has the cards fill the page.</summary>
    void Stretch()
    {
        var needed = sections.Sum(section => section.Rows * section.Shape.LeastHeight);
        var room = Box.ActualSize.Y - 2 * Gap - Gap * sections.Sum(section => section.Rows);
        var stretch = needed > 0 ? Math.Max(room / needed, 1) : 1;
        foreach (var section in sections)
            section.Grid.Cell = new(0, Math.Min(section.Shape.LeastHeight * stretch, section.Shape.MostHeight));
    }

    /// <summary>Cards of one size, side by side.</summary>
    sealed class Section(GridLayout grid, ItemList<QueueData> cards, Func<QueueManagerDefinition, IEnumerable<QueueData>> find)
    {
        public GridLayout Grid => grid;

        public ItemList<QueueData> Cards => cards;

        public IReadOnlyList<QueueData> Entries { get; set; } = [];

        public int Count => Entries.Count;

        public int Rows => DivideUp(Count, grid.Columns);

        public QueueShape Shape { get; private set; } = QueueShape.Wide;

        public void Find(QueueManagerDefinition? group) => Entries = group is null ? [] : [.. find(group)];

        /// <param name="shape">None where it depends on how many there are.</param>
        /// <param name="onPage">How many cards there are with those of the other sections.</param>
        public void Show(QueueShape? shape, int onPage)
        {
            // As few rows as there can be, and all of them about as long.
            var rows = onPage <= MostBelow ? Count : DivideUp(Count, shape == QueueShape.Small ? 2 : MostBeside);
            grid.Columns = rows == 0 ? 1 : DivideUp(Count, rows);
            Shape = shape ?? (onPage == 1 ? QueueShape.Large : grid.Columns switch
            {
                1 => QueueShape.Wide,
                2 => QueueShape.Half,
                _ => QueueShape.Third,
            });
            cards.Items = Entries;
            cards.Active = Count > 0;
        }
    }
}
