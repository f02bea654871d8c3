namespace Kelvarn.AI.Gamehost.Components;

using System.Numerics;
using System.Text.RegularExpressions;
using Kelvarn.AI.Weapons;
using Kelvarn.Engine;
using Miravoll.Utility.Gamehost;

/// <summary>A barrel that rises as the gun of its unit does.</summary>
public sealed class Gun : Component, IUpdated
{
    /// <summary>What it may be behind its unit, in seconds: battles go in steps, and pictures come between them.</summary>
    const float Lag = 0.06f;

    /// <summary>Shells are shown to fly flatter than they do, and so the barrel that they leave lies lower.</summary>
    const float Steepness = 0.1f;

    Quaternion aim = Quaternion.Identity;

    public IReadOnlyTurret? TurretTransform { get; set; }

    /// <summary>Those of a turret, by what their names contain.</summary>
    public static IReadOnlyList<Gun> GetGunInChildren(SceneObject top, string gunName) =>
        Find(top, gunName) is { Count: > 0 } found ? found : GetGunInChildren(top);

    public static IReadOnlyList<Gun> GetGunInChildren(SceneObject top) => Find(top, "Gun[0-9]");

    public void Update()
    {
        if (TurretTransform is not { GunLocalForward: var ahead })
            return;
        var rise = MathF.Atan2(ahead.Y, MathF.Sqrt(ahead.X * ahead.X + ahead.Z * ahead.Z));
        Follow(Object, ref aim, Quaternion.CreateFromAxisAngle(Vector3.UnitX, -rise * Steepness));
    }

    /// <summary>Turns a part on; one that has arrived is left alone.</summary>
    internal static void Follow(SceneObject part, ref Quaternion aim, Quaternion wanted)
    {
        if (MathF.Abs(Quaternion.Dot(aim, wanted)) < 0.999999f)
            aim = Quaternion.Slerp(aim, wanted, 1 - MathF.Exp(-Stage.Current.Time.Delta / Lag));
        if (part.LocalRotation != aim)
            part.LocalRotation = aim;
    }

    static IReadOnlyList<Gun> Find(SceneObject top, string name) =>
        ComponentUtility.GetOrAddComponentsInChildren<Gun>(top, each => Regex.IsMatch(each, name));
}
