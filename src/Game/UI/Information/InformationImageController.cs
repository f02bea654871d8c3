/*
 * Shows one picture, chosen by kind and name, that is handed over through a callback. Load first
 * reserves the size, then asks the asset class for that kind, and Show puts the sprite in when it
 * comes.
 */
namespace Kelvarn.UI;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Miravoll.Utility;

/// <summary>A picture on a help page or in a letter. Its place is kept free until it is there.</summary>
public sealed class InformationImageController : Image
{
    /// <summary>
    /// Without a sprite the image would be a plain coloured area, so it stays transparent until
    /// Show turns it white.
    /// </summary>
    public InformationImageController() => Colour = Colour.Clear;

    public void Load(InformationImage? image)
    {
        if (image is null)
            return;
        Box.Preferred = new(image.Width, image.Height);
        // A type that is not listed asks for nothing: the room stays reserved and empty.
        switch (image.ImageType)
        {
            case InformationImage.HeroType:
                HeroAsset.GetCommanderHeroSprite(image.ImageName, Object.Id, Show);
                break;
            case InformationImage.BuildingType:
                BuildingAsset.GetBuildingSprite(image.ImageName, Object.Id, Show);
                break;
            case InformationImage.InventoryItemType:
                InventoryAsset.GetInventoryItemSprite(image.ImageName, Object.Id, Show);
                break;
            case InformationImage.VehicleType:
                HeroAsset.GetHeroVehicleSprite(image.ImageName, Object.Id, Show, destroyed: false);
                break;
            case InformationImage.BannerType:
                SystemMessageBannerAsset.GetBannerAsset(image.ImageName, Object.Id, Show);
                break;
        }
    }

    void Show(Sprite? sprite)
    {
        // The callback can come after this image is gone, or bring no sprite; then nothing
        // changes.
        if (!IsAlive || sprite is null)
            return;
        (Sprite, Colour) = (sprite, Colour.White);
    }
}
