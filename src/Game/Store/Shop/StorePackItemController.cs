/*
 * Draws the banner of one pack and sells it. Load takes the pack's definition and header template,
 * fills the texts, and has LoadAssets choose the side on which all stands, build the tiles and
 * fetch the pictures. PlaceHero then fits hero, button and main tile to the banner's height, and
 * runs again whenever that changes. Twice a second, the time left and whether the pack can still
 * be bought are brought up to date. Before a first Load there is no pack, so these steps check for
 * null.
 */
namespace Kelvarn.Store;

using System.Numerics;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;

/// <summary>
/// The banner of a pack: what it is called, how much more is in it than it costs, until when, its main things, and the button that
/// buys it.
/// </summary>
public sealed class StorePackItemController : Element
{
    /// <summary>
    /// Compared with the banner's actual height: 379 is laid out as small, 380 as large.
    /// </summary>
    const float HeightOfLarge = 380;
    const float LargeTile = 108, SmallTile = 88;

    static readonly Plate ribbon = new() { Top = Palette.Amber, Bottom = Palette.DarkAmber, Cut = 10 };

    readonly Backdrop backgroundImage;
    readonly Photo heroImage;
    readonly VerticalLayout head;
    readonly Label packName;
    readonly Label offer, limitedOffer;
    readonly HorizontalLayout offerLine;
    readonly VerticalLayout offerRibbon;
    readonly Label timeText;
    readonly HorizontalLayout time;
    readonly PictureButton seeMore;
    readonly HorizontalLayout tiles;
    readonly PriceButton purchaseButton;
    /// <summary>
    /// Null unless HasDeliveries was set to true.
    /// </summary>
    readonly DeliveryYard? deliveries;
    StoreMainPack? storeMainPack;
    /// <summary>
    /// Null when the tables don't know the pack; a click on the button then buys nothing.
    /// </summary>
    StorePacksDefinition? definition;
    /// <summary>
    /// Kept from LoadAssets because PlaceHero needs its measures again at each change of size.
    /// </summary>
    HeaderTemplateDefinition? look;
    /// <summary>
    /// The tile of the pack's first item, the only one that grows with the banner.
    /// </summary>
    RewardItemUI? mainTile;

    public StorePackItemController()
    {
        Object.Add(new Mask());
        Object.Add(new Image { Colour = Palette.DarkSteel });
        AddChildren(
            backgroundImage = new Backdrop { Inset = 0 },
            heroImage = new Photo { Place = Place.BottomRight },
            new Image(Plates.Gloom) { Place = Place.FillBottom, Height = 170, TakesPointer = false },
            head = new VerticalLayout
            {
                Spacing = 6,
                Width = 450,
                Children =
                [
                    packName = new Label { Height = 54, FontSize = 46, Colour = Palette.Cream, HasEdge = true, InCapitals = true },
                    offerLine = new HorizontalLayout
                    {
                        Height = 52,
                        Spacing = 6,
                        Children =
                        [
                            offerRibbon = new VerticalLayout
                            {
                                Width = 136,
                                Align = Anchor.Center,
                                Children =
                                [
                                    new Image(ribbon) { Inset = 0, IsFree = true, TakesPointer = false },
                                    offer = new Label { Height = 28, Colour = Palette.Ink, Align = Anchor.Center },
                                    limitedOffer = new Label("", TextKind.Caption)
                                    {
                                        Height = 20, FontSize = 14, Colour = Palette.Ink, Align = Anchor.Center, InCapitals = true,
                                    },
                                ],
                            },
                            time = new HorizontalLayout
                            {
                                Width = 150,
                                Spacing = 6,
                                Padding = new Edges(8, 0),
                                Align = Anchor.Left,
                                Children =
                                [
                                    new Image(Plates.Chip) { Inset = new(0, 8), IsFree = true, TakesPointer = false },
                                    new Sign("timer", 22) { Colour = Palette.Amber },
                                    timeText = new Label("", TextKind.Value) { Name = "Time", Grow = new(1, 0) },
                                ],
                            },
                            seeMore = new PictureButton("search") { Name = "More", Width = 52, Height = 52 },
                        ],
                    },
                ],
            },
            tiles = new HorizontalLayout { Spacing = 6, Height = LargeTile, Align = Anchor.BottomLeft },
            purchaseButton = new PriceButton
            {
                Name = "BuyPack",
                IconSize = 36,
                Clicked = OnPurchaseClicked,
            });
    }

