namespace Kelvarn.Battle;

using Kelv.Systems;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.Systems;
using Miravoll.Utility;

/// <summary>Sets a battle up: the land, the defences and both armies, and then lets it begin.</summary>
public sealed class BattleController : SceneItem
{
    const int MapWidth = 50, MapLength = 50;

    readonly AssetIdUtility loadedAssets = new();

    public BattleController() => preload = Object.Add(new Preload());

    public required BattleInstance BattleInstance { get; init; }

    public required UnitControllerBase UnitController { get; init; }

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
            if (BottomHudSystem.Instance.CurrentHud is BattleBottomHudController orders)
                orders.Follow(BattleInstance);
            (TopHudSystem.Instance.CurrentHud as BattleTopHudController)?.LoadProfileInfo(BattleSystem.Instance.CurrentBattleData!);
            UnitController.SpawnPlatoons();
            AudioSystem.Existing?.FadeInBGM(GetBattleBGM());
            CompletePreload();
            Tweens.After(this, 2, Begin);
        }));
    }

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    void Begin()
    {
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
