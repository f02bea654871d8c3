/*
 * Shows one pack in full: its card, a scrolling list of its contents and the button that buys it.
 * Load finds the pack's definition by name and fills card, list and button from it. UpdatePack
 * opens or closes the button from storeMainPack and isBuying; it runs after a load, on player
 * changes, twice a second and around a purchase. Purchase sends the request to the bank, whose
 * callback ends the wait and then calls the payload's action. The rows are StorePackInventoryItem,
 * coloured by the pack's header template.
 */
namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <param name="LoadMainStoreSection">Comes when a purchase has ended, however it went.</param>
public sealed record PackDetailsPayload(StoreMainPack StoreMainPack, Action? LoadMainStoreSection = null);

/// <summary>The card of a pack, all that is in it by name and number, and the button that buys it as long as it is there.</summary>
public sealed class PackDetailsController : Content<PackDetailsPayload>
{
    const float CardHeight = 440;

    /// <summary>With more things than these a sign tells that the list goes on.</summary>
    const int MostSeen = 6;

    /// <summary>How far the list is scrolled when hardly anything follows.</summary>
    const float NearEnd = 0.9f;

    readonly StorePackController card;
    readonly ScrollView list;
    readonly ItemList<(int Place, StoreItem Item)> items;
    readonly Sign scrollDownToSeeMore, scrollUpToSeeMore;
    readonly PriceButton buyButton;
    StoreMainPack? storeMainPack;
    StorePacksDefinition? packDefinition;
    HeaderTemplateDefinition? look;
    Action? loadMainStoreSection;
    bool isBuying;

    public PackDetailsController()
    {
        Object.Add(new Image(Plates.Screen));
        AddChildren(new VerticalLayout
        {
            Place = Place.Fill,
            Children =
            [
                new Holder { Height = CardHeight, Children = [card = new StorePackController(canBuy: false) { Place = Place.Fill }] },
                new Holder
                {
                    Grow = new(0, 1),
                    Children =
                    [
                        list = new ScrollView
                        {
                            Place = Place.Fill,
                            Scrolled = _ => ShowHints(),
                            Children =
                            [
                                items = new ItemList<(int Place, StoreItem Item)>
                                {
                                    // The place is the key because it is unique in the list, even
                                    // when a pack holds the same item twice.
                                    KeyOf = entry => entry.Place,
                                    Rows = { { () => new StorePackInventoryItem(), (row, entry) => row.LoadData(entry.Item, entry.Place, look) } },
                                },
                            ],
                        },
                        scrollDownToSeeMore = new Sign("down", 40) { Name = "More", Place = Place.Bottom, Colour = Palette.Amber },
                        scrollUpToSeeMore = new Sign("up", 40) { Name = "Back", Place = Place.Top, Colour = Palette.Amber },
                    ],
                },
                new VerticalLayout
                {
                    Padding = 12,
                    Children = [buyButton = new PriceButton { Name = "BuyOffer", Height = 76, FontSize = 30, Clicked = Purchase }],
                },
            ],
        });
    }

    public override void Load(PackDetailsPayload payload)
    {
        (storeMainPack, loadMainStoreSection) = (payload.StoreMainPack, payload.LoadMainStoreSection);
        packDefinition = DefinitionSystem.Instance.Tables.StorePacks.Find(storeMainPack.Name);
        // Has to be set before the list is filled: a row reads its colours from this field when it
        // is loaded, and would otherwise take those of the pack shown before.
        look = DefinitionSystem.Instance.GetHeaderTemplateDefinition(packDefinition?.TemplateKey ?? "");
        card.Load(new StorePackPayload(storeMainPack));
        // Index pairs each item with its place, counted from 0. A pack without a definition gives
        // an empty list and, below, no price, and Purchase then returns at once.
        items.Items = [.. (packDefinition?.AllItems ?? []).Index()];
        buyButton.Price = packDefinition?.GetPrice();
        // A new list changes the count without any scrolling, so the signs are worked out here
        // too.
        ShowHints();
        UpdatePack();
    }

