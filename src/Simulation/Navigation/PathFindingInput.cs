namespace Kelvarn.AI.Nav;

using System.Numerics;
using Kelvarn.AI.Platoons;

/// <summary>A request for a way across the battlefield. Each mover has its own and fills it anew for every search.</summary>
public abstract class PathFindingInput(PathFindingInput.PathingType type, BattleRole role, float heuristicMultiplier)
{
    public enum PathingType
    {
        Scout = 0,
        Troop = 1,
        Vehicle = 2,
        Tank = 3,
        Flying = 4,
    }

    public PathingType Type { get; } = type;

    public BattleRole Role { get; } = role;

    public Vector3 StartPosition
    {
        get;
        set => (field, Start) = (value, Tile.FromVector3(value));
    }

    public Vector3 TargetPosition
    {
        get;
        set => (field, Target) = (value, Tile.FromVector3(value));
    }

    public Tile Start { get; private set; }

    public Tile Target { get; private set; }

    /// <summary>Called when the search is over, with or without a way.</summary>
    public Action OnComplete { get; set; } = static () => { };

    /// <summary>The mover's width in cells. Infantry shuns passages that are no wider.</summary>
    public float Width { get; set; }

    /// <summary>Cells that cost infantry nothing, because it stands there itself.</summary>
    public IReadOnlySet<Tile>? IgnoredTiles { get; set; }

    /// <summary>Cells per second. With the next two it weighs the way round against shooting a way through.</summary>
    public float MaxSpeed { get; init; } = 2;

    public float DamagePerShot { get; init; } = 0.01f;

    public float SecondsBetweenShots { get; init; } = 10;

    /// <summary>Above what a cell really costs, so a search heads for its target and finishes early.</summary>
    public float HeuristicMultiplier { get; init; } = heuristicMultiplier;
}

/// <summary>Asks how a platoon could get near a target.</summary>
public sealed class PathFindingInputScout(BattleRole role) : PathFindingInput(PathingType.Scout, role, 1.5f)
{
    /// <summary>Any cell this close to the target will do.</summary>
    public float StopWithinDistanceFromTarget { get; set; }
}

public sealed class PathFindingInputTroop(BattleRole role) : PathFindingInput(PathingType.Troop, role, 1.5f);

/// <summary>A request of something that must be steered, for which turning costs time.</summary>
public abstract class PathFindingInputSteered(PathFindingInput.PathingType type, SteeredNavData navData, BattleRole role)
    : PathFindingInput(type, role, 1.1f)
{
    public int UnitWidth { get; } = navData.SquareSize;

    public float TurnCost { get; init; } = 1;

    /// <summary>Where it is heading now; one of <see cref="TileNeighbor"/>.</summary>
    public int InitialDirection { get; set; }
}

public sealed class PathFindingInputVehicle(VehicleNavData navData, BattleRole role)
    : PathFindingInputSteered(PathingType.Vehicle, navData, role);

public sealed class PathFindingInputTank(TankNavData navData, BattleRole role)
    : PathFindingInputSteered(PathingType.Tank, navData, role);

public sealed class PathFindingInputFlying(FlyingNavData navData, BattleRole role)
    : PathFindingInputSteered(PathingType.Flying, navData, role);
