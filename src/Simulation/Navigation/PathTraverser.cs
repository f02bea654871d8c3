namespace Kelvarn.AI.Nav;

using System.Numerics;
using Kelvarn.AI.Events;

/// <summary>What all movers have in common: a place, a facing and a route.</summary>
public abstract class PathTraverser : IPathTraverser
{
    readonly NavData navData;

    /// <param name="costMap">The ground the mover takes up; none for what flies.</param>
    private protected PathTraverser(NavData navData, Vector3 position, Vector3 direction, AIGuid ownerId, CostMap? costMap)
    {
        this.navData = navData;
        (OwnerId, CostMap) = (ownerId, costMap);
        (Position, Direction) = (position, direction);
    }

    public abstract float MaxError { get; }

    protected AIGuid OwnerId { get; }

    protected CostMap? CostMap { get; }

    private protected Route Route { get; } = new();

    protected Vector3 Position { get; set; }

    protected Vector3 Direction { get; set; }

    protected bool Done { get; set; } = true;

    protected float SpeedModifier { get; private set; } = 1;

    protected float MaxSpeed => navData.MaxSpeed;

    /// <summary>Cells per second that the mover makes now.</summary>
    protected abstract float Speed { get; }

    /// <summary>Degrees per second.</summary>
    protected float TurnSpeed => navData.TurnSpeedDegrees * SpeedModifier;

    public abstract void Update(float dt);

    public abstract void Init(List<Vector3> path, Action? onBlocked);

    public virtual void RotateTowards(float deltaTime, Vector3 position) => Turn(deltaTime, position);

    public void CompletePath()
    {
        Route.Clear();
        Done = true;
    }

    public virtual void UpdateSpeedModifier(float speedModifier) => SpeedModifier = speedModifier;

    /// <summary>Whether the next bit of the way has been blocked since it was found.</summary>
    public abstract bool IsWayBlocked();

    public TraverseState Get() => new(Position, Direction, Speed, Done, Blocked: false);

    protected void Turn(float dt, Vector3 towards) =>
        Direction = Helper.RotateTowardsTarget(Position, Direction, towards, TurnSpeed * dt);

    protected void Move(float dt)
    {
        Position += Direction * Speed * dt;
        var (x, z) = Tile.FromVector3(Position);
        CostMap?.UpdateUnitPosition(OwnerId.Value, new Blockers.Anchor(x, z));
    }
}
