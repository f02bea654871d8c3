namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Engine;
using Miravoll.Utility;

/// <summary>What the weapons of a battle fire and how it strikes, loaded by name, once for all who carry the same.</summary>
public sealed class Shots : Component
{
    /// <summary>Names of what strikes heroes, and of what strikes all others.</summary>
    const string hitHeroPrefabKey = "FX_Prefab_0", hitTroopPrefabKey = "FX_Prefab_1";

    readonly AssetIdUtility loadedAssets = new();
    readonly Dictionary<string, Model?> missilePrefabs = [];
    readonly Dictionary<string, BattleEffect> heroHitsPrefabs = [], troopHitsPrefabs = [], explosions = [];

    public required Blasts Blasts { get; init; }

    /// <summary>Whether one sees what it fires. Flames are drawn from their barrels on.</summary>
    public static bool Flies(string name) => !name.StartsWith("Flame", StringComparison.Ordinal);

    /// <param name="vehicleType">Whose weapon it is: aircraft, tanks and all others have their own.</param>
    public void Load(string name, string vehicleType)
    {
        if (name.Length == 0 || !missilePrefabs.TryAdd(name, null))
            return;
        loadedAssets.AddRange(HitsAsset.GetHitFX(name, vehicleType, (_, hits) =>
        {
            Keep(heroHitsPrefabs, hits.GetValueOrDefault(hitHeroPrefabKey));
            Keep(troopHitsPrefabs, hits.GetValueOrDefault(hitTroopPrefabKey));
        }));
        if (!Flies(name))
            return;
        loadedAssets.Add(ProjectileAsset.GetProjectileFX(name, vehicleType, (_, shot) =>
        {
            if (shot is null)
                Log.Error($"Can't find projectile prefab - {name}");
            missilePrefabs[name] = shot?.Find<ModelView>()?.Model;
        }));

        void Keep(Dictionary<string, BattleEffect> hits, Template? template)
        {
            if (template?.Find<BattleEffect>() is { } hit)
                hits[name] = hit;
        }
    }

    /// <summary>Heroes go down each in the way of their weapon.</summary>
    public void LoadExplosion(string name) => loadedAssets.Add(ExplosionAsset.GetExplosionFX(name, "Tank", (_, template) =>
    {
        if (template?.Find<BattleEffect>() is { } explosion)
            explosions[name] = explosion;
    }));

    /// <summary>A hero is lost.</summary>
    public void Explode(string name, Vector3 place) => explosions.GetValueOrDefault(name)?.Play(Blasts, place);

    /// <summary>Shows a shot in this frame only.</summary>
    public void Show(string name, Vector3 place, Quaternion turn, Colour tint)
    {
        if (missilePrefabs.GetValueOrDefault(name) is not { } shot)
            return;
        var world = Matrix4x4.CreateFromQuaternion(turn);
        world.Translation = place;
        for (var i = 0; i < shot.Groups.Count; i++)
        {
            var surfaces = shot.Groups[i].Surfaces;
            for (var j = 0; j < surfaces.Count; j++)
            {
                var surface = surfaces[j];
                var material = surface.Material.Shading == Shading.Lit ? Blasts.Shapes.Matter : Blasts.Shapes.Light;
                Blasts.Place(surface.Mesh, material, world, tint);
            }
        }
    }

    /// <summary>A shot strikes.</summary>
    public void Hit(string name, string targetCategory, Vector3 place) =>
        (targetCategory == AI.TargetableCategory.Hero ? heroHitsPrefabs : troopHitsPrefabs).GetValueOrDefault(name)?.Play(Blasts, place);

    protected override void Destroyed() => loadedAssets.UnLoadAssets();
}
