/*
 * Fights battles step by step without waiting for the clock and reports seconds of battle per
 * second of real time, or the memory of one step. Begin sets up a battle of two mirrored sides
 * from queued commands and starts it. Fight and SteadyStep then drive it with Update, while
 * WithAbilities leaves whole battles to a Field and drawn armies. Setting up a battle in Begin
 * stays outside the measured time.
 */
namespace Kelvarn.Bench;

using Kelvarn.AI;
using Kelvarn.AI.API;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Projectiles;
using Kelvarn.AI.Targets;
using Kelvarn.AI.Weapons;
using Kelvarn.Battle;
using Clock = System.Diagnostics.Stopwatch;

/// <summary>How much faster than it is watched a battle can be fought, on one core.</summary>
public sealed class Battles : ISubject
{
    /// <summary>
    /// Seconds of battle in one update: a fight of 60 seconds takes about 3,000 of them.
    /// </summary>
    const float Step = 0.02f;

    /// <summary>
    /// Fight stands in the inner function, so each sample begins a new battle from the same
    /// positions.
    /// </summary>
    public IEnumerable<Measurement> Measurements =>
    [
        new("battle-usual", "times real time", () => () => Fight(platoons: 24, buildings: 10, size: 50, seconds: 60)),
        new("battle-with-abilities", "times real time", WithAbilities),
        new("battle-600-units", "times real time", () => () => Fight(platoons: 600, buildings: 10, size: 200, seconds: 60)),
        Measurement.Allocation("battle-steady-step", SteadyStep),
    ];

    static double Fight(int platoons, int buildings, int size, float seconds)
    {
        var battle = Begin(platoons, buildings, size);
        var start = Clock.GetTimestamp();
        for (var time = 0f; time < seconds; time += Step)
        {
            battle.Update(Step);
            // The events go to a handler that ignores them, but handing them over is part of the
            // measured time.
            battle.ProcessEvents(_ => { });
        }
        // 60 seconds fought in half a second give 120, so more is better.
        return seconds / Clock.GetElapsedTime(start).TotalSeconds;
    }

    /// <summary>Whole battles between armies of the game, whose heroes do what they can.</summary>
    static Func<double> WithAbilities()
    {
        var field = new Field();
        // Goes on counting from sample to sample: the first fights seeds 1 to 10, the second 11 to
        // 20, and each run repeats that order.
        var seed = 0;
        return () =>
        {
            var fought = 0f;
            var start = Clock.GetTimestamp();
            for (var i = 0; i < 10; i++)
            {
                var random = new Random(++seed);
                var (attacker, defender) = (Draw(random), Draw(random));
                fought += field.Fight(field.Attacker(attacker), field.Defender(defender), seed).Seconds;
            }
            // Both sums cover all ten battles, so a long battle weighs more than a short one.
            // Drawing the armies is timed too.
            return fought / Clock.GetElapsedTime(start).TotalSeconds;
        };

        Army Draw(Random random) => Army.Draw(field.Tables, random, level: 10, tier: 1);
    }

    /// <summary>Everybody is on the march, and nobody has met an enemy yet.</summary>
    static Action SteadyStep()
    {
        var battle = Begin(platoons: 24, buildings: 10, size: 50);
        // About 100 steps go first, so that the work of the beginning isn't taken for that of a
        // steady step.
        for (var time = 0f; time < 2; time += Step)
            battle.Update(Step);
        // So short that they are still apart after millions of steps.
        return () => battle.Update(0.000001f);
    }

    static Battle Begin(int platoons, int buildings, int size)
    {
        // Platoon names this key as its TargetingType, so both must change together.
        var weights = new Dictionary<string, TargetWeight> { ["column"] = new(100, 10, 5, 5, 1, 1, 1, 0, 0) };
        var classes = new DamageRPSModifiers(new Dictionary<string, IReadOnlyDictionary<string, float>>(), 1);
        var battle = new Battle(size, size, new Queue<AICommand>(), classes, new Targeting(weights), 0);
        for (var i = 0; i < buildings; i++)
        {
            // Multiplied before it is divided, to spread the buildings evenly: size 50 puts ten of
            // them at 2, 7, 12 and so on to 47.
            battle.QueueCommand(new SpawnBuilding(battle.Battlefield.NextId(), 2 + i * size / buildings, size - 4, 3, 2)
            {
                Health = 5000,
                Role = BattleRole.Defender,
                TargetCategory = TargetableCategory.Building,
            });
        }
        for (var i = 0; i < platoons; i++)
        {
            // Even numbers attack and odd ones defend; place counts within a side, so platoons 6
            // and 7 both have place 3.
            var (role, place) = i % 2 == 0 ? (BattleRole.Attacker, i / 2) : (BattleRole.Defender, i / 2);
            // Three metres of column for each platoon, wrapped into rows. With size 200, place 66
            // gives 198, which is row 1, column 2.
            var (row, column) = Math.DivRem(place * 3, size - 4);
            // Later rows stand further from the middle, so the front rows stay 33 apart, beyond
            // the weapons' range of 8. For size 50 they stand at 7 and 40.
            var z = role == BattleRole.Attacker ? size / 2 - 18 - row * 3 : size / 2 + 15 + row * 3;
            // Opponents of the same place get the same kind and column. The layer is one bit for
            // each third of the width: column 33 of 50 gives 1, hence layer 2.
            var platoon = Platoon(i / 2, layer: 1 << (column * 3 / size));
            battle.QueueCommand(new SpawnPlatoonEntityImmediately(
                battle.Battlefield.NextId(), AIGuid.Default, platoon, 2 + column, z, role, ""));
        }
        battle.BattleSim.Play();
        return battle;
    }

    /// <summary>Infantry, tanks, vehicles and drones by turns, who last about a minute.</summary>
    static PlatoonData Platoon(int number, int layer) => new()
    {
        PlatoonId = "",
        Name = "Bench",
        Layer = layer,
        NavData = (number % 4) switch
        {
            0 => new BipedNavData(1, 2, 360),
            1 => new TankNavData(1, 2, 90, 2),
            2 => new VehicleNavData(1, 3, 120, 2),
            _ => new FlyingNavData(1, 4, 120, 4),
        },
        Ammo = new Ammo(10) { DamageSpread = 0.2f, SplashRadius = 1 },
        WeaponData = new TurretData
        {
            MinSecondsBetweenShot = 1.2f,
            MaxSecondsBetweenShot = 0.8f,
            InitialSpeed = 20,
            TurnSpeed = 180,
            YawLimit = 180,
            Range = 8,
            AttackType = TargetType.All,
            TargetingType = "column",
        },
        PlatoonMetaData = new BattleTroopMetaData { TargetCategory = TargetableCategory.FrontTroop },
        Stats = new TroopStats { TroopHitPoints = 400, MaxTroopHitPoints = 400, TroopHealthPercent = 1 },
    };
}
