namespace Kelvarn.Base;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Miravoll.Utility;

/// <summary>How buildings look in lists and on screens.</summary>
static class BuildingPictures
{
    /// <summary>Shows a building of some level. The screen around the picture waits for it.</summary>
    public static void Show(this Image picture, TuningBuildingLevel level)
    {
        var id = picture.Object.Id;
        var screen = GenericPreloaderUtility.GetGenericPreloaderOrDefault(picture.Object);
        BuildingAsset.GetBuildingSprite(
            level.AssetNameThumbnail,
            id,
            screen.GetPreloadCallback<Sprite>(id, sprite => picture.Sprite = sprite ?? AssetSystem.Instance.DefaultSprite));
    }
}
