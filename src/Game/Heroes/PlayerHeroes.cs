namespace Kelvarn.Heroes;

/// <summary>The heroes that the player has.</summary>
public sealed class PlayerHeroes
{
    public IReadOnlyList<PlayerHeroData> AllHeroes { get; } = [];

    public void UpdateHeroes() { }
}
