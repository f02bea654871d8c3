namespace Kelvarn.Controllers;

using System.Numerics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;

/// <summary>
/// Something of the world map as its model alone, wherever it is put: without a name, and without anybody who holds it.
/// </summary>
public abstract class PlaceController : Component
{
    Component? building;
    int lastRequest;

    protected static AssetKind KindOf(bool destroyed) => destroyed ? AssetKinds.DestroyedMapBuildings : AssetKinds.MapBuildings;

    /// <summary>Loads what stands here, in place of what stood here before. A model that is missing is seen to be.</summary>
    /// <param name="made">Called with the new model, unless another was asked for meanwhile.</param>
    protected void Load(AssetKind kind, string assetName, Action<SceneObject> made)
    {
        var request = ++lastRequest;
        building?.Object.Destroy();
        building = null;
        AssetSystem.Instance.LoadAsset<Template>(kind.PathOf(assetName), kind.Name, template =>
        {
            if (!IsAlive || request != lastRequest)
                return;
            building = (template ?? AssetSystem.Instance.LoadFallbackAsset())?.Make();
            if (building is null)
                return;
            building.Object.SetParent(Object);
            made(building.Object);
        });
    }
}

/// <summary>Where a mission of a campaign waits.</summary>
public sealed class CampaignTileController : PlaceController
{
    public void Load(CampaignsMissionDefinition? missionDefinition, bool destroyed, Action<SceneObject> complete)
    {
        if (missionDefinition is { } mission)
            Load(KindOf(destroyed), destroyed ? mission.DestroyedAssetName : mission.AssetName, _ => complete(Object));
    }
}

/// <summary>A camp of the computer.</summary>
public sealed class PVEGenericBaseController : PlaceController
{
    public void Load(PveGenericDefinition? pveGenericDefinition, bool destroyed, Action<SceneObject> complete)
    {
        if (pveGenericDefinition is { } camp)
            Load(KindOf(destroyed), destroyed ? camp.DestroyedAssetName : camp.AssetName, _ => complete(Object));
    }
}

/// <summary>A monument; nobody ever destroys one.</summary>
public sealed class MonumentTileController : PlaceController
{
    public void Load(MonumentDefinition? monumentDefinition, Action<SceneObject> complete)
    {
        if (monumentDefinition is { } monument)
            Load(KindOf(destroyed: false), monument.AssetName, _ => complete(Object));
    }
}

/// <summary>A lookout.</summary>
public sealed class ControlTileController : PlaceController
{
    public void Load(string assetPath, Action<SceneObject> complete) => Load(KindOf(destroyed: false), assetPath, _ => complete(Object));
}

/// <summary>A field. Taps go through it to what it stands on.</summary>
public sealed class LOD2ResourceBuildingController : PlaceController
{
    /// <summary>It would flicker with the ground otherwise.</summary>
    static readonly Vector3 aboveGround = new(0, 0.01f, 0);

    /// <param name="completeAction">Gets the model itself.</param>
    public void Load(ResourceTileDefinition resourceTileDefinition, bool destroyed, Action<SceneObject> completeAction) => Load(
        KindOf(destroyed), destroyed ? resourceTileDefinition.DestroyedAssetName : resourceTileDefinition.AssetName, model =>
        {
            model.LocalPosition = aboveGround;
            foreach (var box in model.FindAll<BoxCollider>(inactiveToo: true))
                box.Enabled = false;
            completeAction(model);
        });
}
