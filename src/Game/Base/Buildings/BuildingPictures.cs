namespace Kelvarn.Base;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Miravoll.Utility;

/// <summary>How buildings look in lists and on screens.</summary>
static class BuildingPictures
{
    /// <summary>Shows a building of some level. The screen around the picture waits for it.</summary>
    public static void Show(this Image picture, TuningBuildingLevel level) =>
        picture.Load(AssetLoadMethod.Preload, (id, show) => BuildingAsset.GetBuildingSprite(level.AssetNameThumbnail, id, show));
}