    /// <summary>Its name stands on the left.</summary>
    public bool BeginsLeft { get; private set; } = true;

    /// <summary>The screen around it has the button that buys it, and tells how long it is there.</summary>
    public bool IsSpecialOffer { private get; init; }

    /// <summary>Trucks come and go in the yard behind it.</summary>
    public bool HasDeliveries
    {
        // An init accessor runs after the constructor, so the background it is placed against
        // exists already.
        init
        {
            if (!value)
                return;
            AddChildren(deliveries = new DeliveryYard { Place = Place.FillBottom, Position = new(0, 100) });
            // A new child would lie over the texts and the button. Moved to just after the
            // background, the yard stays behind the hero and all the rest.
            deliveries.Object.SiblingIndex = backgroundImage.Object.SiblingIndex + 1;
        }
    }

    /// <param name="moreInfoAction">Tells all about it; without one there is no button for that.</param>
    public void Load(StoreMainPack pack, Action? moreInfoAction)
    {
        var definitions = DefinitionSystem.Instance;
        (Name, storeMainPack, definition) = (pack.Name, pack, definitions.Tables.StorePacks.Find(pack.Name));
        // Everything below needs the definition, and LoadAssets takes it for granted. Texts and
        // pictures stay as they were.
        if (definition is null)
            return;
        packName.Phrase = Phrase.Key(definition.NameLocalizationKey);
        offer.Phrase = Phrase.Key("STORE_OFFER_PERCENT_TEXT", pack.Display.SalePercentValue);
        limitedOffer.Phrase = Phrase.Key(pack.Display.IsASpecialOffer ? "STORE_SPECIAL_OFFER" : "STORE_LIMITED_OFFER");
        limitedOffer.Active = pack.IsTimed;
        // At 0 percent the whole ribbon goes, and with it the line for a limited offer that lies
        // inside.
        offerRibbon.Active = pack.Display.SalePercentValue > 0;
        // A special offer has its time told by the screen around it, so a timed pack shows it here
        // only otherwise.
        time.Active = pack.IsTimed && !IsSpecialOffer;
        purchaseButton.Active = !IsSpecialOffer;
        (seeMore.Active, seeMore.Clicked) = (moreInfoAction is not null, moreInfoAction);
        purchaseButton.Price = definition.GetPrice();
        LoadAssets(definitions.GetHeaderTemplateDefinition(definition.TemplateKey));
        // Both are called at once so that the banner doesn't show an old time or button until the
        // next half second.
        ShowTime();
        UpdatePack();
    }

    public void OnPurchaseClicked()
    {
        if (definition is { } pack)
            StoreWays.Buy(pack);
    }

