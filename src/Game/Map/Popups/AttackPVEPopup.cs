namespace Kelvarn.Map;

using Kelvarn.Battle;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>A camp of the computer that the player can attack.</summary>
public sealed class AttackPVEPopup : TargetPopup
{
    protected override void Started()
    {
        MapSystem.Instance.MapEventHandler.Subscribe(this, change =>
        {
            if (change.Coord == GameCoord)
                LoadData();
        });
        LoadData();
    }

    /// <summary>Somebody else may take it meanwhile.</summary>
    void LoadData()
    {
        var definitions = DefinitionSystem.Instance;
        if (MapSystem.Instance.GetPveGenericTileData(GameCoord) is not { } camp || camp.IsBaseDestroyed()
            || definitions.GetPveGenericDefinition(camp.TuningId) is not { } kind
            || definitions.GetBattleVariationDefinition(kind.Layout) is not { } layout)
        {
            Complete();
            return;
        }
        var battle = BattleData.Create(
            camp.Id, kind.Level, layout.Arena, GameCoord, BattleType.PVEGenericBattle, 0, BattleData.MapScene, camp.TuningId);
        battle.SetDefenderData(layout.DefenseBuildings, layout.GetDefenseSlots(camp.DefenseSlots), layout.DefenseBonuses);
        Show(kind.LocalizationKey, kind.Level, battle, kind.LootReward);
    }
}

/// <summary>A mission of a campaign that waits on the map.</summary>
public sealed class AttackCampaignPopup : TargetPopup
{
    protected override void Started()
    {
        var definitions = DefinitionSystem.Instance;
        if (MapSystem.Instance.GetPVECampaignEntity(GameCoord) is not { } site
            || PlayerSystem.Instance.PlayerCampaigns.GetActiveMission(site.MissionTuningKeys) is not { } key
            || definitions.GetCampaignMissionDefinition(key) is not { } mission
            || definitions.Tables.Battles.Find(mission.Layout) is not { } defence)
        {
            Complete();
            return;
        }
        Show(
            mission.LocalizationKey,
            mission.Level,
            BattleData.Create(site.Id, defence, GameCoord, BattleType.PVECampaign, 0, mission.EndBattleScene, mission.CampaignMissionId),
            mission.BattleReward);
    }
}
