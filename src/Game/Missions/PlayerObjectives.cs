namespace Kelvarn.Objectives;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Missions;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>An objective that the player has reached.</summary>
/// <param name="UnlockedDateTime">In milliseconds since 1970.</param>
/// <param name="Collected">Its reward was taken.</param>
/// <param name="RequirementsMet">Whatever has to come before it was taken too.</param>
public sealed record Objective(string TuningKey, long UnlockedDateTime, bool Collected, bool RequirementsMet);

/// <summary>The objectives of one zone, and how many of them the player has reached.</summary>
public sealed record ZoneMasteryCategoryObjective(string Name, ObjectiveCategoryDefinition Tuning)
{
    public long UnlockedDateTime { get; init; }

    /// <summary>The reward for all of them was taken.</summary>
    public bool Collected { get; init; }

    public int ObjectivesCount { get; init; }
    public int ObjectivesCompletedCount { get; init; }
    public int ObjectivesCollectableCount { get; init; }
    public int ObjectivesClaimedCount { get; init; }

    public bool Completed => ObjectivesCount >= 1 && ObjectivesClaimedCount >= ObjectivesCount;

    public bool IsReadyToCollect => Completed && !Collected;
}

/// <summary>The player's objectives: those of the zones, one zone after the other, and the others.</summary>
public sealed class PlayerObjectives
{
    /// <summary>How the categories of zones begin.</summary>
    public const string ZONE_MASTERY_PREFIX = "zone_group";

    const string PrefixTracking = "tracking_";

    readonly Dictionary<string, Objective> playerObjectives = [];
    readonly List<ObjectiveDefinition> claimableObjectives = [];
    readonly Dictionary<string, ZoneMasteryCategoryObjective> zones = [];
    long? owner;

    /// <summary>What the service advises beside the way through the zones; empty for nothing.</summary>
    public string RecommenderObjective { get; private set; } = "";

    /// <summary>The next step, which stands over the base and the map; empty for nothing.</summary>
    public string ZoneMasteryRecommendedObjective { get; private set; } = "";

    /// <summary>Reached, and not yet paid out.</summary>
    public int UncollectedObjectiveCount => UncollectedZoneMasteryObjectiveCount + UncollectedNonZoneMasteryObjectiveCount;

    public int UncollectedNonZoneMasteryObjectiveCount => claimableObjectives.Count;

    public int UncollectedZoneMasteryObjectiveCount =>
        zones.GetValueOrDefault(CurrentZoneMasteryObjective?.Name ?? "")?.ObjectivesCollectableCount ?? 0;

    /// <summary>The first zone whose reward wasn't taken, or the last one.</summary>
    public ZoneMasteryCategoryObjective? CurrentZoneMasteryObjective { get; private set; }

    static Tables Tables => DefinitionSystem.Instance.Tables;

    public void UpdateObjectives()
    {
        var player = Manager.LocalPlayer;
        if (player?.Key != owner)
            (owner, CurrentZoneMasteryObjective) = (player?.Key, null);
        var next = player.Read<Advice>().Next;
        (ZoneMasteryRecommendedObjective, RecommenderObjective) = (next?.ZoneMastery ?? "", next?.Regular ?? "");
        playerObjectives.Clear();
        claimableObjectives.Clear();
        zones.Clear();
        if (player.Read<ReachedObjectives>().All is not { } reached)
            return;
        foreach (var definition in Tables.Objectives.Values)
        {
            if (Find(definition, reached) is not { } objective)
                continue;
            playerObjectives.Add(objective.TuningKey, objective);
            if (!definition.IsZoneMastery && objective is { Collected: false, RequirementsMet: true })
                claimableObjectives.Add(definition);
        }
        CurrentZoneMasteryObjective = null;
        var categories = Tables.Objectives.ZoneMasteryCategories
            .Select(Tables.ObjectiveCategories.Find)
            .OfType<ObjectiveCategoryDefinition>()
            .OrderBy(category => category.Order);
        foreach (var category in categories)
        {
            var zone = Count(category, reached.GetValueOrDefault(category.Name));
            zones.Add(category.Name, zone);
            if (CurrentZoneMasteryObjective is null or { Collected: true })
                CurrentZoneMasteryObjective = zone;
        }
        if (!IsObjectiveReadyToCollect(ZoneMasteryRecommendedObjective) && FindBuiltStep() is { } built)
            ZoneMasteryRecommendedObjective = built.Name;
    }

    public IReadOnlyList<ObjectiveDefinition> GetClaimableObjectives() => claimableObjectives;

