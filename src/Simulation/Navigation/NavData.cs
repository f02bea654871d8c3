namespace Kelvarn.AI.Nav;

using static FormattableString;

/// <summary>How a unit moves. Its class chooses the search for its ways and the traverser that follows them.</summary>
/// <param name="SquareSize">The unit's size in cells.</param>
/// <param name="MaxSpeed">Cells per second.</param>
/// <param name="TurnSpeedDegrees">Degrees per second.</param>
public abstract record NavData(int SquareSize, float MaxSpeed, float TurnSpeedDegrees);

/// <summary>Infantry: walks at one speed and turns on the spot.</summary>
public sealed record BipedNavData(int SquareSize, float MaxSpeed, float TurnSpeedDegrees)
    : NavData(SquareSize, MaxSpeed, TurnSpeedDegrees)
{
    public override string ToString() =>
        Invariant($"[BipedData] maxSpeed={MaxSpeed}, turnSpeedDegrees={TurnSpeedDegrees}");
}

/// <summary>What has to be steered: it gathers speed, brakes and turns at a limited rate.</summary>
/// <param name="Acceleration">Cells per second, gained each second.</param>
public abstract record SteeredNavData(int SquareSize, float MaxSpeed, float TurnSpeedDegrees, float Acceleration)
    : NavData(SquareSize, MaxSpeed, TurnSpeedDegrees);

public sealed record TankNavData(int SquareSize, float MaxSpeed, float TurnSpeedDegrees, float Acceleration)
    : SteeredNavData(SquareSize, MaxSpeed, TurnSpeedDegrees, Acceleration)
{
    public override string ToString() =>
        Invariant($"[TankData] MaxSpeed={MaxSpeed}, TurnSpeedDegrees={TurnSpeedDegrees}, Acceleration={Acceleration}");
}

public sealed record VehicleNavData(int SquareSize, float MaxSpeed, float TurnSpeedDegrees, float Acceleration)
    : SteeredNavData(SquareSize, MaxSpeed, TurnSpeedDegrees, Acceleration)
{
    public override string ToString() =>
        Invariant($"[VehicleNavData: MaxSpeed={MaxSpeed}, TurnSpeedDegrees={TurnSpeedDegrees} Acceleration={Acceleration}]");
}

public sealed record FlyingNavData(int SquareSize, float MaxSpeed, float TurnSpeedDegrees, float Acceleration)
    : SteeredNavData(SquareSize, MaxSpeed, TurnSpeedDegrees, Acceleration)
{
    public override string ToString() =>
        Invariant($"[FlyingData] MaxSpeed={MaxSpeed}, TurnSpeedDegrees={TurnSpeedDegrees}, Acceleration={Acceleration}");
}
