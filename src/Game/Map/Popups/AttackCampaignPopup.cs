namespace Kelvarn.Map;

using Kelv.Systems;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Lingrel;

/// <summary>A mission of a campaign that waits on the map.</summary>
public sealed class AttackCampaignPopup : TargetPopup
{
    const string PopupKey = "campaign_popup", FirstMission = "campaign_1_1";

    public override void StartPopup()
    {
        GameContextSystem.Existing?.UISelect(PopupKey);
        base.StartPopup();
        var (definitions, tables) = (DefinitionSystem.Instance, DefinitionSystem.Instance.Tables);
        if (MapSystem.Instance.GetPVECampaignEntity(GameCoord) is not { } site
            || PlayerSystem.Instance.PlayerCampaigns.GetActiveMission(site.MissionTuningKeys) is not { } key
            || definitions.GetCampaignMissionDefinition(key) is not { } mission
            || tables.Battles.Find(mission.Layout) is not { } defence)
        {
            Complete();
            return;
        }
        Panel.Title = Phrase.Key("TARGET_TITLE", Phrase.Key(mission.LocalizationKey).InCapitals, mission.Level);
        var time = BattleSystem.CalculateBattleTravelTime(GameCoord, new Dictionary<string, long>());
        Show(
            BattleData.Create(site.Id, defence, GameCoord, BattleType.PVECampaign, time, mission.EndBattleScene, mission.CampaignMissionId),
            [.. tables.GetContents(mission.MissionReward), .. tables.GetContents(mission.BattleReward)]);
    }

    public override void OnAttackClicked()
    {
        if (TutorialSystem.Existing?.IsActive == true && Battle is { BattleTuningName: FirstMission } battle)
        {
            // Whom he has doesn't matter yet.
            Complete();
            BattleSystem.LoadTutorialArmy(battle);
            BattleSystem.Instance.StartAttack(battle);
        }
        else if (ZoneMasteryWarningPopupController.Forbids(MapZoneGroupDefinition.PVE_CAMPAIGN) || HasUnresolvedBattle())
            Complete();
        else
            ChooseSquad();
    }

    protected override void Destroyed()
    {
        GameContextSystem.Existing?.UIClosed(PopupKey);
        base.Destroyed();
    }
}
