namespace Kelvarn.Content.Models;

using System.Numerics;

/// <summary>A gun that kicks back when it fires.</summary>
/// <param name="Rest">Where it lies otherwise.</param>
readonly record struct Recoil(string Gun, Vector3 Rest, float Way, float Seconds = 0.5f);

/// <summary>What every vehicle does, by the names that the game calls for. Parked, nothing of it moves.</summary>
static class Moves
{
    /// <param name="walk">Turns what it rolls on.</param>
    /// <param name="recoil">Seconds for which a shot shakes it. Its gun may point anywhere, so whoever aims it throws it back.</param>
    public static Sketch OnGround(Part body, float recoil = 0.4f, Movement? walk = null)
    {
        var fire = new Movement("Fire", recoil, loops: false, next: "Idle")
            .Turn(body.Name, (0, 0, 0, 0), (0.08f, -2.2f, 0, 0), (0.3f, 0.8f, 0, 0), (recoil, 0, 0, 0));
        return new Sketch(
            body,
            // The engine runs.
            Tremble("Idle"),
            Tremble("Aim"),
            walk ?? Tremble("Walk"),
            new Movement("Parked", 1).Turn(body.Name, (0, 0, 0, 0)),
            fire,
            Jolt(new Movement("Hit", 0.35f, loops: false, next: "Idle")),
            // It rears up for what only it can do, and comes down again.
            new Movement("SpecialIn", 0.35f, loops: false).Turn(body.Name, (0, 0, 0, 0), (0.2f, -7, 0, 0), (0.35f, -5, 0, 0)),
            new Movement("SpecialOut", 0.3f, loops: false, next: "Idle").Turn(
                body.Name, (0, -5, 0, 0), (0.2f, 1.5f, 0, 0), (0.3f, 0, 0, 0)),
            new Movement("Death", 0.9f, loops: false)
                .Turn(body.Name, (0, 0, 0, 0), (0.15f, -5, 0, 6), (0.5f, 3, 0, 8), (0.9f, 2, 0, 6))
                .Move(body.Name, (0, 0, 0, 0), (0.15f, 0, 0.35f, 0), (0.5f, 0, -0.08f, 0), (0.9f, 0, -0.05f, 0)));

        Movement Jolt(Movement hit) =>
            hit.Turn(body.Name, (0, 0, 0, 0), (0.06f, 1.5f, 0, 3.5f), (0.18f, -0.6f, 0, -1.2f), (0.35f, 0, 0, 0));

        Movement Tremble(string name) =>
            new Movement(name, 0.24f).Turn(body.Name, (0, 0, 0, 0), (0.12f, 0, 0, 0.25f), (0.24f, 0, 0, 0));
    }

    /// <param name="round">Seconds after which what it always does begins anew: its rotors have turned once.</param>
    /// <param name="turn">Adds that to a movement.</param>
    public static Sketch InTheAir(Part body, float round, Func<Movement, Movement> turn, Recoil? recoil = null)
    {
        var fire = turn(new Movement("Fire", round, loops: false, next: "Idle"));
        return new Sketch(
            body,
            turn(new Movement("Idle", round)),
            turn(new Movement("Aim", round)),
            recoil is { } gun ? fire.Kick(gun) : fire,
            turn(new Movement("Hit", round, loops: false, next: "Idle")),
            turn(new Movement("SpecialIn", round)),
            turn(new Movement("SpecialOut", round, loops: false, next: "Idle")),
            new Movement("Death", 1.1f, loops: false)
                .Turn(body.Name, (0, 0, 0, 0), (0.5f, 14, 130, 18), (1.1f, 24, 250, 26))
                .Move(body.Name, (0, 0, 0, 0), (0.5f, 0, -0.7f, 0), (1.1f, 0, -2.6f, 0)));
    }

    /// <summary>What is built in does nothing until it fires.</summary>
    public static Sketch Fixed(Part body, Recoil recoil) => new(
        body,
        new Movement("Idle", 1).Turn(body.Name, (0, 0, 0, 0)),
        new Movement("Aim", 1).Turn(body.Name, (0, 0, 0, 0)),
        new Movement("Fire", recoil.Seconds, loops: false, next: "Idle").Kick(recoil),
        new Movement("Hit", 0.3f, loops: false, next: "Idle").Turn(recoil.Gun, (0, 0, 0, 0), (0.08f, 3, 0, 2), (0.3f, 0, 0, 0)),
        new Movement("Death", 0.6f, loops: false).Turn(recoil.Gun, (0, 0, 0, 0), (0.6f, 16, 0, 0)));

    static Movement Kick(this Movement fire, Recoil gun)
    {
        var (x, y, z) = (gun.Rest.X, gun.Rest.Y, gun.Rest.Z);
        return fire.Move(gun.Gun, (0, x, y, z), (0.06f, x, y, z - gun.Way), (gun.Seconds, x, y, z));
    }
}
