namespace Kelvarn.Heroes;

/// <summary>A hero of the player.</summary>
public sealed record PlayerHeroData(string InstanceId, string DefinitionKey, int Tier, HeroCollection Collection);

/// <summary>The parts that a hero wears.</summary>
/// <param name="Parts">For each of the six places whether it is taken.</param>
public sealed record HeroCollection(int Level, IReadOnlyList<bool> Parts);
