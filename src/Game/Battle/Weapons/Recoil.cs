namespace Kelvarn.AI.Gamehost.Components;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Throws a barrel back when it fires, and its turret up. It comes after those who aim them.</summary>
public sealed class Recoil : Component, ILateUpdated
{
    Turret? turret;
    Vector3 rest;
    float time = float.MaxValue;

    /// <summary>In metres.</summary>
    public float RecoilDistance { get; set; } = 0.3f;

    public float RecoilBackupLengthInSeconds { get; set; } = 0.5f;

    /// <summary>The share of that time in which it goes back; it takes the rest to return.</summary>
    public float RecoilBackupTimePercentage { get; set; } = 0.25f;

    /// <summary>In degrees.</summary>
    public float RecoilPitch { get; set; } = 3;

    public float RecoilPitchLengthInSeconds { get; set; } = 0.5f;

    public float RecoilPitchTimePercentage { get; set; } = 0.25f;

    /// <summary>It only takes time while something moves.</summary>
    public Recoil() => Enabled = false;

    bool IsMoving => time <= MathF.Max(RecoilBackupLengthInSeconds, RecoilPitchLengthInSeconds);

    /// <summary>A shot during the recoil of another begins it anew, from the same place.</summary>
    public void StartRecoil()
    {
        if (!IsMoving)
            rest = Object.LocalPosition;
        time = 0;
        Enabled = true;
    }

    public void LateUpdate()
    {
        time += Stage.Current.Time.Delta;
        var back = Vector3.Transform(Vector3.UnitZ, Object.LocalRotation) * RecoilDistance;
        Object.LocalPosition = rest - back * Share(RecoilBackupLengthInSeconds, RecoilBackupTimePercentage);
        Enabled = IsMoving;
        turret ??= Object.FindAbove<Turret>();
        if (turret is null)
            return;
        var kick = float.DegreesToRadians(RecoilPitch) * Share(RecoilPitchLengthInSeconds, RecoilPitchTimePercentage);
        turret.Object.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitX, -kick);
    }

    /// <summary>How far it is from where it rests, 0 to 1.</summary>
    float Share(float length, float percentage)
    {
        var peak = length * percentage;
        return time < peak ? time / peak : MathF.Max(0, 1 - (time - peak) / (length - peak));
    }
}