    /// <summary>
    /// A change of the player can alter what he may buy, but an offer can also end by time alone,
    /// which no such event tells; hence the timer too.
    /// </summary>
    protected override void Created()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdatePack());
        Every(0.5f, Follow);
    }

    void Follow()
    {
        ShowTime();
        UpdatePack();
    }

    /// <summary>
    /// A finished offer stays at zero rather than counting below it. For a pack without a time the
    /// text is left alone, as Load has hidden it.
    /// </summary>
    void ShowTime()
    {
        if (storeMainPack is { IsTimed: true } pack)
            timeText.Value = TimeUtility.TimeToDisplayFullFormatStringConverter(
                Math.Max(0, PlayerPurchaseLog.GetOfferEndTime(pack) - Manager.ServerNowUtc));
    }

    /// <summary>
    /// Only locks or frees the button; whether the button is there at all is settled in Load.
    /// </summary>
    void UpdatePack()
    {
        if (storeMainPack is { } pack)
            purchaseButton.IsInteractable = StoreDeal.IsForSale(pack, PlayerSystem.Instance.PlayerPurchaseLog.GetBuyer());
    }

    /// <summary>
    /// Load can't count on the final size, so the layout is done again once the size is known or
    /// changes.
    /// </summary>
    protected override void SizeChanged() => PlaceHero();

    /// <summary>In a list there is less room for him.</summary>
    void PlaceHero()
    {
        var isSmall = Box.ActualSize.Y < HeightOfLarge;
        (purchaseButton.Size, purchaseButton.FontSize) = isSmall ? (new Vector2(156, 64), 28) : (new Vector2(196, 84), 34);
        // Comes before the check for a template, as the tile's size doesn't depend on one.
        mainTile?.Size = new(isSmall ? SmallTile : LargeTile);
        if (look is null)
            return;
        (heroImage.Size, heroImage.Position) = isSmall
            ? (new Vector2(look.HeroPosWidthSmall, look.HeroPosHeightSmall), new Vector2(look.HeroPosXSmall, look.HeroPosYSmall))
            : (new Vector2(look.HeroPosWidth, look.HeroPosHeight), new Vector2(look.HeroPosX, look.HeroPosY));
        // A width scale of -1 mirrors the picture so that the hero faces the other way. Small and
        // large banners have their own setting for it.
        heroImage.Scale = new((isSmall ? look.HeroFlippedSmall : look.HeroFlipped) ? -1 : 1, 1);
    }

    /// <summary>
    /// Arranges the banner for its template, which may be null; then it begins on the left with
    /// default colours, and the background and hero are left alone.
    /// </summary>
    void LoadAssets(HeaderTemplateDefinition? template)
    {
        BeginsLeft = template?.BeginsLeft != false;
        // Turns offsets inward from either edge: the head stands at 16 from the left or at -16
        // from the right, and the button, on the opposite side, at -12 or 12.
        var side = BeginsLeft ? 1 : -1;
        (head.Place, head.Position) = (BeginsLeft ? Place.TopLeft : Place.TopRight, new(16 * side, -10));
        (tiles.Place, tiles.Position) = (BeginsLeft ? Place.BottomLeft : Place.BottomRight, new(12 * side, 12));
        (purchaseButton.Place, purchaseButton.Position) = (BeginsLeft ? Place.BottomRight : Place.BottomLeft, new(-12 * side, 12));
        packName.Align = offerLine.Align = BeginsLeft ? Anchor.Left : Anchor.Right;
        // Banners are used again for other packs.
        foreach (var old in tiles.Object.Children.ToArray())
            old.Destroy();
        // White also stands in when the colour is missing or can't be read.
        var light = Markup.ReadColour(template?.ContentColor ?? "") ?? Colour.White;
        // The main thing stands at the edge.
        var things = BeginsLeft ? definition!.Compact : [.. definition!.Compact.Reverse()];
        foreach (var (i, item) in things.Index())
        {
            // Each tile begins small; PlaceHero enlarges the main one if there is room.
            var tile = new RewardItemUI { Size = new(SmallTile) };
            // The first on the left or the last on the right, which is the pack's first item
            // either way.
            if (BeginsLeft ? i == 0 : i == things.Count - 1)
                mainTile = tile;
            tile.Load(item.ParseAsRecipeComponent());
            tile.SetGlowColor(light);
            tiles.AddChildren(tile);
        }
        offer.Colour = limitedOffer.Colour = Markup.ReadColour(template?.SaleOfferTextColor ?? "") ?? Palette.Ink;
        // Stored before PlaceHero is called below, which reads it.
        look = template;
        if (look is null)
            return;
        backgroundImage.Colour = light;
        deliveries?.Colour = light;
        backgroundImage.Load(AssetLoadMethod.Preload, (id, show) => HeaderAsset.GetBackgroundSprite(look.BackgroundImage, id, show));
        heroImage.Place = BeginsLeft ? Place.BottomRight : Place.BottomLeft;
        // Needs the new template and the new main tile, so it follows both.
        PlaceHero();
        // A hero that the tables don't know loads no picture.
        if (DefinitionSystem.Instance.Tables.Heroes.Find(look.ShowcasedHero) is { } hero)
            heroImage.Load(AssetLoadMethod.Preload, (id, show) => HeroAsset.GetHeroProfileSprite(hero.Thumbnail, id, show));
    }
}
