namespace Kelvarn.Store;

using System.Globalization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>What may be in a crate that the store sells, and how likely each thing is.</summary>
public sealed class BundleInfoController : Popup<StoreOffer>
{
    readonly Panel panel;
    readonly Showcase crate;
    readonly Paragraph itemDescription;
    readonly ItemList<(int Place, ItemDropRate Rate)> items;
    readonly PriceButton currencyButton;

    public BundleInfoController() => Children =
    [
        panel = new Panel
        {
            Close = Complete,
            Padding = 12,
            Spacing = 10,
            Children =
            [
                crate = new Showcase { Light = Rays.Sand, Height = 220 },
                itemDescription = new Paragraph("", TextKind.Value),
                new Scroller
                {
                    Children =
                    [
                        items = new ItemList<(int Place, ItemDropRate Rate)>
                        {
                            KeyOf = item => item.Rate.Item.Id,
                            Rows = { { () => new DropRateItemController(), (row, item) => row.Load(item.Rate, item.Place) } },
                        },
                    ],
                },
                currencyButton = new PriceButton { Name = "Buy", Height = 72, Clicked = Purchase },
            ],
        },
    ];

    /// <summary>The player wants the crate.</summary>
    public required Action Bought { private get; init; }

    public override void StartPopup()
    {
        if (Data is not { Thing: { } thing, Price: { } price, Odds: { } odds })
            return;
        panel.Title = Phrase.Key(RewardItemUI.GetDisplayInfo(thing.Id, thing.Type));
        crate.Picture.ShowReward(thing.Id, thing.Type);
        itemDescription.Phrase = Phrase.Key(
            Data.Bundle.DescriptionLocalizationKey is { Length: > 0 } description ? description : "CRATE_ODDS_NOTE");
        // What is always in it comes first.
        items.Items = [.. odds.ItemDropRates.OrderByDescending(rate => rate.DropRate).Index()];
        currencyButton.Price = price;
        currencyButton.IsInteractable = !Data.IsSoldOut;
    }

    public void Purchase()
    {
        Complete();
        Bought();
    }
}

/// <summary>One of the things that may be in a crate.</summary>
sealed class DropRateItemController : ReadingLine
{
    readonly Image tintOverlay;
    readonly RewardItemUI crateRewardItem;
    readonly Label name, amount, dropRateText;

    public DropRateItemController()
    {
        (Height, Padding, Spacing) = (68, new Edges(8, 0, 16, 0), 12);
        tintOverlay = Object.Add(new Image { TakesPointer = false });
        AddChildren(
            crateRewardItem = new RewardItemUI { Size = new(76, 62), CountsOne = false, IsBare = true },
            new VerticalLayout
            {
                Grow = new(1, 0),
                Align = Anchor.Left,
                Children = [name = new Label { Height = 28 }, amount = new Label("", TextKind.Value) { Height = 24, IsQuiet = true }],
            },
            dropRateText = new Label("", TextKind.Button) { Align = Anchor.Right });
    }

    public void Load(ItemDropRate rate, int index)
    {
        tintOverlay.Colour = Palette.Shade(index % 2 == 1 ? 28 : 12);
        crateRewardItem.Load(rate.Item);
        name.Phrase = Phrase.Key(RewardItemUI.GetDisplayInfo(rate.Item.Id, rate.Item.Type));
        amount.Value = rate.Min == rate.Max ? $"x{StringUtility.FancyFormat(rate.Min)}" : $"x{rate.Min} \u2013 {rate.Max}";
        dropRateText.Value = rate.DropRate.ToString("P2", CultureInfo.CurrentCulture);
        dropRateText.Colour = rate.DropRate >= 1 ? Palette.Green : Palette.Amber;
    }
}
