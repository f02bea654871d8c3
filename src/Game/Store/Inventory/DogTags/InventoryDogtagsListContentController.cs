namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;

/// <summary>The dog tags of every hero, in the same orders as the heroes themselves.</summary>
public sealed class InventoryDogtagsListContentController : Content
{
    readonly Choice dropdown;
    readonly ScrollList<string> heroes;
    readonly HashSet<string> news = [];

    public InventoryDogtagsListContentController() => AddChildren(new OrderedList(
        dropdown = new Choice { Chosen = OnSortOrderChanged },
        heroes = new ScrollList<string>(
            new GridLayout { Columns = 3, Cell = new(0, InventoryDogtagItemController.FullHeight), Spacing = 10, Padding = 12 })
        {
            Rows = { { () => new InventoryDogtagItemController(), (tag, hero) => tag.Load(hero, news) } },
        }));

    static Memory Remembered => Game.Current.GetOrCreate<Memory>();

    public override void Load()
    {
        news.Clear();
        LookAtNews();
        dropdown.Words = [.. HeroListController.Names.Select(name => Phrase.Key(name))];
        heroes.Items = HeroListController.List(HeroListController.SortCriteria.POWER);
        if (Remembered.ScrollState is { } state)
            heroes.State = state;
    }

    public void OnSortOrderChanged(int sortOrder)
    {
        heroes.Items = HeroListController.List((HeroListController.SortCriteria)sortOrder);
        heroes.ToTop();
    }

    protected override void Started() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ =>
    {
        LookAtNews();
        heroes.Refresh();
    });

    protected override void Destroyed() => Remembered.ScrollState = heroes.State;

    void LookAtNews() => news.UnionWith(GameContextSystem.Existing?.TakeNews(InventoryCategoryDefinition.DOGTAGS_CATEGORY) ?? []);

    /// <summary>The next list opens where the last one stood.</summary>
    sealed class Memory
    {
        public InfiniteScrollState? ScrollState { get; set; }
    }
}