    public void Purchase()
    {
        if (packDefinition is not { } pack || pack.GetPrice() is not { } price || !StoreWays.CanPay(price))
            return;
        // Set before UpdatePack, which reads it and keeps the button closed until the bank has
        // answered.
        isBuying = true;
        UpdatePack();
        BankSystem.Instance.Buy(pack.Cost, pack.Name, "", "", _ =>
        {
            // The answer itself is not looked at, so success and failure take the same way. The
            // screen may be gone by now: IsAlive keeps the button from being touched then, while
            // the payload's action is called in both cases.
            isBuying = false;
            if (IsAlive)
                UpdatePack();
            loadMainStoreSection?.Invoke();
        });
    }

    protected override void Created()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdatePack());
        // The offer ends by itself.
        Every(0.5f, UpdatePack);
    }

    /// <summary>
    /// Closed during a purchase, before the first Load, when there is no pack yet, and as soon as
    /// the pack is no longer for sale to this buyer.
    /// </summary>
    void UpdatePack() => buyButton.IsInteractable = !isBuying
        && storeMainPack is { } pack && StoreDeal.IsForSale(pack, PlayerSystem.Instance.PlayerPurchaseLog.GetBuyer());

    void ShowHints()
    {
        // At most one sign shows. With 7 things and a share of 0.5 it is the one that points down,
        // from 0.9 on the one that points up; with 6 things there is neither.
        var (isLong, isAtEnd) = (items.Count > MostSeen, list.Share.Y >= NearEnd);
        (scrollDownToSeeMore.Active, scrollUpToSeeMore.Active) = (isLong && !isAtEnd, isLong && isAtEnd);
    }
}

/// <summary>One of the things in a pack, by name and number.</summary>
public sealed class StorePackInventoryItem : ReadingLine
{
    readonly Image backgroundImage;
    readonly RewardItemUI itemUI;
    readonly Label itemNameText, itemQuantityText;

    public StorePackInventoryItem()
    {
        (Height, Padding, Spacing) = (72, new Edges(10, 0, 20, 0), 14);
        backgroundImage = Object.Add(new Image { TakesPointer = false });
        AddChildren(
            itemUI = new RewardItemUI { Size = new(76, 64), CountsOne = false, IsBare = true },
            itemNameText = new Label("", TextKind.Button) { Grow = new(1, 0) },
            itemQuantityText = new Label("", TextKind.Button) { Align = Anchor.Right });
    }

    /// <param name="place">Every other row is darker.</param>
    /// <param name="look">Of the pack. It may have colours for its rows.</param>
    public void LoadData(StoreItem item, int place, HeaderTemplateDefinition? look)
    {
        var thing = item.ParseAsRecipeComponent();
        // The picture gets a copy with a count of 1, for the number has a label of its own; thing
        // keeps the real count for that label.
        itemUI.Load(thing with { Count = 1 });
        // Places 0 and 2 get 12, places 1 and 3 get 28. With a readable ground colour that becomes
        // 0.12 or 0.28 in the mix with black; without one it picks a shade of the palette.
        var shade = place % 2 == 1 ? 28 : 12;
        backgroundImage.Colour = Markup.ReadColour(look?.ItemContainerColor ?? "") is { } ground
            ? Colour.Mix(ground, Colour.Black, shade / 100f)
            : Palette.Shade(shade);
        itemNameText.Colour = Markup.ReadColour(look?.ItemNameColor ?? "") ?? Palette.Text;
        itemNameText.Phrase = Phrase.Key(RewardItemUI.GetDisplayInfo(thing.Id, thing.Type));
        itemQuantityText.Value = $"<color=#{UserInterfaceUtility.Color32ToHex(Palette.Amber)}>x</color>{StringUtility.FancyFormat(thing.Count)}";
    }
}
