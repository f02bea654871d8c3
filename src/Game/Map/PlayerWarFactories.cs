namespace Kelvarn.Player;

using System.Globalization;
using Kelvarn.MapTypes;
using Quorvel.App;

/// <summary>A war factory that the player holds on the world map.</summary>
/// <param name="ArrivalTimestamp">When his army came there, in milliseconds since 1970.</param>
/// <param name="Squad">Who holds it.</param>
public sealed record PlayerWarFactory(
    long ArrivalTimestamp, bool IsPrimary, Coord Location, string WarFactoryTuningId, WarFactorySquad Squad);

/// <summary>The war factories that the player holds.</summary>
public sealed class PlayerWarFactories
{
    public IReadOnlyDictionary<long, PlayerWarFactory> WarFactories { get; private set; } = new Dictionary<long, PlayerWarFactory>();

    public void UpdatePlayerWarFactories() => WarFactories = Manager.LocalPlayer.Read<WarFactories>().Factories.ToDictionary(
        factory => long.Parse(factory.Key, CultureInfo.InvariantCulture),
        factory =>
        {
            var (arrival, isPrimary, place, tuning, squad) = factory.Value;
            return new PlayerWarFactory(
                arrival, isPrimary, new Coord(place?.X ?? 0, place?.Y ?? 0), tuning, squad ?? new WarFactorySquad([], []));
        });
}
