namespace Kelvarn.Service.Battles;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Map;
using Kelvarn.Service.Scripts;

/// <summary>Missions of campaigns: which of them a player may fight, and against whom.</summary>
sealed class MissionBattles(Rules rules) : IBattleKind
{
    public string Type => OpenBattle.Campaign;

    public string Defeat => "Defeat_PVECampaign_Attack";

    public Target? Find(string key) =>
        rules.Tables.CampaignMissions.Find(key) is { } mission && rules.Tables.Battles.Find(mission.Layout) is { } defence
            ? new Target(
                key, defence.Arena, defence.DefenseSlots, defence.DefenseBonuses, mission.Level, mission.BattleReward, mission.ActivityPoints)
            {
                Buildings = defence.DefenseBuildings,
            }
            : null;

    public Target? Find(Turn turn, OpenBattle battle) => Find(battle.Target);

    public Spoils End(Turn turn, Fight fight) => fight.EndAgainstHold(turn);

    /// <returns>Why a mission isn't the player's to fight now.</returns>
    public static Refused? FindObstacle(Turn turn, CampaignsMissionDefinition mission)
    {
        var (player, tables, _) = turn;
        if (!IsPaid(mission.Prerequisite))
            return new Refused("mission_locked");
        if (tables.Campaigns.Find(mission.CampaignId) is { } campaign
            && (!IsPaid(campaign.Prerequisite) || player.Get<Progress>().Level < campaign.PlayerMinLevel))
            return new Refused("campaign_locked");
        if (player.GetCount(mission.CampaignMissionId) >= Math.Max(mission.RequiredWinCount, 1))
            return new Refused("mission_done");
        return tables.Allows(player, MapZoneGroupDefinition.PVE_CAMPAIGN) ? null : new Refused("not_from_this_zone");

        bool IsPaid(string before) => before.Length == 0 || player.GetCount($"{before}_reward") > 0;
    }
}
