/*
 * Shows the first pack on offer with its main item, name, percentage, remaining time and price,
 * and hides itself when there is none. Load tells PacksOnOffer which deal to follow; its Changed
 * hands the packs to UpdatePack, which sets storeMainPack and fills the parts. Both taps, the
 * clock and Definition read that one field, so they act on the pack that is on show.
 */
namespace Kelvarn.Store;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;

/// <summary>A pack of the store at the foot of the inventory, as long as there is one.</summary>
public sealed class AnchoredInventorySaleController : Element
{
    /// <summary>
    /// One plate serves all instances, so a change to it would show in each of them.
    /// </summary>
    static readonly Plate chip = new() { Top = Palette.Amber, Bottom = Palette.DarkAmber, Cut = 6 };

    readonly PacksOnOffer offers;
    readonly Backdrop backgroundImage;
    readonly RewardItemUI rewardItem;
    readonly Label nameText, timeText, valueText;
    readonly PriceButton purchaseButton;
    /// <summary>
    /// Null while nothing is on offer. Only UpdatePack sets it, so that the display changes along
    /// with it.
    /// </summary>
    StoreMainPack? storeMainPack;
    Action<StoreMainPack>? moreInfoAction;

    public AnchoredInventorySaleController()
    {
        (Height, Active) = (108, false);
        // An empty list gives null here, which is how UpdatePack learns that it has to hide the
        // bar.
        offers = Object.Add(new PacksOnOffer { Changed = packs => UpdatePack(packs.FirstOrDefault()) });
        Object.Add(new Mask());
        Object.Add(new Image { Colour = Palette.DarkSteel });
        var value = new HorizontalLayout { Height = 28, Padding = new Edges(8, 0), Align = Anchor.Center };
        value.Object.Add(new Image(chip) { TakesPointer = false });
        value.AddChildren(valueText = new Label("", TextKind.Caption) { Colour = Palette.Ink });
        AddChildren(
            backgroundImage = new Backdrop { Inset = 0 },
            new Image { Inset = 0, Colour = Palette.Shade(35), TakesPointer = false },
            new Image { Place = Place.FillTop, Height = 2, Colour = Palette.Amber, TakesPointer = false },
            new ReadingLine
            {
                Inset = new(10, 8),
                Spacing = 10,
                Children =
                [
                    rewardItem = new RewardItemUI { Size = new(92, 88) },
                    new VerticalLayout
                    {
                        Grow = new(1, 0),
                        Spacing = 4,
                        Align = Anchor.Left,
                        Children =
                        [
                            nameText = new Label("", TextKind.Title) { Height = 38, Colour = Palette.Cream, HasEdge = true, InCapitals = true },
                            new ReadingLine
                            {
                                Height = 28,
                                Spacing = 8,
                                Children = [value, timeText = new Label("", TextKind.Value) { Name = "PackEnd", HasEdge = true }],
                            },
                        ],
                    },
                    new PictureButton("search") { Name = "MoreOfPack", Size = new(58), Clicked = OnMoreInfoClicked },
                    purchaseButton = new PriceButton { Name = "BuySale", Size = new(150, 64), Clicked = OnPurchaseClicked },
                ],
            });
    }

    /// <summary>
    /// Found by name at each read instead of being kept, so it can't lag behind storeMainPack. It
    /// is null when the tables don't know the pack.
    /// </summary>
    StorePacksDefinition? Definition => DefinitionSystem.Instance.Tables.StorePacks.Find(storeMainPack?.Name ?? "");

    /// <param name="moreInfo">Tells all about the pack.</param>
    public void Load(StoreDeal? packs, Action<StoreMainPack> moreInfo)
    {
        // Set before the offers are followed, so the action is in place by the time a pack
        // appears.
        moreInfoAction = moreInfo;
        offers.Follow(packs);
        // The clock runs apart from the offers, as the remaining time changes even when the packs
        // don't.
        Every(1, ShowTime);
    }

    public void OnPurchaseClicked()
    {
        // The definition is what gets bought, so without one the tap does nothing.
        if (Definition is { } pack)
            StoreWays.Buy(pack);
    }

    public void OnMoreInfoClicked()
    {
        if (storeMainPack is { } pack)
            moreInfoAction?.Invoke(pack);
    }

    /// <summary>When a pack is bought or over, the next one takes its place.</summary>
    void UpdatePack(StoreMainPack? first)
    {
        storeMainPack = first;
        // Visibility is settled before the early return; otherwise a bar whose last pack has gone
        // would stay on screen.
        Active = Definition is not null;
        if (storeMainPack is not { } pack || Definition is not { } definition)
            return;
        // The time is written at once, so the new pack doesn't wear the old one's time until the
        // next tick.
        ShowTime();
        nameText.Phrase = Phrase.Key(definition.NameLocalizationKey);
        valueText.Phrase = Phrase.Key("STORE_OFFER_PERCENT_TEXT", pack.Display.SalePercentValue);
        // Only the first entry of Compact is shown: of three things in a pack, the first stands
        // for all.
        if (definition.Compact is [var main, ..])
            rewardItem.Load(main.ParseAsRecipeComponent());
        purchaseButton.Price = definition.GetPrice();
        // The look comes last because it is optional: a pack without a header template still has
        // its name, item and price by now.
        if (DefinitionSystem.Instance.GetHeaderTemplateDefinition(definition.TemplateKey) is not { } look)
            return;
        // A colour that can't be read becomes white.
        backgroundImage.Colour = Markup.ReadColour(look.ContentColor) ?? Colour.White;
        backgroundImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeaderAsset.GetBackgroundSprite(look.BackgroundImage, id, show));
    }

    /// <summary>
    /// A pack that isn't timed shows no time. Otherwise it is the end minus the server's now, held
    /// at zero: an end of 5000 at 7000 would be -2000 and shows as 0.
    /// </summary>
    void ShowTime() => timeText.Value = storeMainPack is { IsTimed: true } pack
        ? TimeUtility.TimeToDisplayStringConverter(Math.Max(0, PlayerPurchaseLog.GetOfferEndTime(pack) - Manager.ServerNowUtc), false)
        : "";
}
