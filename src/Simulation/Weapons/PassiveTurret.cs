/*
 * Swings the body of a turret from side to side, driven by Update alone. The turret is either
 * turning towards wantedForward, while the pause stands still, or waiting until the pause runs out
 * and LookElsewhere picks a direction on the other side. Its choices come from a generator seeded
 * by the caller.
 */
namespace Kelvarn.AI.Weapons;

using System.Numerics;
using Kelvarn.AI.AIMath;
using Miravoll.Utility;

/// <summary>A turret for show, outside of battles: it never has a target and only looks around.</summary>
public sealed class PassiveTurret : IReadOnlyTurret
{
    readonly TurretData data;
    readonly QVRandom random;
    readonly int longestPause;
    readonly Vector3 restingGun = Vector3.UnitZ;

    Vector3 wantedForward;
    float pause;
    bool looksLeftNext;
    bool isTurning;

    public PassiveTurret(Vector3 position, TurretData data, int seed)
    {
        (Position, this.data, random) = (position, data, new QVRandom(seed));
        // Drawn first, since it is the upper bound of the first pause and of all later ones.
        longestPause = random.Range(8, 16);
        // A draw below 0 ends the wait at the first Update.
        pause = random.Range(-1f, longestPause);
        looksLeftNext = random.Value > 0.5f;
        if (data.PitchLimit > 45)
            restingGun = Vector3Utility.CreateVectorWithPitch(data.DefaultTurretPitch);
        wantedForward = data.ReturnToForward ? Vector3Utility.CreateVectorWithYaw(data.DefaultTurretYaw) : LookElsewhere();
        LocalForward = wantedForward;
    }

    public Vector3 Position { get; }

    public Vector3 LocalForward { get; private set; }

    public Vector3 TurretBaseForward => Vector3.UnitZ;

    public Vector3 GunLocalForward => restingGun;

    public void Update(float dt)
    {
        if (isTurning)
        {
            LocalForward = Vector3Utility.RotateTowards(LocalForward, wantedForward, data.TurnSpeed * dt);
            // Only exact equality ends the turn, so RotateTowards has to land on wantedForward
            // itself.
            isTurning = LocalForward != wantedForward;
            return;
        }
        pause -= dt;
        if (pause >= 0)
            return;
        wantedForward = LookElsewhere();
        pause = random.Range(3f, longestPause);
        isTurning = true;
    }

    Vector3 LookElsewhere()
    {
        // A draw of 25 under a limit of 15 gives 15; around a default yaw of 90 the turret then
        // looks to 105 or 75.
        var yaw = Math.Min(random.Range(20, 30), data.YawLimit);
        looksLeftNext = !looksLeftNext;
        // The side has just changed.
        return Vector3Utility.CreateVectorWithYaw((looksLeftNext ? yaw : -yaw) + data.DefaultTurretYaw);
    }
}
