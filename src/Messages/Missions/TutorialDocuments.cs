namespace Kelvarn.Missions;

using Kelvarn.Documents;

/// <summary>The lessons that the player has been through, by their ids.</summary>
[Document]
public sealed partial record HeardLessons([Key("tutorials")] IReadOnlyDictionary<string, HeardLesson>? All = null);

[Document]
public sealed partial record HeardLesson([Key("completed")] bool IsCompleted);
