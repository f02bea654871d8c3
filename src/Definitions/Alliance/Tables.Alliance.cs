namespace Kelvarn.Definitions;

public sealed partial class Tables
{
    /// <summary>Loaded by itself, as it has a package of its own.</summary>
    public GuildDefinitions Guild { get; } = new();

    public GuildReputationTable GuildReputations { get; } = new();
}
