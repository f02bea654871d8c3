namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.ControlTiles;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.PVEGenericBase;
using Kelvarn.Systems;
using Miravoll.Utility;

/// <summary>Something that stands on the map, with its name below it.</summary>
public abstract class MapTileView : Component
{
    /// <summary>Its front turns to the player.</summary>
    static readonly Quaternion towardsPlayer = Quaternion.CreateFromAxisAngle(Vector3.UnitY, -0.42f);

    /// <summary>From the player's eye over the ground.</summary>
    static readonly Vector3 away = Vector3.Normalize(new(-30, 0, 46));

    /// <summary>Metres that the top of a building hides of the ground behind it.</summary>
    const float Roof = 2;

    /// <summary>What the ground below a place is called, and how far it lies above the land.</summary>
    const string Ground = "ground";
    const float AboveLand = 0.05f;

    /// <summary>How much further than a building its ground reaches.</summary>
    const float Edge = 1.12f;

    readonly AssetIdUtility loadedAssets = new();
    MapLabel? name;
    Component? building, plot;
    ModelOutline? outline;
    bool isOutlined;
    int awaited;

    protected MapTileView(MapEntity entity) => Entity = entity;

    public MapEntity Entity { get; }

    /// <summary>What stands there is no longer on its way.</summary>
    public bool IsBuilt => awaited == 0;

    protected static Tables Tables => DefinitionSystem.Instance.Tables;

    /// <summary>The view for its kind; nothing for what isn't shown.</summary>
    public static MapTileView? Make(MapEntity entity) => entity switch
    {
        PlayerMapMetadata home => new PlayerTile(home),
        ResourceInfo field => new ResourceTile(field),
        MapPVEGenericBase camp => new PVEGenericBaseTile(camp),
        PVECampaignEntity mission => new CampaignTile(mission),
        MonumentEntity monument => new MonumentTile(monument),
        WarDepotEntity depot => new WarDepotTile(depot),
        WarFactory.WarFactory factory => new WarFactoryTile(factory),
        MapControlTile tile => new ControlTileView(tile),
        _ => null,
    };

    /// <param name="point">In points of the window, from the lower left.</param>
    public bool IsNamedAt(Vector2 point) => name is { IsAlive: true } label && label.Covers(point);

    /// <summary>At the foot of what it names, or behind it where it would lie over something else.</summary>
    public void PlaceName()
    {
        if (name is not { IsAlive: true } label)
            return;
        var before = MapSystem.Instance.GetTileAt(new(Entity.Area.X, Entity.Area.Y - 1));
        var isFree = before.Type == MapEntity.EntityType.Empty || !MapSystem.IsSeen(before);
        var place = Object.Position + away * (isFree ? -label.Front : label.Front + Roof);
        label.Target = place with { Y = Object.Position.Y };
    }

    /// <summary>Loads what stands there and the ground below it, in place of what stood there before.</summary>
    /// <param name="paint">The colour of whose it is.</param>
    protected void Build(string model, bool isDestroyed = false, Colour? paint = null, float size = 1)
    {
        if (model.Length == 0)
            return;
        awaited += 2;
        loadedAssets.Add(isDestroyed
            ? BuildingLOD2Asset.GetDestroyedBuildingObject(model, Stand)
            : BuildingLOD2Asset.GetBuildingObject(model, Stand));
        loadedAssets.Add(BuildingLOD2Asset.GetBuildingLod2PlotObject(Ground, Entity.Origin, Lay));

        void Stand(bool isLoaded, Template? template)
        {
            awaited--;
            if (!IsAlive || template?.Make() is not { } made)
                return;
            building?.Object.Destroy();
            building = made;
            if (building is ModelView view && paint is { } side)
                view.Paint = side;
            building.Object.LocalRotation = towardsPlayer;
            building.Object.LocalScale = new Vector3(size);
            AddChildren(building);
            Outline(isOutlined);
            Spread();
        }

        void Lay(bool isLoaded, Template? template)
        {
            awaited--;
            if (!IsAlive || template?.Make() is not { } made)
                return;
            plot?.Object.Destroy();
            plot = made;
            plot.Object.LocalPosition = new(0, AboveLand, 0);
            // No two neighbours lie alike.
            plot.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, Entity.Origin.X * 2.4f + Entity.Origin.Y);
            AddChildren(plot);
            Spread();
        }
    }

    /// <summary>The ground becomes as wide as what stands on it.</summary>
    void Spread()
    {
        if (building is not ModelView { Model: { } model } || plot is not ModelView { Model: { } ground })
            return;
        var reach = MathF.Max(model.Bounds.Size.X, model.Bounds.Size.Z) * building.Object.LocalScale.X * Edge;
        plot.Object.LocalScale = new Vector3(reach / ground.Bounds.Size.X);
    }

    /// <summary>Marks what stands there, or will as soon as it is loaded, as something that waits for the player.</summary>
    protected void Outline(bool isShown)
    {
        isOutlined = isShown;
        if (outline is { IsAlive: true })
            outline.Object.Destroy();
        outline = null;
        if (isShown && building is ModelView { Model: { } model })
            building.AddChildren(outline = new ModelOutline(model));
    }

    protected void Unbuild()
    {
        building?.Object.Destroy();
        plot?.Object.Destroy();
        (building, plot, outline) = (null, null, null);
    }

    protected void Unsign()
    {
        name?.Object.Destroy();
        name = null;
    }

    protected void Sign(MapLabel label)
    {
        name?.Object.Destroy();
        name = label;
        PlaceName();
        label.Attach(this);
    }

    protected override void Destroyed() => loadedAssets.UnLoadAssets();
}
