namespace Kelvarn.Garage;

using Kelvarn.Engine;

/// <summary>Wants to know where the lift of a garage is.</summary>
public interface IElevatorListener
{
    void ElevatorIsUp();

    void ElevatorIsDown();
}

/// <summary>Tells everybody at a lift when that has gone up or down: its movements call it.</summary>
public sealed class ElevatorBroadcaster : Component
{
    /// <summary>Where those are who listen.</summary>
    public required SceneObject BroadcastReciever { get; init; }

    public void OnElevatorUp()
    {
        foreach (var listener in BroadcastReciever.FindAll<IElevatorListener>())
            listener.ElevatorIsUp();
    }

    public void OnElevatorDown()
    {
        foreach (var listener in BroadcastReciever.FindAll<IElevatorListener>())
            listener.ElevatorIsDown();
    }
}