    public Objective? GetUnLockedObjective(string name) => playerObjectives.GetValueOrDefault(name);

    public bool IsObjectiveClaimed(string name) => GetUnLockedObjective(name)?.Collected == true;

    /// <summary>The next step; none once it was paid out.</summary>
    public ObjectiveDefinition? FindNextStep() =>
        Tables.Objectives.Find(ZoneMasteryRecommendedObjective) is { } next && !IsObjectiveClaimed(next.Name) ? next : null;

    /// <summary>Reached and not paid out, whether or not something else has to come first.</summary>
    public bool IsObjectiveReadyToCollect(string name) => GetUnLockedObjective(name)?.Collected == false;

    public bool AreRequirementsMetForObjective(string name) =>
        GetUnLockedObjective(name)?.RequirementsMet
        ?? Tables.Objectives.Find(name)?.RequiredObjectives.All(IsObjectiveClaimed) == true;

    public bool IsActiveMasterySetReadyToCollect() => CurrentZoneMasteryObjective?.IsReadyToCollect == true;

    public bool IsZoneMasterySetCollected(string name) => zones.GetValueOrDefault(name)?.Collected == true;

    public bool IsZoneMasterySetReadyToCollect(string name) => zones.GetValueOrDefault(name)?.IsReadyToCollect == true;

    public int GetNumberOfCompletedMissionsForCategory(ObjectiveCategoryDefinition? category) =>
        category is null ? 0 : zones.GetValueOrDefault(category.Name)?.ObjectivesCompletedCount ?? 0;

    public int GetNumberOfMissionsForCategory(ObjectiveCategoryDefinition? category) => Of(category)?.Count ?? 0;

    public bool AreAllObjectivedClaimed() => Tables.Objectives.Keys.All(IsObjectiveClaimed);

    public bool AreAllCategoryObjectivesReadyToCollect(ObjectiveCategoryDefinition? category) =>
        Of(category)?.All(objective => IsObjectiveReadyToCollect(objective.Name)) == true;

    public bool AreAllCategoryObjectivesClaimed(ObjectiveCategoryDefinition? category) =>
        Of(category)?.All(objective => IsObjectiveClaimed(objective.Name)) == true;

    /// <summary>A counter of the player's profile.</summary>
    public int GetObjectiveProgress(string key) =>
        Manager.LocalPlayer?.Profile is MsgPackMap profile ? profile.GetInt(PrefixTracking + key, 0) : 0;

    static IReadOnlyList<ObjectiveDefinition>? Of(ObjectiveCategoryDefinition? category) =>
        category is null ? null : Tables.Objectives.ByCategory.Find(category.Name);

    /// <summary>A step for which others have just done their part. The service gives its advice before that.</summary>
    ObjectiveDefinition? FindBuiltStep()
    {
        var buildings = PlayerSystem.Instance.PlayerHomebase.PlayerBuildings;
        return Tables.Objectives.Values
            .Where(step => GetUnLockedObjective(step.Name) is null && AreRequirementsMetForObjective(step.Name))
            .Where(step => buildings.Any(building => building.HasFinished(step)))
            .MinBy(step => step.RecommendedOrder);
    }

    /// <summary>Nothing for one that the player has yet to reach.</summary>
    Objective? Find(ObjectiveDefinition definition, IReadOnlyDictionary<string, ReachedObjective> reached)
    {
        var areRequirementsMet = definition.RequiredObjectives.All(name => reached.GetValueOrDefault(name)?.IsCollected == true);
        if (reached.GetValueOrDefault(definition.Name) is { } known)
            return new Objective(definition.Name, known.UnlockedDate, known.IsCollected, areRequirementsMet);
        return definition.IsReachedBy(GetObjectiveProgress(definition.TrackingKey))
            ? new Objective(definition.Name, Manager.ServerNowUtc, false, areRequirementsMet)
            : null;
    }

    ZoneMasteryCategoryObjective Count(ObjectiveCategoryDefinition category, ReachedObjective? reward)
    {
        var all = Of(category)!;
        var done = all.Select(definition => GetUnLockedObjective(definition.Name)).OfType<Objective>().ToList();
        return new ZoneMasteryCategoryObjective(category.Name, category)
        {
            UnlockedDateTime = reward?.UnlockedDate ?? 0,
            Collected = reward?.IsCollected == true,
            ObjectivesCount = all.Count,
            ObjectivesCompletedCount = done.Count,
            ObjectivesClaimedCount = done.Count(objective => objective.Collected),
            ObjectivesCollectableCount = done.Count(objective => objective is { Collected: false, RequirementsMet: true }),
        };
    }
}
