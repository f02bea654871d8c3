/*
 * Adds up a player's bonuses from research and VIP level as they stand at the turn's time, not the
 * clock's. BonusTotals does the sums.
 */
namespace Kelvarn.Service.Players;

using Kelvarn.Alliance;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Scripts;

static class Bonuses
{
    /// <summary>What the player has earned at this moment, by the same sums that his client makes.</summary>
    public static IReadOnlyDictionary<string, float> GetBonuses(this Turn turn, bool withAlliance = true)
    {
        var (player, tables, now) = turn;
        var totals = new BonusTotals(tables);
        var studies = player.Get<Studies>();
        // A study without a state compares as null, not false, and so isn't underway.
        var underway = studies.Queue.Values
            .Where(study => study.State?.IsOver(now) == false)
            .Select(study => study.SkillKey)
            .ToHashSet();
        var reputation = player.Get<GuildReputation>().Reputation;
        foreach (var (tree, skills) in studies.Trees)
        {
            var share = tables.GetShareOfResearch(tree, reputation.Current + reputation.Permanent);
            // Only trees with a share depend on reputation; without the alliance they are left out
            // whole.
            if (share is not null && !withAlliance)
                continue;
            foreach (var skill in skills.Values)
                totals.AddResearch(skill.SkillKey, underway.Contains(skill.SkillKey), share);
        }
        // VIP points are an inventory count, and matter only before the expiration; points that
        // reach no level add level 0.
        if (now < player.Get<VIPStatus>().Expiration)
            totals.AddVIPLevel(tables.VIPLevels.GetVIPLevelByPoints(player.Inventory.Count("vip"))?.Level ?? 0);
        return totals.All;
    }
}
