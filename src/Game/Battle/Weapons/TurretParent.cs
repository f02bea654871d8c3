namespace Kelvarn.AI.Gamehost.Components;

using Kelvarn.AI.Weapons;
using Kelvarn.Engine;
using Miravoll.Utility.Gamehost;

/// <summary>Hands the turret of a unit on to all parts of its model that turn with it.</summary>
public sealed class TurretParent : Component
{
    const string TurretName = "Turret", GunName = "Gun";

    public IReadOnlyTurret? TurretTransform { get; set; }

    /// <summary>The one of a model; models come without.</summary>
    public static TurretParent? GetTurretParentsInChildren(SceneObject top) =>
        ComponentUtility.GetOrAddComponentInImmediateChild<TurretParent>(top);

    /// <summary>Not every model has a turret, and not every turret a gun that rises.</summary>
    public void TryAttachTurrets()
    {
        foreach (var turret in Turret.GetTurretsInChildren(Object, TurretName))
        {
            turret.TurretTransform = TurretTransform;
            foreach (var gun in Gun.GetGunInChildren(turret.Object, GunName))
                gun.TurretTransform = TurretTransform;
        }
    }

    protected override void Started() => TryAttachTurrets();
}
