namespace Kelvarn.AI.Weapons;

using System.Numerics;
using Kelvarn.AI.AIMath;

/// <summary>What a turret does without a target: it goes back to rest, or looks to one side and the other now and then.</summary>
public sealed partial class Turret
{
    // Seconds. Every turret has its own, so that they don't move all at once.
    readonly int longestPause;
    readonly int calmAfter;

    Vector3 restingGun = Vector3.UnitZ;
    Vector3 wantedForward = Vector3.UnitZ;
    Vector3 wantedGun = Vector3.UnitZ;

    // A new turret has not seen anybody for long.
    float sinceLastTarget = 10;
    float pause;
    bool looksLeftNext;

    void TakeRestPose()
    {
        if (data.PitchLimit > 45)
            restingGun = Vector3Utility.CreateVectorWithPitch(data.DefaultTurretPitch);
        TurretBaseForward = Vector3Utility.CreateVectorWithYaw(data.DefaultTurretYaw);
        if (data.ReturnToForward)
            (wantedForward, wantedGun) = (TurretBaseForward, restingGun);
        else
            LookElsewhere();
        (LocalForward, GunLocalForward) = (wantedForward, wantedGun);
    }

    void LookElsewhere()
    {
        var yaw = Math.Min(Battlefield.Random.Range(20, 30), data.YawLimit);
        wantedForward = Vector3Utility.CombineYaw(
            TurretBaseForward, Vector3Utility.CreateVectorWithYaw(looksLeftNext ? -yaw : yaw));
        wantedGun = restingGun;
        looksLeftNext = !looksLeftNext;
    }

    void Wait(float dt)
    {
        sinceLastTarget += dt;
        if (data.ReturnToForward)
        {
            (wantedForward, wantedGun) = (TurretBaseForward, restingGun);
            state = State.NoTargetRotating;
            return;
        }
        pause -= dt;
        if (pause >= 0 || sinceLastTarget <= calmAfter)
            return;
        LookElsewhere();
        pause = Battlefield.Random.Range(4f, longestPause);
        state = State.NoTargetRotating;
    }

    void TurnWithoutTarget(float dt)
    {
        sinceLastTarget += dt;
        var step = TurnSpeed * TurnSpeedModifier * dt;
        LocalForward = Vector3Utility.RotateTowards(LocalForward, wantedForward, step);
        GunLocalForward = Vector3Utility.RotateTowards(GunLocalForward, wantedGun, step);
        if (LocalForward == wantedForward)
            state = data.ReturnToForward ? State.NoTargetReturnedToForward : State.NoTargetIdle;
    }
}
