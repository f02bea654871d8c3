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
        var battle = BattleData.Create(
            site.Id, defence, GameCoord, BattleType.PVECampaign, time, mission.EndBattleScene, mission.CampaignMissionId);
        if (IsLesson(battle))
            BattleSystem.LoadTutorialArmy(battle);
        Show(
            battle,
            [.. tables.GetContents(mission.MissionReward), .. tables.GetContents(mission.BattleReward)]);
    }

    public override void OnAttackClicked()
    {
        if (Battle is { } battle && IsLesson(battle))
        {
            Complete();
            BattleSystem.LoadTutorialArmy(battle);
            BattleSystem.Instance.StartAttack(battle);
        }
        else if (ZoneMasteryWarningPopupController.Forbids(MapZoneGroupDefinition.PVE_CAMPAIGN) || HasUnresolvedBattle())
            Complete();
        else
            ChooseSquad();
    }

    /// <summary>Whom he has doesn't matter yet: he fights with an army that is lent to him.</summary>
    static bool IsLesson(BattleData battle) => TutorialSystem.Existing?.IsActive == true && battle.BattleTuningName == FirstMission;

    protected override void Destroyed()
    {
        GameContextSystem.Existing?.UIClosed(PopupKey);
        base.Destroyed();
    }
}
