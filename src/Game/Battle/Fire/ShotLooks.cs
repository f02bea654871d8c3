/*
 * Fills the asset registry with the effects for strikes and for heroes' ends, each under a path
 * that holds the weapon's name. Small factories turn a size into a delegate that draws on the
 * Blasts and at the place it is handed later, so registering draws nothing. Register() pairs these
 * looks with weapons, and its private overload files each pair under three carriers.
 */
namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>How the shots of all weapons strike, and how heroes go down, by the names of their weapons.</summary>
static class ShotLooks
{
    public static void Register()
    {
        Register("Assault", Sparks(1), Sparks(1.2f));
        Register("GatlingCycle", Sparks(0.9f), Sparks(1.1f));
        Register("Cruiser", Sparks(1.5f), Sparks(1.8f));
        Register("Drone", Sparks(1.3f), Sparks(1.5f));
        Register("FlameWagon", Fire(0.8f), Fire(1));
        Register("Destroyer", Shell(0.85f), Armour(1));
        Register("APC", Shell(0.75f), Armour(0.9f));
        Register("RocketJeep", Shell(0.85f), Armour(1.2f));
        Register("MortarJeep", Explosion(0.9f), Explosion(0.9f));

        var assets = Assets.Current;
        assets.Register("FX/Tanks_Explosions/Assault/FX_Prefab_0", () => new BattleEffect(Explosion(1.6f)));
        assets.Register("FX/Tanks_Explosions/GatlingCycle/FX_Prefab_0", () => new BattleEffect(Explosion(1.6f)));
        assets.Register("FX/Tanks_Explosions/Cruiser/FX_Prefab_0", () => new BattleEffect(Explosion(1.6f)));
        assets.Register("FX/Tanks_Explosions/Destroyer/FX_Prefab_0", () => new BattleEffect(Explosion(1.8f)));
        // Their ammunition goes up with them.
        assets.Register("FX/Tanks_Explosions/MortarJeep/FX_Prefab_0", () => new BattleEffect(Explosion(1.8f) + Around(Explosion(0.7f))));
        // Adding delegates chains them: the large explosion in the middle runs first, then the
        // three shells around it.
        assets.Register("FX/Tanks_Explosions/RocketJeep/FX_Prefab_0", () => new BattleEffect(Explosion(1.7f) + Around(Shell(0.9f))));
        assets.Register("FX/Tanks_Explosions/FlameWagon/FX_Prefab_0", () => new BattleEffect(Explosion(1.6f) + Around(Fire(1.6f))));
    }

    /// <summary>Tanks, aircraft and all others each have their own weapons of a name, which strike alike.</summary>
    static void Register(string weapon, Action<Blasts, Vector3> onTroops, Action<Blasts, Vector3> onHeroes)
    {
        foreach (var carrier in (ReadOnlySpan<string>)["Tanks", "VTOL", "Artillery"])
        {
            // Shots reads FX_Prefab_0 for heroes and FX_Prefab_1 for all others, so the numbers
            // run against the order of the parameters.
            Assets.Current.Register($"FX/{carrier}_Hits/{weapon}/FX_Prefab_0", () => new BattleEffect(onHeroes));
            Assets.Current.Register($"FX/{carrier}_Hits/{weapon}/FX_Prefab_1", () => new BattleEffect(onTroops));
        }
    }

    static Action<Blasts, Vector3> Sparks(float size) => (blasts, at) => blasts.Spark(at, size);

    static Action<Blasts, Vector3> Fire(float size) => (blasts, at) => blasts.Burn(at, size);

    /// <summary>What doesn't burst in the air bursts on the ground.</summary>
    static Action<Blasts, Vector3> Shell(float size) => (blasts, at) => blasts.Burst(at with { Y = at.Y > 2 ? at.Y : 0 }, size);

    /// <summary>
    /// Unlike Shell it keeps the height of the strike. A size of 1.2 gives a burst of 0.66 and
    /// sparks of 2.4.
    /// </summary>
    static Action<Blasts, Vector3> Armour(float size) => (blasts, at) =>
    {
        blasts.Burst(at, size * 0.55f);
        blasts.Spark(at + Vector3.UnitY * 0.4f, size * 2);
    };

    static Action<Blasts, Vector3> Explosion(float size) => (blasts, at) => blasts.Explode(at with { Y = 0 }, size);

    static Action<Blasts, Vector3> Around(Action<Blasts, Vector3> show) => (blasts, at) =>
    {
        for (var i = 0; i < 3; i++)
        {
            // Three places a third of a circle apart, the first at 0.5 radians. Scaled by 2.2,
            // each lies 2.2 metres out and 0.66 up; Explosion drops that height to 0, Fire keeps
            // it.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3 + 0.5f);
            show(blasts, at + new Vector3(cos, 0.3f, sin) * 2.2f);
        }
    };
}
