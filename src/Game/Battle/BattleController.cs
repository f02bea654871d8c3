/*
 * Loads what a battle scene needs and then starts the fight. Started sets up the field in
 * BattleInstance and launches three loads: the terrain, the intro animation and the battle assets.
 * Their callbacks each raise a flag and, while the controller is alive, call CheckLoadProgress,
 * which lets just the last one through to spawn the platoons and run the intro. From there control
 * passes through PlayBattleIntroSequence and OnCompleteIntroSequence to StartBattle, which waits
 * until simulation is enabled. CurrentBattleData must be set before the scene starts.
 */
namespace Kelvarn.Battle;

using Kelv.Systems;
using Kelvarn.AI.Gamehost.AIEventHandlers;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Platoons;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.Systems;
using Miravoll.Utility;
using Sonnvik;

/// <summary>Sets a battle up: the land, the defences and both armies, and then lets it begin.</summary>
public sealed class BattleController : SceneItem
{
    public const int MapWidth = 50, MapLength = 50;

    readonly AssetIdUtility loadedAssets = new();
    /// <summary>
    /// A raised flag means that a load has ended, not that it brought anything: a missing terrain
    /// or intro is logged and still counts, so it doesn't hold up the battle.
    /// </summary>
    bool terrainLoaded, assetsLoaded, animationLoaded;

    public BattleController() => preload = Object.Add(new Preload());

    public required BattleInstance BattleInstance { get; init; }

    public required UnitControllerBase UnitController { get; init; }

    public required BattleProgressHandler Progress { get; init; }

    public required BattleAssetsPreloadController Assets { get; init; }

    public required Aftermath Aftermath { get; init; }

    /// <summary>The music of the current battle.</summary>
    public static string GetBattleBGM() => BattleSystem.Instance.CurrentBattleData?.Target?.Music ?? "Battle";

    /// <summary>Who can drive in.</summary>
    public List<IPlatoon> GetNonStaticPlatoons() =>
        [.. UnitController.SpawnedPlatoons.Values.Where(platoon => platoon is PlatoonEntity { Stationary: false })];

    /// <summary>Whether one can stand there.</summary>
    public static bool TileIsFree(int x, int z) => LaneSystem.Existing is not { } lanes
        || (lanes.IsTileInsideLanes(new(x, z)) && !lanes.IsTileInsideObstacles(new(x, z)));

    protected override void Started()
    {
        // The field must exist before any load is started, as the terrain's callback queues
        // obstacles on it through CreateMap.
        BattleInstance.InitializeBattle(MapWidth, MapLength);
        var (terrain, intro) = SetupMap();
        LoadWorld(terrain);
        LoadIntroAnimation(intro);
        Assets.PreloadBattleAssets(static (_, _, _) => { }, () =>
        {
            assetsLoaded = true;
            if (IsAlive)
                CheckLoadProgress();
        });
    }

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    /// <summary>The land on which the battle is fought, and how it opens.</summary>
    static (string Terrain, string Intro) SetupMap()
    {
        var battle = BattleSystem.Instance.CurrentBattleData!;
        // A target with a Land of its own names both the terrain and the intro. A player's base
        // leaves Land empty, so the zone at the battle's map location decides, with grasslands
        // where there is none, and the intro is Generic.
        if (battle.Target is { Land: { Length: > 0 } name })
            return (name, name);
        var land = LOD2MapCollision.GetTerrainFeatureZone(battle.BattleLocation.X, battle.BattleLocation.Y);
        return (string.IsNullOrEmpty(land) ? "grasslands" : land, "Generic");
    }

    /// <summary>
    /// Goes through 50 by 50 tiles, x and z each from 0 to 49, and queues a single command with an
    /// anchor for each tile that isn't free.
    /// </summary>
    void CreateMap(int width, int length) => BattleInstance.SpawnObstacles(
    [
        .. from x in Enumerable.Range(0, width)
           from z in Enumerable.Range(0, length)
           where !TileIsFree(x, z)
           select new Blockers.Anchor(x, z),
    ]);

