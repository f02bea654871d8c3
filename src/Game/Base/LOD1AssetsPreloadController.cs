namespace Kelvarn.Base;

using Kelvarn.Content;
using Kelvarn.Map;
using Kelvarn.Systems;
using Miravoll.Assets;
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
                new("LOD1-Terrain", [LandOf(player.PlayerLocation)], (land, loaded) => [LoadLand(land, loaded)]),
                new(
                    "LOD1-Building",
                    [.. buildings.Select(building => building.TuningBuildingLevel.AssetName)],
                    (building, loaded) => [BuildingLOD1Asset.GetBuildingObject(building, (_, _) => loaded())]),
            ];
        }
    }

    /// <summary>Begins early with the land, which takes longer than all the rest.</summary>
    public static void ReadLandAhead(PlayerLocation place) => LoadLand(LandOf(place), static () => { });

    static string LandOf(PlayerLocation place) => LOD2MapCollision.GetTerrainPathByFeatureZone(place.HomeType);

    static AssetId LoadLand(string land, Action loaded) => LOD1TerrainAsset.GetSceneObject(land, (_, _) => loaded());
}
