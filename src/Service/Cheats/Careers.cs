/*
 * Moves a player's level, research, campaigns, daily logins and zones forward or back at one
 * stroke. Each method reads his state from the turn, works out the new one, mostly from the
 * tables, and writes it back to the player; nothing is kept here between calls. The two zone
 * methods share TakenBy and Zones, and take a zone for finished once its own key is among the
 * objectives taken.
 */
namespace Kelvarn.Service.Cheats;

using Kelvarn.Definitions;
using Kelvarn.Missions;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Missions;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;

/// <summary>Cheats with how far a player has come.</summary>
static class Careers
{
    /// <summary>
    /// The level isn't set here: he learns the experience he lacks. At the last level the table has
    /// no next key, and nothing happens.
    /// </summary>
    public static void LevelUp(Turn turn)
    {
        var (player, tables, _) = turn;
        var progress = player.Get<Progress>();
        // A level begins where the one before ends.
        if (tables.ExperienceLevels.ContainsKey($"{ExperienceLevelDefinition.Player}{progress.Level + 1}"))
        {
            // If 500 is needed and he has 420, he learns 80; whoever has more already learns 0
            // rather than a negative amount.
            var needed = tables.ExperienceLevels.GetExperienceLevelRequired(progress.Level, ExperienceLevelDefinition.Player);
            player.Learn(tables, Math.Max(needed - progress.Experience, 0));
        }
    }

    /// <summary>Each research reaches its highest level. What alliances research is theirs.</summary>
    public static void ResearchAll(Turn turn)
    {
        var (player, tables, _) = turn;
        var studies = player.Get<Studies>();
        // The studies set at the end have an empty queue, so the buildings are taken from the old
        // one.
        foreach (var building in studies.Queue.Keys)
            Help.End(player, "research", building);
        var (trees, power) = (studies.Trees, 0);
        foreach (var tree in tables.ResearchTrees.Values.Where(tree => tree.Key != tables.Guild.TuningGuild.GuildResearchTreeKey))
        {
            var skills = trees.GetValueOrDefault(tree.Key) ?? new Dictionary<string, StudiedSkill>();
            foreach (var slot in tree.Slots.Values)
            {
                // A slot whose group has no highest research stays as it is.
                if (tables.Research.Highest.Find(slot.researchGroup) is not { } highest)
                    continue;
                // A skill he never studied counts as level 0, so that its power is added from
                // level 1 on.
                var known = tables.Research.Find(skills.GetValueOrDefault(slot.slotId)?.SkillKey ?? "")?.ResearchLevel ?? 0;
                // One that is underway has brought nothing yet.
                if (studies.Queue.Values.Any(study => study.SkillKey == $"{slot.researchGroup}_{known}"))
                    known--;
                // Only levels he didn't have add power. With 5 the highest, a finished 3 brings
                // the power of 4 and 5; a 3 still underway was lowered to 2 and brings that of 3
                // as well.
                for (var level = known + 1; level <= highest.ResearchLevel; level++)
                    power += tables.Research.Find($"{slot.researchGroup}_{level}")?.PowerValue ?? 0;
                skills = skills.With(slot.slotId, new StudiedSkill(highest.Key));
            }
            trees = trees.With(tree.Key, skills);
        }
        player.Set(new Studies(trees, new Dictionary<string, Study>()));
        // One call for all trees together. Run again, ResearchAll finds each skill at its highest
        // and adds 0.
        player.Grow(tables, "research", power, medals: 0);
    }

    /// <summary>All missions are won and paid, so nothing is left to take.</summary>
    public static void CompleteCampaigns(Turn turn)
    {
        foreach (var campaign in turn.Tables.Campaigns.Keys)
        {
            foreach (var mission in turn.Tables.CampaignMissions.Of(campaign))
            {
                // A mission that asks for no wins is still won once.
                turn.Player.Reach(mission.CampaignMissionId, Math.Max(mission.RequiredWinCount, 1));
                // The reward's mark has its own key beside the wins, and the campaign has another
                // one below.
                turn.Player.Reach(CampaignRewards.Taken(mission.CampaignMissionId), 1);
            }
            turn.Player.Reach(CampaignRewards.Taken(campaign), 1);
        }
    }

    /// <summary>
    /// Does nothing for a player without a login state. The change gets the old state and returns
    /// the new one; the rest of his logins is kept.
    /// </summary>
    public static void ChangeLogins(Turn turn, Func<DailyLoginState, DailyLoginState> change)
    {
        if (turn.Player.Get<DailyLogins>() is { State: { } state } logins)
            turn.Player.Set(logins with { State = change(state) });
    }

    /// <summary>All that the first unfinished zone asks for is done; the rewards are still to be taken.</summary>
    public static void CompleteZone(Turn turn)
    {
        var taken = TakenBy(turn.Player);
        // A zone whose objectives were all taken but not its own reward is still the current one.
        // When every zone's reward is taken, nothing is left to do.
        if (Zones(turn.Tables).FirstOrDefault(zone => !taken.ContainsKey(zone)) is not { } current)
            return;
        // Counts on each zone having objectives in the tables.
        foreach (var objective in turn.Tables.Objectives.ByCategory.Find(current)!)
            turn.Player.Reach(objective.TrackingKey, objective.RequiredQuantity);
    }

    /// <summary>The rewards of the last zone in which he took any can be taken again.</summary>
    public static void ResetZone(Turn turn)
    {
        var taken = TakenBy(turn.Player);
        foreach (var zone in Zones(turn.Tables).Reverse())
        {
            // The zone's own reward is kept in the same dictionary as those of its objectives, so
            // its key must go with their names.
            var names = turn.Tables.Objectives.ByCategory.Find(zone)!.Select(objective => objective.Name).Append(zone).ToHashSet();
            if (!taken.Keys.Any(names.Contains))
                continue;
            // Rewards of other zones stay. As the search ends here, a second call resets the next
            // zone back in which he took something.
            turn.Player.Set(new ReachedObjectives(taken.Where(each => !names.Contains(each.Key)).ToDictionary()));
            return;
        }
    }

    /// <summary>
    /// A player who has taken nothing may have no dictionary, and gets an empty one.
    /// </summary>
    static IReadOnlyDictionary<string, ReachedObjective> TakenBy(Player player) =>
        player.Get<ReachedObjectives>().All ?? new Dictionary<string, ReachedObjective>();

    /// <summary>In the order in which players go through them.</summary>
    static IEnumerable<string> Zones(Tables tables) =>
        tables.Objectives.ZoneMasteryCategories.OrderBy(category => tables.ObjectiveCategories.Find(category)?.Order);
}
