namespace Kelvarn.Definitions;

/// <summary>Knows what a player does best next.</summary>
/// <param name="count">How far he has come with what an objective follows.</param>
/// <param name="isClaimed">Whether an objective's reward was taken.</param>
public sealed class Guide(Tables tables, PlayerStanding player, Func<string, int> count, Func<string, bool> isClaimed)
{
    /// <summary>What takes a tap, and then goes on by itself.</summary>
    static readonly string[] errands = [MissionDefinition.TrainUnitAction, MissionDefinition.ResearchFullscreen, MissionDefinition.FindFogTile];

    /// <summary>
    /// The next step of the way through the zones; when there is none, some other objective. What is done already comes first, so
    /// that he takes its reward. An army that can't fight is repaired or trained before, and a long wait for the builders is used for a
    /// battle or, without an army, for whatever else he can begin.
    /// </summary>
    public ObjectiveDefinition? FindNextStep()
    {
        var step = FindOnWay();
        if (step is null || IsReached(step))
            return step;
        string[] meanwhile = player switch
        {
            { CanFight: false, CanRepair: true } => [MissionDefinition.RepairHeroAction],
            { HasTroops: false } => [MissionDefinition.TrainUnitAction],
            { IsWaitLong: true } when GetReadiness(step) is Readiness.Soon or Readiness.Later => player.CanFight ? [MissionDefinition.FindPVEBase] : errands,
            _ => [],
        };
        return FindNext(tables.Objectives.Values.Where(goal =>
            meanwhile.Contains(goal.Action) && !IsReached(goal) && GetReadiness(goal) == Readiness.Now)) ?? step;
    }

    /// <summary>What is left over in one zone keeps nobody from the next.</summary>
    ObjectiveDefinition? FindOnWay() => FindNext(tables.Objectives.ZoneMastery) ?? FindNext(tables.Objectives.Regular);

    /// <summary>Of the objectives beside that way, one that is still to be done.</summary>
    public ObjectiveDefinition? FindNextGoal() =>
        FindNext(tables.Objectives.Regular.Where(objective => objective.IsRecommended && !IsReached(objective)));

    public bool IsOpen(ObjectiveDefinition objective) => !isClaimed(objective.Name) && objective.RequiredObjectives.All(isClaimed);

    public bool IsReached(ObjectiveDefinition objective) => objective.IsReachedBy(count(objective.TrackingKey));

    ObjectiveDefinition? FindNext(IEnumerable<ObjectiveDefinition> objectives) => objectives
        .Where(IsOpen)
        .Select(objective => (Objective: objective, Readiness: IsReached(objective) ? (Readiness?)null : GetReadiness(objective)))
        .Where(each => each.Readiness != Readiness.NotYet)
        .OrderBy(each => each.Readiness)
        .ThenBy(each => each.Objective.RecommendedOrder)
        .FirstOrDefault().Objective;

    Readiness GetReadiness(ObjectiveDefinition objective) => TaskRules.GetReadiness(tables, objective.Action, objective.Target, player);
}
