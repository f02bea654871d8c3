namespace Kelvarn.Queues;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// A page of all that is under way: for each kind of work its cards, a few side by side. What is listed stays while the player looks
/// on; each card tells how its thing stands now.
/// </summary>
public abstract class QueueListController : Content<Action>
{
    const float Gap = 10;
    const int MostBeside = 3;

    /// <summary>So many have a row each, and fill the page all the same.</summary>
    const int MostBelow = 3;

    /// <summary>Where few cards leave room they are larger, up to so much.</summary>
    const float MostStretch = 1.7f;

    readonly string key;
    readonly VerticalLayout page;
    readonly EmptyNote emptyText;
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
        sections = [.. find.Select(AddSection)];
    }

    /// <param name="payload">Closes the screen around it.</param>
    public override void Load(Action payload)
    {
        close = payload;
        group = DefinitionSystem.Instance.GetQueueManagerDefinition(key);
        foreach (var section in sections)
            section.Find(group);
        var count = sections.Sum(section => section.Count);
        foreach (var section in sections)
            section.Show(count);
        emptyText.Active = count == 0;
        Stretch();
    }

    protected override void Started()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Refresh());
        // Something may have begun since the cards were filled.
        Refresh();
    }

    /// <summary>Each card tells anew how its thing stands.</summary>
    protected void Refresh()
    {
        foreach (var section in sections)
            section.Cards.Refresh();
    }

    protected override void SizeChanged() => Stretch();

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
        var stretch = needed > 0 ? Math.Clamp(room / needed, 1, MostStretch) : 1;
        foreach (var section in sections)
            section.Grid.Cell = new(0, section.Shape.LeastHeight * stretch);
    }

    /// <summary>Cards of one size, side by side.</summary>
    sealed class Section(GridLayout grid, ItemList<QueueData> cards, Func<QueueManagerDefinition, IEnumerable<QueueData>> find)
    {
        public GridLayout Grid => grid;

        public ItemList<QueueData> Cards => cards;

        IReadOnlyList<QueueData> entries = [];

        public int Count => entries.Count;

        public int Rows => DivideUp(Count, grid.Columns);

        public QueueShape Shape { get; private set; } = QueueShape.Wide;

        public void Find(QueueManagerDefinition? group) => entries = group is null ? [] : [.. find(group)];

        /// <param name="onPage">How many cards there are with those of the other sections.</param>
        public void Show(int onPage)
        {
            // As few rows as there can be, and all of them about as long.
            var rows = onPage <= MostBelow ? Count : DivideUp(Count, MostBeside);
            grid.Columns = rows == 0 ? 1 : DivideUp(Count, rows);
            Shape = onPage == 1 ? QueueShape.Large : grid.Columns == 1 ? QueueShape.Wide : QueueShape.Narrow;
            cards.Items = entries;
            cards.Active = Count > 0;
        }
    }
}
