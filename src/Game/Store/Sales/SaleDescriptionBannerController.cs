/*
 * Shows the name, description, picture and remaining time of one flash sale, and hides itself when
 * it is given none. Load keeps the sale, which IsOver and SetTimer then measure against the
 * server's time. The banner has no clock of its own: its owner calls SetTimer to move the time on,
 * and can ask IsOver when to load another. Without a sale IsOver is false, since a comparison with
 * null is.
 */
namespace Kelvarn.Store;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;

/// <summary>What is cheaper now, and for how long; there is nothing without a sale.</summary>
public sealed class SaleDescriptionBannerController : ReadingLine
{
    static readonly Plate amber = new() { Top = Colour.Hex("6E5426"), Bottom = Colour.Hex("3F3119"), Rim = Palette.Amber };

    readonly Photo iconImage;
    readonly Label saleNameText, descriptionText, timerText;
    FlashSaleDefinition? flashSaleDefinition;

    public SaleDescriptionBannerController()
    {
        (Height, Padding, Spacing, Active) = (72, new Edges(12, 4, 16, 4), 12, false);
        Object.Add(new Image(amber) { TakesPointer = false });
        AddChildren(
            new Holder { Size = new(84, 64), Children = [iconImage = new Photo { Inset = 0 }] },
            new VerticalLayout
            {
                Grow = new(1, 0),
                Align = Anchor.Left,
                Children =
                [
                    saleNameText = new Label("", TextKind.Button) { Height = 32, Colour = Palette.Amber },
                    descriptionText = new Label("", TextKind.Value) { Height = 26 },
                ],
            },
            new Sign("timer", 24) { Colour = Palette.Amber },
            timerText = new Label { Name = "SaleEnd" });
    }

    /// <summary>The sale that it shows has ended.</summary>
    public bool IsOver => flashSaleDefinition?.EndTime <= Manager.ServerNowUtc;

    /// <param name="sale">None takes the banner away.</param>
    public void Load(FlashSaleDefinition? sale)
    {
        // Loading the same sale again costs nothing, so the picture isn't fetched anew.
        if (flashSaleDefinition == sale)
            return;
        // Kept even when it is null, so that IsOver and SetTimer let go of the former sale.
        flashSaleDefinition = sale;
        Active = sale is not null;
        if (sale is null)
            return;
        saleNameText.Phrase = Phrase.Key(sale.SaleNameLocalizationKey);
        descriptionText.Phrase = Phrase.Key(sale.DescriptionLocalizationKey);
        iconImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => SaleBannerAsset.GetSaleBannerSprite(sale.SaleIcon, id, show));
        // Shows the time from the start, before the owner's first call.
        SetTimer();
    }

    /// <summary>Whoever shows it has the time run.</summary>
    public void SetTimer()
    {
        // Held at zero once the end has passed: 9000 at 9500 gives 0, not -500.
        if (flashSaleDefinition is { } sale)
            timerText.Value = TimeUtility.TimeToDisplayStringConverter(Math.Max(0, sale.EndTime - Manager.ServerNowUtc), false);
    }
}
