namespace Kelvarn.Service.Players;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Base;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Kelvarn.Service.Troops;

/// <summary>Buildings research, one thing at a time. What is over waits for the player to complete it.</summary>
sealed class ResearchWork : IScripts
{
    /// <summary>The answer is the key of the level that is researched now.</summary>
    public Answer<string> Start(Turn turn, StartResearch order)
    {
        var (player, tables, now) = turn;
        var (home, studies) = (player.Get<HomeBase>(), player.Get<Studies>());
        if (!home.Buildings.TryGetValue(order.BuildingId, out var building))
            return new Refused("unknown_building");
        if (tables.ResearchTrees.Find(order.TreeKey) is not { } tree
            || tree.BuildingType != building.Type
            || tree.Slots.GetValueOrDefault(order.Slot) is not { } slot)
            return new Refused("unknown_research");
        if (studies.Queue.ContainsKey(building.InstanceId))
            return new Refused("research_underway");
        if (!turn.IsOpen(building) || turn.IsRepairing(building) || turn.Muster().Queues.ContainsKey(building.InstanceId))
            return new Refused("building_busy");

        var next = tables.Research.Find($"{slot.researchGroup}_{FindReached(slot.slotId) + 1}");
        if (next is null
            || studies.Queue.Values.Any(study => study.SkillKey == next.Key)
            || !ResearchRules.IsOpen(tables, next, tree, slot, home.Levels(), needed => FindReached(needed) > 0))
            return new Refused("research_locked");
        var bonuses = turn.GetBonuses();
        if (!player.Inventory.TryTake(next.GetResearchCost(tables, bonuses)))
            return new Refused("not_enough_resources");

        var state = TimedState.Begin(
            building.InstanceId, "Researching", now, Math.Max(next.GetResearchTimeMilliseconds(tables, bonuses), 1));
        var skills = studies.Trees.GetValueOrDefault(tree.Key) ?? new Dictionary<string, StudiedSkill>();
        player.Set(new Studies(
            studies.Trees.With(tree.Key, skills.With(slot.slotId, new StudiedSkill(next.Key))),
            studies.Queue.With(building.InstanceId, new Study(tree.Key, next.Key, state))));
        player.Count(Deeds.ResearchesStarted);
        return next.Key;

        // The level that a slot has reached; 0 before the first. One that is being researched doesn't count yet.
        int FindReached(string slotId)
        {
            var key = studies.Trees.GetValueOrDefault(tree.Key)?.GetValueOrDefault(slotId)?.SkillKey ?? "";
            var isUnderway = studies.Queue.Values.Any(study => study.SkillKey == key && study.State?.IsOver(now) == false);
            return (tables.Research.Find(key)?.ResearchLevel ?? 0) - (isUnderway ? 1 : 0);
        }
    }

    public Answer<string> SpeedUp(Turn turn, SpeedUpResearch order)
    {
        var studies = turn.Player.Get<Studies>();
        if (studies.Queue.GetValueOrDefault(order.BuildingId) is not { State: { } state } study)
            return new Refused("not_researching");
        if (turn.SpeedUp(ref state, InventoryItemDefinition.Research, order.SpeedUps, order.Buy) is { } refused)
            return refused;
        turn.Player.Set(studies with { Queue = studies.Queue.With(order.BuildingId, study with { State = state }) });
        return "ok";
    }

    public Answer<string> Complete(Turn turn, CompleteResearch order)
    {
        var (player, tables, now) = turn;
        var studies = player.Get<Studies>();
        if (!studies.Queue.TryGetValue(order.BuildingId, out var study))
            return new Refused("not_researching");
        if (study.State?.IsOver(now) == false)
            return new Refused("research_underway");
        player.Set(studies with { Queue = studies.Queue.Without(order.BuildingId) });
        Help.End(player, "research", order.BuildingId);
        player.Count(Deeds.Researches);
        player.Grow(tables, "research", tables.Research.Find(study.SkillKey)?.PowerValue ?? 0, medals: 0);
        return "ok";
    }
}

sealed class HelpedResearch : IHelped
{
    public string Type => "research";

    public (TimedState, string)? Find(Player player, long actionId) =>
        player.Get<Studies>().Queue.GetValueOrDefault($"{actionId}") is { State: { } state } study
            ? (state, study.SkillKey)
            : null;

    public void Set(Player player, long actionId, TimedState state)
    {
        var studies = player.Get<Studies>();
        var study = studies.Queue[$"{actionId}"] with { State = state };
        player.Set(studies with { Queue = studies.Queue.With($"{actionId}", study) });
    }
}
