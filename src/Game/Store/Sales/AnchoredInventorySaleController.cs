namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;

/// <summary>A pack of the store at the foot of the inventory, as long as there is one.</summary>
public sealed class AnchoredInventorySaleController : ReadingLine
{
    static readonly Plate chip = new() { Top = Palette.Amber, Bottom = Palette.DarkAmber, Cut = 6 };

    readonly RewardItemUI rewardItem;
    readonly Label nameText, timeText, valueText;
    readonly PictureButton seeMore;
    readonly ActionButton purchaseButton;
    StoreDeal? deal;
    StoreMainPack? storeMainPack;
    Action<StoreMainPack>? moreInfoAction;

    public AnchoredInventorySaleController()
    {
        (Height, Padding, Spacing, Active) = (96, new Edges(10, 8), 10, false);
        Object.Add(new Image(Plates.Navigation));
        var value = new HorizontalLayout { Height = 26, Padding = new Edges(8, 0), Align = Anchor.Center };
        value.Object.Add(new Image(chip) { TakesPointer = false });
        value.AddChildren(valueText = new Label("", TextKind.Caption) { Colour = Palette.Ink });
        AddChildren(
            rewardItem = new RewardItemUI { Size = new(80) },
            new VerticalLayout
            {
                Grow = new(1, 0),
                Spacing = 4,
                Align = Anchor.Left,
                Children =
                [
                    nameText = new Label("", TextKind.Button) { Height = 32 },
                    new ReadingLine { Height = 26, Spacing = 8, Children = [value, timeText = new Label("", TextKind.Value) { IsQuiet = true }] },
                ],
            },
            seeMore = new PictureButton("search") { Name = "MoreOfPack", Size = new(58), Clicked = OnMoreInfoClicked },
            purchaseButton = new ActionButton(Tone.Grey) { Name = "BuySale", Size = new(150, 62), Clicked = OnPurchaseClicked });
    }

    StorePacksDefinition? Definition => DefinitionSystem.Instance.Tables.StorePacks.Find(storeMainPack?.Name ?? "");

    /// <param name="moreInfo">Tells all about the pack.</param>
    public void Load(StoreDeal? packs, Action<StoreMainPack> moreInfo)
    {
        (deal, moreInfoAction) = (packs, moreInfo);
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdatePack());
        StartRoutine(Follow());
        UpdatePack();
    }

    public void OnPurchaseClicked()
    {
        if (Definition is { } pack)
            StoreWays.Buy(pack);
    }

    public void OnMoreInfoClicked()
    {
        if (storeMainPack is { } pack)
            moreInfoAction?.Invoke(pack);
    }

    /// <summary>When a pack is bought or over, the next one takes its place.</summary>
    void UpdatePack()
    {
        var shown = storeMainPack;
        storeMainPack = deal?.CalculateActivePacks(PlayerSystem.Instance.PlayerPurchaseLog.GetBuyer()).FirstOrDefault();
        Active = Definition is not null;
        if (storeMainPack is not { } pack || Definition is not { } definition)
            return;
        ShowTime();
        if (pack == shown)
            return;
        nameText.Phrase = Phrase.Key(definition.NameLocalizationKey);
        valueText.Phrase = Phrase.Key("STORE_OFFER_PERCENT_TEXT", pack.Display.SalePercentValue);
        if (definition.Compact is [var first, ..])
            rewardItem.Load(first.ParseAsRecipeComponent());
        if (definition.GetPrice() is { } price)
            (purchaseButton.Icon, purchaseButton.Label) = (Goods.SignOf(price.ItemName), StringUtility.FancyFormat(price.Count));
    }

    IEnumerator<Wait> Follow()
    {
        while (true)
        {
            yield return Wait.For(1);
            if (storeMainPack is { IsTimed: true } pack && PlayerPurchaseLog.GetOfferEndTime(pack) <= Manager.ServerNowUtc)
                UpdatePack();
            else
                ShowTime();
        }
    }

    void ShowTime() => timeText.Value = storeMainPack is { IsTimed: true } pack
        ? TimeUtility.TimeToDisplayStringConverter(Math.Max(0, PlayerPurchaseLog.GetOfferEndTime(pack) - Manager.ServerNowUtc), false)
        : "";
}
