namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Every part that heroes can wear, with how many the player has.</summary>
public sealed class InventoryPartsListContentController : Content
{
    public enum SortCriteria
    {
        DuneRaiders = 0,
        NewMilitia = 1,
        ArdentLegion = 2,
        Common = 3,
        Uncommon = 4,
        Rare = 5,
        Epic = 6,
        Legendary = 7,
        Ascending = 8,
        Descending = 9,
    }

    static readonly string[] names =
    [
        "HEROES_DUNE_RAIDERS_FILTER",
        "HEROES_NEW_MILITIA_FILTER",
        "HEROES_ARDENT_LEGION_FILTER",
        "PART_COMMON_FILTER",
        "PART_UNCOMMON_FILTER",
        "PART_RARE_FILTER",
        "PART_EPIC_FILTER",
        "PART_LEGENDARY_FILTER",
        "PART_ASCENDING_FILTER",
        "PART_DESCENDING_FILTER",
    ];

    readonly Choice dropdown;
    readonly ScrollList<HeroPartDefinition> parts;

    public InventoryPartsListContentController() => AddChildren(new OrderedList(
        dropdown = new Choice { Chosen = OnSortOrderChanged },
        parts = new ScrollList<HeroPartDefinition>(
            new GridLayout { Columns = 3, Cell = new(0, InventoryPartItemController.FullHeight), Spacing = 8, Padding = 12 })
        {
            KeyOf = part => part.Key,
            Rows = { { () => new InventoryPartItemController(), (row, part) => row.Load(part) } },
        }));

    public override void Load()
    {
        dropdown.Words = [.. names.Select(name => Phrase.Key(name))];
        parts.Items = List(SortCriteria.DuneRaiders);
    }

    public void OnSortOrderChanged(int sortOrder)
    {
        parts.Items = List((SortCriteria)sortOrder);
        parts.ToTop();
    }

    protected override void Started() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => parts.Refresh());

    static IReadOnlyList<HeroPartDefinition> List(SortCriteria criteria)
    {
        var listed = DefinitionSystem.Instance.Tables.HeroParts.Values.Where(part => Suits(part, criteria));
        return criteria switch
        {
            SortCriteria.Ascending => [.. listed.OrderBy(Count)],
            SortCriteria.Descending => [.. listed.OrderByDescending(Count)],
            _ => [.. listed.OrderBy(part => part.Rarity)],
        };

        static long Count(HeroPartDefinition part) => PlayerSystem.Instance.PlayerHeroParts.GetAvailableHeroPartsCount(part.Key);
    }

    static bool Suits(HeroPartDefinition part, SortCriteria criteria) => criteria switch
    {
        <= SortCriteria.ArdentLegion => part.Faction == criteria.ToString(),
        <= SortCriteria.Legendary => part.Rarity == (HeroPartRarity)(criteria - SortCriteria.Common),
        _ => true,
    };
}
