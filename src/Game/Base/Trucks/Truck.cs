namespace Kelvarn.ResourceArea;

using System.Numerics;
using Kelvarn.Base;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>
/// One of the player's trucks in its bay: empty in front, full a little further back, and gone while it is on its way.
/// </summary>
public sealed class Truck : Component, IUpdated
{
    /// <summary>What is nearer counts as there.</summary>
    const float Near = 0.05f;

    const float SignHeight = 4.4f;

    Vector3 emptyPosition, fullPosition;
    Vector3? goal;
    MapSign? sign;

    /// <summary>Metres in a second.</summary>
    public float Speed { get; init; } = 0.5f;

    /// <summary>How far behind its empty place a full one stands.</summary>
    public float Distance { get; init; } = 1;

    public ResourceTruck ResourceTruck { get; private set; } = new("", "");

    /// <summary>The player wants to know about it.</summary>
    public Action? Clicked { get; init; }

    public void SetResourceTruck(ResourceTruck resourceTruck)
    {
        ResourceTruck = resourceTruck;
        HandleTruckState();
    }

    public void SetPositions(Vector3 localPos)
    {
        Object.LocalPosition = emptyPosition = localPos;
        fullPosition = localPos - new Vector3(0, 0, Distance);
    }

    public void Update()
    {
        if (goal is not { } target)
            return;
        var way = target - Object.LocalPosition;
        if (way.Length() <= Near)
        {
            Object.LocalPosition = target;
            goal = null;
            return;
        }
        Object.LocalPosition += Vector3.Normalize(way) * MathF.Min(Speed * Stage.Current.Time.Delta, way.Length());
    }

    /// <summary>One that came back stands full until it is emptied.</summary>
    void HandleTruckState()
    {
        var convoy = PlayerSystem.Instance.PlayerConvoys.Convoys.GetValueOrDefault(ResourceTruck.MobilizationId);
        var isFull = convoy?.IsExpired() == true;
        goal = isFull ? fullPosition : emptyPosition;
        Object.Active = convoy is null || isFull;
        if (!isFull)
        {
            sign?.Object.Destroy();
            sign = null;
        }
        else if (sign is null)
        {
            sign = new MapSign("truck", Tone.Amber)
            {
                Name = "FullTruck",
                Target = Object.Position + new Vector3(0, SignHeight, 0),
                Clicked = Clicked,
            };
            sign.Attach(this);
            Object.FindAbove<SignRoom>()?.Add(sign);
        }
    }
}
