namespace Kelvarn.Bench;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;

/// <summary>Studies in the armory without a pause, and in the halls what they may study while he is away.</summary>
sealed class Studying(Visitor me)
{
    public void Do(bool isLeaving = false)
    {
        var home = me.Home;
        foreach (var (building, study) in me.Seat.Get<Studies>().Queue.Where(study => study.Value.State?.FinalTime <= me.Seat.Milliseconds))
        {
            me.Do("research", new CompleteResearch(building));
            var done = me.Tables.Research.Find(study.SkillKey)!;
            me.Diary.NoteNew(IsGreat(done) ? study.SkillKey : done.ResearchGroup);
        }
        foreach (var building in home.Buildings.Values.Where(building => building.Level > 0 && !home.Upgrades.ContainsKey(building.InstanceId)))
        {
            if ((building.Type == "Armory" || isLeaving) && Choose(building) is var (tree, slot)
                && me.Do("research", new StartResearch(tree, slot, building.InstanceId)))
                me.Seat.Wait(5);
        }
    }

    /// <summary>Each of its levels changes what one can do.</summary>
    static bool IsGreat(ResearchDefinition research) =>
        research.ResearchGroup.EndsWith("_tier", StringComparison.Ordinal) || research.ResearchGroup.EndsWith("_slots", StringComparison.Ordinal);

    (string Tree, string Slot)? Choose(Building building)
    {
        var studies = me.Seat.Get<Studies>();
        if (studies.Queue.ContainsKey(building.InstanceId) || me.Seat.Get<HiredTroops>().Queues.ContainsKey(building.InstanceId))
            return null;
        var (levels, bonuses) = (me.Levels, me.Seat.Bonuses);
        var open = from tree in me.Tables.ResearchTrees.ByBuilding.Find(building.Type) ?? []
                   from slot in tree.Slots.Values
                   let next = me.Tables.Research.Find($"{slot.researchGroup}_{Reached(tree.Key, slot.slotId) + 1}")
                   where next is not null && ResearchRules.IsOpen(me.Tables, next, tree, slot, levels, needed => Reached(tree.Key, needed) > 0)
                   where next.GetResearchCost(me.Tables, bonuses).All(item => item.Count <= 0.6 * me.Seat.Count(item.ItemName))
                   where me.Spares(next.GetResearchCost(me.Tables, bonuses))
                   let time = next.GetResearchTimeMilliseconds(me.Tables, bonuses)
                   let isTier = next.ResearchGroup.EndsWith("_tier", StringComparison.Ordinal)
                   // A hall that studies for days trains nobody: only its tiers are worth that.
                   where building.Type == "Armory" || time < 1.1 * me.Absence || (isTier && time < 2 * 86_400_000L)
                   orderby isTier descending, time
                   select ((string, string)?)(tree.Key, slot.slotId);
        return open.FirstOrDefault();

        int Reached(string tree, string slot) =>
            me.Tables.Research.Find(studies.Trees.GetValueOrDefault(tree)?.GetValueOrDefault(slot)?.SkillKey ?? "")?.ResearchLevel ?? 0;
    }
}
