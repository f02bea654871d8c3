/*
 * Turns parts of a model about their upright axis. The static methods find parts by name and give
 * them this component; once TurretTransform is set, Update eases each part towards that direction
 * through Gun.Follow.
 */
namespace Kelvarn.AI.Gamehost.Components;

using System.Numerics;
using System.Text.RegularExpressions;
using Kelvarn.AI.Weapons;
using Kelvarn.Engine;
using Miravoll.Utility.Gamehost;

/// <summary>A part that turns as the turret of its unit does.</summary>
public sealed class Turret : Component, IUpdated
{
    /// <summary>
    /// Kept apart from the part's own rotation, to which Recoil adds its kick. Follow writes this
    /// value back, so kicks don't add up from frame to frame.
    /// </summary>
    Quaternion aim = Quaternion.Identity;

    public IReadOnlyTurret? TurretTransform { get; set; }

    /// <summary>Those of a model, by what their names contain.</summary>
    public static IReadOnlyList<Turret> GetTurretsInChildren(SceneObject top, string turretName) =>
        Find(top, turretName) is { Count: > 0 } found ? found : GetTurretsInChildren(top);

    /// <summary>
    /// Numbered parts win: beside "Turret1", a "TurretBase" is left out.
    /// </summary>
    public static IReadOnlyList<Turret> GetTurretsInChildren(SceneObject top) =>
        Find(top, "Turret[0-9]") is { Count: > 0 } found ? found : Find(top, "Turret");

    public void Update()
    {
        // Height plays no part: ahead (0, 0, 1) gives no turn, (1, 0, 0) a quarter turn.
        if (TurretTransform is { LocalForward: var ahead })
            Gun.Follow(Object, ref aim, Quaternion.CreateFromYawPitchRoll(MathF.Atan2(ahead.X, ahead.Z), 0, 0));
    }

    static IReadOnlyList<Turret> Find(SceneObject top, string name) =>
        ComponentUtility.GetOrAddComponentsInChildren<Turret>(top, each => Regex.IsMatch(each, name));
}
