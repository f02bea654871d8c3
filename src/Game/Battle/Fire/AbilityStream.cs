/*
 * Sprays particles from a hero and keeps them turned to where his turret points. Started finds the
 * Troop above this object and aims at once, without waiting for the first LateUpdate; each
 * LateUpdate then aims anew.
 */
namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI.Weapons;
using Kelvarn.Engine;

/// <summary>What a hero sprays from his barrel. It follows his aim, also where his body doesn't.</summary>
sealed class AbilityStream : Component, ILateUpdated
{
    Troop? hero;

    public AbilityStream(Colour colour)
    {
        var spray = new Particles
        {
            Most = 120,
            Rate = 130,
            Spread = 9,
            Speed = (17, 22),
            Size = (0.5f, 0.9f),
            Life = (0.55f, 0.7f),
            Growth = 4,
            Colours = [Colour.White, colour, colour.Fade(0)],
        };
        // Particles rise; these fly ahead.
        spray.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 2);
        Children = [spray];
    }

    public void LateUpdate()
    {
        // Without a troop, or with a weapon that is no turret, the rotation stays as it was.
        // Atan2(X, Z) yields the yaw from z: (0, 0, 1) gives 0, (1, 0, 0) a quarter turn.
        if (hero?.PlatoonMember.Weapon is IReadOnlyTurret { LocalForward: var ahead })
            Object.Rotation = hero.Object.Rotation * Quaternion.CreateFromYawPitchRoll(MathF.Atan2(ahead.X, ahead.Z), 0, 0);
    }

    protected override void Started()
    {
        hero = Object.FindAbove<Troop>();
        LateUpdate();
    }
}
