namespace Kelvarn.Missions;

using Kelvarn.Documents;

/// <summary>The objectives whose rewards the player took, and the zones that he finished, by their names.</summary>
[Document]
public sealed partial record ReachedObjectives([Key("objectives")] IReadOnlyDictionary<string, ReachedObjective>? All = null);

[Document]
public sealed partial record ReachedObjective(
    [Key("collected")] bool IsCollected,
    // In milliseconds since 1970.
    [Key("unlocked_date")] long UnlockedDate = 0);

/// <summary>What the service advises the player to do next.</summary>
[Document]
public sealed partial record Advice([Key("recommended_objective")] RecommendedObjectives? Next = null);

[Document]
public sealed partial record RecommendedObjectives(
    // For the page of all objectives.
    [Key("regular")] string Regular = "",
    // The next step of the way through the zones, which stands over the base and the map.
    [Key("zm")] string ZoneMastery = "");
