namespace Kelvarn.Store;

using Kelvarn.Alliance;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;

/// <summary>The player's items of one kind, on shelves. Where he has many alike, tabs above them choose or order.</summary>
public sealed class InventoryListContentController : Content<string>
{
    const int Columns = 3;

    readonly Tabs? tabs;
    readonly ScrollList<InventoryItemInfo> items;
    readonly HashSet<string> news = [];
    string category = "";

    /// <param name="names">The tabs: resources are chosen by them, experience is ordered.</param>
    public InventoryListContentController(params IReadOnlyList<string> names)
    {
        if (names.Count > 0)
        {
            tabs = new Tabs { Name = "Filters", Names = [.. names.Select(name => Phrase.Key(name))] };
            tabs.Value = 0;
            tabs.Chosen = _ => Show(fromTop: true);
        }
        items = new ScrollList<InventoryItemInfo>(
            new GridLayout { Columns = Columns, Cell = new(0, InventoryItemController.FullHeight), Spacing = InventoryItemController.Gap, Padding = 10 })
        {
            KeyOf = info => info.Item!.ItemName,
            Rows = { { () => new InventoryItemController(), (shelf, info) => shelf.Load(info, null) } },
            Empty = new EmptyNote("inventory", Phrase.Key("INVENTORY_EMPTY")),
        };
        AddChildren(new VerticalLayout
        {
            Place = Place.Fill,
            Children = [.. tabs is null ? (Element[])[] : [tabs], new Holder { Grow = new(0, 1), Children = [items] }],
        });
    }

    static PlayerInventory Inventory => PlayerSystem.Instance.PlayerInventory;

    /// <summary>What each choice of resources lets through; nothing is all.</summary>
    static string[] Resources =>
        ["", InventoryItemDefinition.OilValueType, InventoryItemDefinition.SteelValueType, InventoryItemDefinition.SilverValueType];

    public override void Load(string payload)
    {
        var isOpen = category.Length > 0;
        category = payload;
        Show(fromTop: isOpen);
    }

    protected override void Created() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Show(fromTop: false));

    void Show(bool fromTop)
    {
        if (fromTop)
            news.Clear();
        // What is new stays marked until he goes on to other things.
        news.UnionWith(GameContextSystem.Existing?.TakeNews(category) ?? []);
        var listed = Inventory.GetOwnedInventoryItemsByCategory(category).Values
            .Select(item => new InventoryItemInfo(
                item, DefinitionSystem.Instance.GetInventoryItemDefinition(item.ItemName), news.Contains(item.ItemName)))
            .Where(info => info.ItemDefinition is not null);
        items.Items = FillShelves([.. Order(listed)]);
        if (fromTop)
            items.ToTop();
    }

    /// <summary>Shelves run from wall to wall, and something stands on each of them.</summary>
    static List<InventoryItemInfo> FillShelves(List<InventoryItemInfo> listed)
    {
        var places = (listed.Count + Columns - 1) / Columns * Columns;
        return [.. listed, .. Enumerable.Range(listed.Count, places - listed.Count)
            .Select(place => new InventoryItemInfo(new InventoryItem($"{place}", 0, 0), null))];
    }

    IEnumerable<InventoryItemInfo> Order(IEnumerable<InventoryItemInfo> listed)
    {
        if (tabs is null)
            return listed.OrderBy(info => info.ItemDefinition!.Order);
        if (category != InventoryCategoryDefinition.RESOURCES_CATEGORY)
        {
            return tabs.Value == 0
                ? listed.OrderBy(info => info.ItemDefinition!.Value)
                : listed.OrderByDescending(info => info.ItemDefinition!.Value);
        }
        var wanted = Resources[Math.Max(tabs.Value, 0)];
        return listed.Where(info => wanted.Length == 0 || info.ItemDefinition!.ValueType == wanted)
            .OrderBy(info => info.ItemDefinition!.ValueType, StringComparer.Ordinal)
            .ThenBy(info => info.ItemDefinition!.Value);
    }
}

/// <summary>Stands for what only members of an alliance have, and leads to one.</summary>
public sealed class InventoryGuildBlockerContentController : Content
{
    public InventoryGuildBlockerContentController() => AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Align = Anchor.Center,
        Padding = 24,
        Children =
        [
            new EmptyNote("alliance", Phrase.Key("INVENTORY_ALLIANCE_ONLY")),
            new ActionButton { Name = "Alliance", Label = Phrase.Key("GUILD_CONTINUE_BUTTON_LABEL"), Height = 72, Clicked = OnContinueClicked },
        ],
    });

    public override void Load() { }

    public void OnContinueClicked() => GuildsFullscreenController.Open(
        new GuildsFullscreenController.GuildFullscreenData { View = GuildsFullscreenController.GuildFullscreenData.GuildView.Help });
}
