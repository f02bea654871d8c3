namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Place = Kelvarn.Engine.Place;

/// <summary>All that the player has, on shelves, by kinds.</summary>
public sealed class InventoryFullscreenController : Fullscreen
{
    readonly ScreenFrame frame;
    readonly CategoryBar categories;
    readonly Tabs filters;
    readonly ScrollList<InventoryItemInfo> items;
    InventoryCategoryDefinition? current;

    public InventoryFullscreenController() => Children =
    [
        frame = new ScreenFrame
        {
            Icon = "inventory",
            Close = Close,
            Tabs = categories = new CategoryBar { Chosen = Show },
            Children =
            [
                new VerticalLayout
                {
                    Place = Place.Fill,
                    Children =
                    [
                        filters = new Tabs
                        {
                            Name = "Filters",
                            Active = false,
                            Names =
                            [
                                Phrase.Key("RESOURCES_ALL_FILTER"),
                                Phrase.Key("ITEM_OIL"),
                                Phrase.Key("ITEM_STEEL"),
                                Phrase.Key("ITEM_SILVER"),
                            ],
                            Chosen = _ => ShowItems(),
                        },
                        new Holder
                        {
                            Grow = new(0, 1),
                            Children =
                            [
                                items = new ScrollList<InventoryItemInfo>(new InfinityVerticalScrollRect(
                                    new GridLayout { Columns = 3, Cell = new(0, InventoryItemController.FullHeight), Spacing = 6, Padding = 10 }))
                                {
                                    KeyOf = info => info.Item!.ItemName,
                                    Rows = { { () => new InventoryItemController(), (shelf, info) => shelf.Load(info, null) } },
                                    Empty = new EmptyNote("inventory", Phrase.Key("INVENTORY_EMPTY")),
                                },
                            ],
                        },
                    ],
                },
            ],
        },
    ];

    static PlayerInventory Inventory => PlayerSystem.Instance.PlayerInventory;

    /// <summary>What each filter lets through; nothing is all.</summary>
    static string[] FilterValues =>
        ["", InventoryItemDefinition.OilValueType, InventoryItemDefinition.SteelValueType, InventoryItemDefinition.SilverValueType];

    public override void StartFullScreen()
    {
        categories.Load([
            .. DefinitionSystem.Instance.GetSortedCategoryDefinitions()
                .Where(category => category.InventoryType == InventoryCategoryDefinition.MAIN_INVENTORY_TYPE),
        ]);
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => ShowItems());
    }

    void Show(InventoryCategoryDefinition category)
    {
        if (category == current)
            return;
        current = category;
        frame.Title = Phrase.Key(category.LocalizationKey);
        filters.Active = category.CategoryId == InventoryCategoryDefinition.RESOURCES_CATEGORY;
        filters.Value = 0;
        ShowItems();
        items.ToTop();
    }

    void ShowItems()
    {
        if (current is null)
            return;
        var listed = Inventory.GetOwnedInventoryItemsByCategory(current.CategoryId).Values
            .Select(item => new InventoryItemInfo(item, DefinitionSystem.Instance.GetInventoryItemDefinition(item.ItemName)))
            .Where(info => info.ItemDefinition is not null);
        items.Items = filters.Active
            ?
            [
                .. listed.Where(info => FilterValues[Math.Max(filters.Value, 0)] is var wanted
                        && (wanted.Length == 0 || info.ItemDefinition!.ValueType == wanted))
                    .OrderBy(info => info.ItemDefinition!.ValueType, StringComparer.Ordinal)
                    .ThenBy(info => info.ItemDefinition!.Value),
            ]
            : [.. listed.OrderBy(info => info.ItemDefinition!.Order)];
    }

    /// <summary>The kinds of items side by side. There are more than fit, so it is dragged.</summary>
    sealed class CategoryBar : Element
    {
        readonly ToggleGroup group = new();
        readonly HorizontalLayout line;

        public CategoryBar()
        {
            Height = 60;
            Object.Add(new Image { Colour = Colour.Hex("252C31") });
            AddChildren(new ScrollView
            {
                Place = Place.Fill,
                IsHorizontal = true,
                IsVertical = false,
                Children = [line = new HorizontalLayout { Spacing = 2, Height = 60 }],
            });
        }

        public required Action<InventoryCategoryDefinition> Chosen { get; init; }

        public void Load(IReadOnlyList<InventoryCategoryDefinition> categories)
        {
            foreach (var category in categories)
                line.AddChildren(new CategoryTab(category, group) { Switched = on => Tell(category, on) });
            if (line.Object.FindBelow<CategoryTab>() is { } first)
                first.IsOn = true;
        }

        void Tell(InventoryCategoryDefinition category, bool isOn)
        {
            if (isOn)
                Chosen(category);
        }
    }

    sealed class CategoryTab : Toggle
    {
        static readonly Plate on = new() { Top = Palette.Amber, Bottom = Palette.DarkAmber };

        readonly Image plate;
        readonly Label label;

        public CategoryTab(InventoryCategoryDefinition category, ToggleGroup group)
        {
            (Name, Group, Height) = (category.CategoryId, group, 60);
            plate = Object.Add(new Image { Colour = Colour.Clear });
            Object.Add(new HorizontalLayout { Padding = new Edges(18, 0), Align = Anchor.Center });
            AddChildren(label = new Label(Phrase.Key(category.LocalizationKey)) { IsQuiet = true });
        }

        protected override void OnSwitched()
        {
            (plate.Sprite, plate.Colour) = IsOn ? (on, Colour.White) : (null, Colour.Clear);
            label.Colour = IsOn ? Palette.Ink : Palette.Quiet;
        }
    }
}
