namespace Kelvarn.Battle;

using Kelv.Systems;
using Kelvarn.AI.Gamehost.AIEventHandlers;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.Systems;
using Miravoll.Utility;
using Sonnvik;

/// <summary>Sets a battle up: the land, the defences and both armies, and then lets it begin.</summary>
public sealed class BattleController : SceneItem
{
    const int MapWidth = 50, MapLength = 50;
    const float IntroTime = 3;

    readonly AssetIdUtility loadedAssets = new();

    public BattleController() => preload = Object.Add(new Preload());

    public required BattleInstance BattleInstance { get; init; }

    public required UnitControllerBase UnitController { get; init; }

    public required BattleProgressHandler Progress { get; init; }

    /// <summary>The music of the current battle.</summary>
    public static string GetBattleBGM()
    {
        var battle = BattleSystem.Instance.CurrentBattleData;
        return battle?.BattleType switch
        {
            BattleType.PlayerBase => "PVPBattle",
            BattleType.PVEGenericBattle => GetBattleBGMByFaction(
                DefinitionSystem.Instance.GetPveGenericDefinition(battle.BattleTuningName)?.Faction ?? ""),
            BattleType.WarDepot => "WarDepotBattle",
            _ => "Battle",
        };
    }

    public static string GetBattleBGMByFaction(string faction) =>
        faction is "IronOrder" or "DuneRaiders" or "NewMilitia" or "ArdentLegion" ? $"{faction}Battle" : "Battle";

    protected override void Started()
    {
        BattleInstance.InitializeBattle(MapWidth, MapLength);
        loadedAssets.Add(BattleTerrainAsset.GetSceneObject(FindTerrain(), (_, template) =>
        {
            if (!IsAlive)
                return;
            if (template is not null)
                AddChildren(template.Make());
            UnitController.SpawnPlatoons();
            AudioSystem.Existing?.FadeInBGM(GetBattleBGM());
            CompletePreload();
            SonnRoutine.StartRoutine(Object, Begin());
        }));
    }

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    /// <summary>Fire opens when the player has seen who fights whom, and nobody holds the battle.</summary>
    IEnumerator<Wait> Begin()
    {
        while (StateSystem.Existing?.Loading == true)
            yield return Wait.Frame;
        Progress.Introduce();
        yield return Wait.For(IntroTime);
        while (!BattleSystem.Instance.IsSimulationEnabled())
            yield return Wait.Frame;
        BattleSystem.Instance.TriggerEvent("BattleStarted", "");
        BattleInstance.StartBattleSimulation();
    }

    static string FindTerrain()
    {
        var battle = BattleSystem.Instance.CurrentBattleData!;
        var name = battle.BattleType switch
        {
            BattleType.PVECampaign => DefinitionSystem.Instance.GetCampaignMissionDefinition(battle.BattleTuningName)?.SceneAsset,
            BattleType.PVEGenericBattle => DefinitionSystem.Instance.GetPveGenericDefinition(battle.BattleTuningName)?.SceneAsset,
            _ => LOD2MapCollision.GetTerrainFeatureZone(battle.BattleLocation.X, battle.BattleLocation.Y),
        };
        return string.IsNullOrEmpty(name) ? "grasslands" : name;
    }
}
