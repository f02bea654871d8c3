namespace Kelvarn.Content.Models;

/// <summary>
/// What heroes come with: a machine that only they drive, or how they look on foot. Each has one thing by which one knows it
/// from afar.
/// </summary>
static partial class HeroRides
{
    public const string Prefix = "ride_";

    public static IReadOnlyDictionary<string, Func<Sketch>> All { get; } =
        NewMilitia.Concat(DuneRaiders).Concat(ArdentLegion).Concat(Others).ToDictionary(
            ride => $"{Prefix}{ride.Key.ToLowerInvariant()}", ride => ride.Value);
}