    void LoadWorld(string featureZoneName) => loadedAssets.Add(BattleTerrainAsset.GetSceneObject(featureZoneName, (_, template) =>
    {
        // The terrain can arrive after the scene is gone; nothing may then be added, nor the
        // battle carried on.
        if (!IsAlive)
            return;
        if (template?.Make() is { } land)
        {
            AddChildren(land);
            if (land.Object.FindBelow<ModelView>() is { } view)
            {
                AddChildren(LaneSystem.Of(view), FieldAir.Of(view));
                Aftermath.Land = view;
                if (view.Group("wreck") is { } wreck)
                    Aftermath.Fire.Kindle(wreck.Position);
            }
            // The lanes have to be added before this, as TileIsFree asks LaneSystem.Existing.
            // Without lanes it calls every tile free, and no obstacles come out.
            CreateMap(MapWidth, MapLength);
        }
        else
        {
            Log.Warning($"Cannot load Battle prefab! Path: {BattleTerrainAsset.GetTerrainAssetPath(featureZoneName)}");
        }
        terrainLoaded = true;
        CheckLoadProgress();
    }));

    void LoadIntroAnimation(string animationName) =>
        loadedAssets.Add(BattleIntroAnimationAsset.GetSceneObject(animationName, (_, template) =>
        {
            if (!IsAlive)
                return;
            if (template?.Make() is BattleSceneSystem intro)
            {
                // Set before AddChildren, so that the intro has its units by the time it joins the
                // scene.
                intro.UnitController = UnitController;
                AddChildren(intro);
            }
            else
            {
                var path = BattleIntroAnimationAsset.GetAnimationAssetPath(animationName);
                Log.Warning($"Cannot load Battle animation prefab! Path: {path}");
            }
            animationLoaded = true;
            CheckLoadProgress();
        }));

    void CheckLoadProgress()
    {
        if (!terrainLoaded || !assetsLoaded || !animationLoaded)
            return;
        UnitController.SpawnPlatoons();
        AudioSystem.Existing?.FadeInBGM(GetBattleBGM());
        CompletePreload();
        SonnRoutine.StartRoutine(Object, PlayBattleIntroSequence());
    }

    IEnumerator<Wait> PlayBattleIntroSequence()
    {
        // The player shall see all of it.
        while (StateSystem.Existing?.Loading == true)
            yield return Wait.Frame;
        Progress.Introduce();
        yield return Wait.Frame;
        // With no intro in the scene, as when its animation failed to load, Speak follows at once
        // and the battle still begins.
        if (BattleSceneSystem.Existing is { } intro)
            intro.PlayIntro(GetNonStaticPlatoons(), Speak);
        else
            Speak();

        void Speak()
        {
            var battle = BattleSystem.Instance.CurrentBattleData!;
            if (battle.BattleType == BattleType.PVECampaign)
            {
                PlayerSystem.Instance.PlayerCampaigns.ShowCampaignMissionDialog(
                    battle.BattleTuningName, CampaignBookmarkType.BattleBegin, OnCompleteIntroSequence);
            }
            else
            {
                OnCompleteIntroSequence();
            }
        }
    }

    void OnCompleteIntroSequence()
    {
        // The mission dialog may call back when the scene is already gone; no routine is started
        // then.
        if (IsAlive)
            SonnRoutine.StartRoutine(Object, StartBattle());
    }

    /// <summary>Fire opens when nobody holds the battle.</summary>
    IEnumerator<Wait> StartBattle()
    {
        while (!BattleSystem.Instance.IsSimulationEnabled())
            yield return Wait.Frame;
        BattleSystem.Instance.TriggerEvent("BattleStarted", "");
        BattleInstance.StartBattleSimulation();
    }
}
