namespace Kelvarn.Base;

using Kelvarn.Content;
using Kelvarn.Map;
using Kelvarn.Systems;
using Miravoll.Utility;

/// <summary>Loads the sounds of the home base, its land, and the buildings that the player has.</summary>
public sealed class LOD1AssetsPreloadController : AssetsPreloadController
{
    protected override IEnumerable<LoadGroup> Groups
    {
        get
        {
            var player = PlayerSystem.Instance;
            var buildings = player.PlayerHomebase.PlayerBuildingsByPlot.Values;
            return
            [
                Sounds(InterfaceSounds.OfHome),
                new("LOD1-Terrain", [LOD2MapCollision.GetTerrainPathByFeatureZone(player.PlayerLocation.HomeType)],
                    (land, loaded) => LOD1TerrainAsset.GetSceneObject(land, (_, _) => loaded())),
                new("LOD1-Building", [.. buildings.Select(building => building.TuningBuildingLevel.AssetName)],
                    (building, loaded) => BuildingLOD1Asset.GetBuildingObject(building, (_, _) => loaded())),
            ];
        }
    }
}
