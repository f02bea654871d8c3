namespace Kelvarn.Service.Missions;

using Kelvarn.Missions;
using Kelvarn.Player;
using Kelvarn.Service.Rewards;
using Kelvarn.Service.Scripts;

/// <summary>Pays for missions and campaigns, each once.</summary>
sealed class CampaignRewards(Claims claims) : IScripts
{
    /// <summary>What counts that the reward of a mission or a campaign was taken.</summary>
    public static string Taken(string key) => $"{key}_reward";

    public Answer<string> Complete(Turn turn, CompleteMission order)
    {
        var (player, tables, _) = turn;
        if (tables.CampaignMissions.Find(order.Mission) is not { } mission || player.GetCount(order.Mission) < Math.Max(mission.RequiredWinCount, 1))
            return new Refused("nothing_to_claim");
        if (player.GetCount(Taken(order.Mission)) > 0)
            return new Refused("already_claimed");
        player.Count(Taken(order.Mission));
        claims.Give(turn, mission.MissionReward);
        return "ok";
    }

    /// <summary>Every mission stands in the same table, wherever it is fought.</summary>
    public Answer<string> Complete(Turn turn, CompleteOtherMission order) => Complete(turn, new CompleteMission(order.Mission));

    public Answer<Crate> Claim(Turn turn, ClaimCampaign order)
    {
        var (player, tables, _) = turn;
        if (tables.Campaigns.Find(order.Campaign) is not { } campaign
            || tables.CampaignMissions.Of(order.Campaign).Any(mission => player.GetCount(Taken(mission.CampaignMissionId)) == 0))
            return new Refused("nothing_to_claim");
        if (player.GetCount(Taken(order.Campaign)) > 0)
            return new Refused("already_claimed");
        player.Count(Taken(order.Campaign));
        return claims.Give(turn, campaign.RewardRecipe);
    }
}
