namespace Kelvarn.Battle;

using System.Numerics;

/// <summary>An army by the slots of its arena.</summary>
/// <param name="Positions">Where each slot lies on the field.</param>
public sealed record LineUp(
    IReadOnlyDictionary<string, PlatoonData> Heroes,
    IReadOnlyDictionary<string, PlatoonData> Platoons,
    IReadOnlyDictionary<string, Vector3> Positions);
