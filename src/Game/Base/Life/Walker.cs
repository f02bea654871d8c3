namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>The feet of somebody: they carry him straight to where he is sent. He keeps to the right, so that people pass each other.</summary>
sealed class Walker : Component, IUpdated
{
    /// <summary>Metres in a second at which feet don't slide when legs move as they were drawn.</summary>
    const float Stride = 1.9f;

    /// <summary>Radians in a second.</summary>
    const float Turning = 4.5f;

    /// <summary>Metres from his destination at which he stops.</summary>
    const float Near = 0.01f;

    /// <summary>Nobody walks exactly as fast as others.</summary>
    readonly float speed = 1.2f + 0.35f * Random.Shared.NextSingle();

    /// <summary>Metres beside the middle of his way: who stops where others stand finds room.</summary>
    readonly float aside = 0.2f + 0.35f * Random.Shared.NextSingle();

    Animator? legs;
    Vector3 place;
    Vector3 destination;
    float heading;
    bool isWalking;

    /// <summary>Metres that are left.</summary>
    public float RemainingDistance => Vector3.Distance(place, destination);

    public bool HasArrived => RemainingDistance < Near;

    /// <summary>Puts him somewhere without a step.</summary>
    public void StandAt(Vector3 where)
    {
        (place, destination) = (where, where);
        Stand();
    }

    public void Send(Vector3 where) => destination = where;

    public void Update()
    {
        Move(!HasArrived);
        if (!isWalking)
            return;
        var way = destination - place;
        var delta = Stage.Current.Time.Delta;
        var turn = MathF.IEEERemainder(MathF.Atan2(way.X, way.Z) - heading, MathF.Tau);
        heading += Math.Clamp(turn, -Turning * delta, Turning * delta);
        // Who has to turn round does so on the spot.
        place += way * Math.Min(1, Math.Max(0, MathF.Cos(turn)) * speed * delta / way.Length());
        Stand();
    }

    protected override void Created() => legs = Object.Find<Animator>();

    void Move(bool walks)
    {
        if (isWalking == walks)
            return;
        isWalking = walks;
        legs?.SetTrigger(walks ? "Walk" : "Idle");
        legs?.Speed = walks ? speed / Stride : 1;
    }

    void Stand()
    {
        var (sin, cos) = MathF.SinCos(heading);
        Object.LocalPosition = place + new Vector3(cos, 0, -sin) * aside;
        Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, heading);
    }
}
