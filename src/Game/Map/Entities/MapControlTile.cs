namespace Kelvarn.ControlTiles;

using Kelvarn.Map;

/// <summary>A tile that an alliance claims, with the tanks and units that hold it.</summary>
public sealed class MapControlTile(ControlTileOnMap node) : MapEntity
{
    public sealed record ControlTileTanks(string BuildingId, string TankId, string TankInstanceId);

    public sealed record ControlTileUnits(string BuildingId, string PlatoonId, bool Enable);

    public override EntityType Type => EntityType.ControlTile;

    public string TuningId { get; } = node.TuningId;
    public long Owner { get; } = node.Owner;

    /// <summary>As he typed it: no markup.</summary>
    public string OwnerName { get; } = node.OwnerName;

    public long ConquerTimestamp { get; } = node.Conquered;
    public long AttackFinalTime { get; } = node.AttackEnd;
    public int OwnerCount { get; } = node.OwnerCount;
    public int ClaimCount { get; } = node.ClaimCount;

    public IReadOnlyList<ControlTileTanks> Tanks { get; } =
        [.. node.Tanks.Select(tank => new ControlTileTanks(tank.Key, tank.Value.TankId, tank.Value.InstanceId))];

    public IReadOnlyList<ControlTileUnits> Units { get; } =
        [.. node.Units.Select(unit => new ControlTileUnits(unit.Key, unit.Value.PlatoonId, unit.Value.IsEnabled))];
}
