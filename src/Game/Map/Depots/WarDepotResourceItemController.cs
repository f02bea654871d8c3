/*
 * Draws one row with a resource's name, picture, amount and event bonus, which the popup fills
 * anew through Load at each redraw. The texts are rewritten every time, while the picture is only
 * requested when the sprite name differs from the last one. It arrives through a callback, and
 * loadedAssets keeps the requests until the row is destroyed.
 */
namespace Kelvarn.Map;

using System.Globalization;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>What is left of a resource in a depot, and what an event adds to it.</summary>
public sealed class WarDepotResourceItemController : Holder
{
    readonly AssetIdUtility loadedAssets = new();
    readonly Photo resourceImage;
    readonly Label resourceName;
    readonly Label amountText;
    readonly Image banner;
    readonly Label bannerText;
    string shownSprite = "";

    public WarDepotResourceItemController()
    {
        (Height, Grow) = (72, new(1, 0));
        Object.Add(new Image(Plates.Row));
        AddChildren(
            resourceImage = new Photo { Place = Place.Left, Position = new(6, 0), Size = new(58) },
            resourceName = new Label("", TextKind.Caption) { Inset = new(68, 8, 6, 38), IsQuiet = true },
            amountText = new Label("", TextKind.Button) { Inset = new(68, 32, 6, 8) },
            banner = new Image(Plates.Button(Tone.Green))
            {
                Place = Place.BottomLeft, Position = new(4, 2), Size = new(60, 22), Active = false, TakesPointer = false,
                Children = [bannerText = new Label("", TextKind.Caption) { Inset = new(4, 0), Align = Anchor.Center, Colour = Palette.Ink }],
            });
    }

    /// <param name="eventPercent">What an event multiplies it by; 0 without one.</param>
    public void Load(string locKey, string spriteName, long amount, float eventPercent)
    {
        banner.Active = eventPercent != 0;
        // Turns the multiplier into a gain: 1.25 gives (1.25 - 1) * 100, shown as +25%. Rounding
        // to two places hides float noise.
        bannerText.Value = $"+{Math.Round((eventPercent - 1) * 100, 2).ToString(CultureInfo.CurrentCulture)}%";
        resourceName.Phrase = Phrase.Key(locKey);
        amountText.Value = StringUtility.FancyFormatCompact(amount);
        // What is left changes all the time, its picture doesn't.
        if (shownSprite == spriteName)
            return;
        // Remembered before the picture arrives, so further calls in the meantime don't request it
        // again.
        shownSprite = spriteName;
        loadedAssets.Add(InventoryAsset.GetInventoryItemSprite(spriteName, resourceImage.Object.Id, picture =>
        {
            // The row may be gone when the picture comes.
            if (resourceImage.IsAlive)
                resourceImage.Sprite = picture;
        }));
    }

    protected override void Destroyed() => loadedAssets.UnLoadAssets();
}
