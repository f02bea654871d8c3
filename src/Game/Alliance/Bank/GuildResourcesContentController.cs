namespace Kelvarn.Alliance;

using Kelvarn.Analytics;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>What the alliance has put aside for its bonuses, and what the player can add to it.</summary>
public sealed class GuildResourcesContentController : OwnGuildPage
{
    const string HELP_INFO_KEY = "guild_resources_info";
    const string HEADER_LOC_KEY = "GUILD_MENU_OPTION_GUILD_RESOURCES";

    readonly GuildResourceBankController bank;

    public GuildResourcesContentController() => AddChildren(Frame = new ScreenFrame
    {
        Icon = "bank",
        Info = () => Host.LoadGenericInfoContent(HELP_INFO_KEY, Phrase.Key(HEADER_LOC_KEY), Host.LoadResources),
        Children =
        [
            new VerticalLayout
            {
                Place = Place.Fill,
                Padding = new Edges(14, 12, 14, 0),
                Spacing = 8,
                Children =
                [
                    new SectionTitle(Phrase.Key("GUILD_RESOURCES_BANK_LABEL")) { Height = 28 },
                    bank = new GuildResourceBankController(),
                    new SectionTitle(Phrase.Key("GUILD_RESOURCES_PACKS_LABEL")) { Height = 28 },
                    new GuildAvailableResourceInfiniteScrollController { Grow = new(0, 1) },
                ],
            },
        ],
    });

    protected override void Started() => FollowGuild();

    protected override void LoadGuild()
    {
        Frame.Title = Phrase.Key(HEADER_LOC_KEY);
        bank.UpdateAmounts(Guild);
    }
}

/// <summary>How much there is of each thing that alliances put aside.</summary>
public sealed class GuildResourceBankController : HorizontalLayout
{
    readonly Dictionary<string, GuildResourceBankElementController> resourceElements = [];

    public GuildResourceBankController()
    {
        (Height, Spacing) = (170, 6);
        foreach (var item in DefinitionSystem.Instance.Tables.InventoryItems.Values.Where(item =>
            item.IsGuildResource
            && item.ItemType.Equals(InventoryItemDefinition.TuningTypeResources, StringComparison.OrdinalIgnoreCase)))
        {
            var element = new GuildResourceBankElementController(item);
            resourceElements.Add(item.ItemKey, element);
            AddChildren(element);
        }
    }

    public void UpdateAmounts(GuildData guild)
    {
        foreach (var (key, element) in resourceElements)
            element.SetAmount(guild.Resources.GetValueOrDefault(key)?.Count ?? 0);
    }
}

public sealed class GuildResourceBankElementController : Holder
{
    readonly Label amountText;

    public GuildResourceBankElementController(InventoryItemDefinition itemDefinition)
    {
        Grow = new(1, 0);
        var icon = new Photo { Inset = new(6, 8, 6, 66) };
        Object.Add(new Image(Plates.Card));
        AddChildren(
            icon,
            amountText = new Label("", TextKind.Button)
            {
                Place = Place.FillBottom, Size = new(-12, 30), Position = new(0, 36), Align = Anchor.Center,
            },
            new Label(Phrase.Key(itemDefinition.LocalizationKey), TextKind.Caption)
            {
                Place = Place.FillBottom, Size = new(-12, 24), Position = new(0, 10), Align = Anchor.Center, IsQuiet = true,
            });
        icon.Load(AssetLoadMethod.Default, (id, show) => InventoryAsset.GetInventoryItemSprite(itemDefinition.IconId, id, show));
    }

    public void SetAmount(long amount) => amountText.Value = StringUtility.FancyFormatCompact(amount);

    /// <summary>How much of it something costs, and how much there is.</summary>
    public void SetCost(long needed, long owned) => amountText.Value =
        $"<color={(owned < needed ? "#E0523C" : "#8CC63F")}>{StringUtility.FancyFormatCompact(owned)}</color>/{StringUtility.FancyFormatCompact(needed)}";
}

/// <summary>The packs that the player can give to his alliance.</summary>
public sealed class GuildAvailableResourceInfiniteScrollController : Holder
{
    readonly ScrollList<InventoryItem> list;

    public GuildAvailableResourceInfiniteScrollController() => AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Padding = new Edges(0, 0, 0, 14),
        Spacing = 8,
        Children =
        [
            new Holder
            {
                Grow = new(0, 1),
                Children =
                [
                    list = new ScrollList<InventoryItem>(new VerticalLayout { Spacing = 8 })
                    {
                        KeyOf = item => item.ItemName,
                        Rows = { { () => new AvailableGuildResourceItemController(), (row, item) => row.Load(item) } },
                        Empty = new EmptyNote("crate", Phrase.Key("GUILD_RESOURCES_PACKS_EMPTY")),
                    },
                ],
            },
            new ActionButton(Tone.Grey)
            {
                Name = "Store", Icon = "store", Height = 62, Label = Phrase.Key("GUILD_RESOURCES_STORE_LABEL").InCapitals, Clicked = GoToStoreClicked,
            },
        ],
    });

    static PlayerInventory Inventory => PlayerSystem.Instance.PlayerInventory;

    /// <summary>They cost alliance coins. Whoever has bought some comes back and gives them.</summary>
    public void GoToStoreClicked() => StoreWays.Open(PlayerInventory.GuildCurrency, static () =>
        GuildsFullscreenController.Open(new() { View = GuildsFullscreenController.GuildFullscreenData.GuildView.Resources }));

    protected override void Started()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Fill());
        Fill();
    }

    void Fill() => list.Items =
    [
        .. Inventory.GetOwnedInventoryItemsByType(InventoryItemDefinition.GuildPack).Keys
            .Select(key => DefinitionSystem.Instance.Tables.InventoryItems.Find(key)!)
            .Order(new InventoryResourceItemValueAscendingComparer(Inventory.GetItemCount))
            .Select(item => Inventory.GetInventoryItem(item.ItemKey)),
    ];
}

/// <summary>A pack of the player's, with the button that gives one to the alliance.</summary>
public sealed class AvailableGuildResourceItemController : Element
{
    readonly Photo itemImage = new() { Size = new(92, 76) };
    readonly Label itemName = new("", TextKind.Button) { Height = 32 };
    readonly Label countText = new("", TextKind.Value) { Colour = Palette.Amber, Height = 26 };
    InventoryItem? item;

    public AvailableGuildResourceItemController()
    {
        Height = 92;
        Object.Add(new Image(Plates.Card));
        Object.Add(new ReadingLine { Padding = new Edges(10, 8, 12, 8), Spacing = 14 });
        AddChildren(
            itemImage,
            new VerticalLayout { Grow = new(1, 0), Align = Anchor.Left, Children = [itemName, countText] },
            new ActionButton
            {
                Name = "Use", Width = 140, Height = 60, Label = Phrase.Key("GUILD_RESOURCES_GIVE_LABEL"), Clicked = OnUseClicked,
            });
    }

    public void Load(InventoryItem shown)
    {
        item = shown;
        countText.Value = $"x{shown.Count}";
        if (DefinitionSystem.Instance.Tables.InventoryItems.Find(shown.ItemName) is not { } definition)
            return;
        itemName.Phrase = Phrase.Key(definition.LocalizationKey);
        itemImage.Load(AssetLoadMethod.Default, (id, show) => InventoryAsset.GetInventoryItemSprite(definition.IconId, id, show));
    }

    /// <summary>One at a time, however many he has.</summary>
    void OnUseClicked()
    {
        if (item is { ItemName: var key })
            RequestSystem.Instance.UseInventoryItem(
                key, InventoryItemDefinition.GuildPack, 1, false, () => AnalyticsSystem.Existing?.GuildApplyGuildResourcePack(key));
    }
}
