/*
 * Fights entire battles and checks that the outcome is right and repeatable. Fight sets up wall,
 * fort and armies, lets a referee run them to a result and collects the events. Fingerprint turns
 * those events into a short hash, so two battles can be compared by one string. The tests then
 * compare it with stored values, in a process with fewer processor features, and across threads.
 */
namespace Kelvarn.Tests;

using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using System.Security.Cryptography;
using System.Text;
using Kelvarn.AI;
using Kelvarn.AI.API;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Projectiles;
using Kelvarn.AI.Weapons;
using Kelvarn.Battle;
using Kelvarn.Definitions;

/// <summary>Two armies of infantry, tanks, jeeps, drones and heroes fight for a fort behind a wall with a gap.</summary>
public class WholeBattleTests
{
    [Fact]
    public void The_stronger_army_wins_and_everybody_has_fought()
    {
        var (result, events) = Fight(seed: 0);

        Assert.Equal(BattleResult.AttackerWins, result);
        // Shots are matched to platoons by owner. Equal counts mean that each platoon, on the
        // losing side too, has fired at least once.
        var shooters = events.OfType<MissileSpawned>().Select(shot => shot.Missile.OwnerId).Distinct();
        Assert.Equal(events.OfType<PlatoonSpawned>().Count(), shooters.Count());
    }

    /// <summary>A changed fingerprint is a changed battle: say in the commit why it is fought differently now.</summary>
    [Theory]
    [InlineData(0, "d75e34f5ec539968")]
    [InlineData(1, "8dbf02cef387b6fb")]
    [InlineData(2, "bd0cf4e0c1dde7f4")]
    public void A_battle_takes_the_same_course_every_time(int seed, string fingerprint) =>
        Assert.Equal(fingerprint, Fingerprint(seed));

    [Fact]
    public async Task A_battle_takes_the_same_course_on_a_processor_that_can_do_less()
    {
        var tests = Path.Combine(AppContext.BaseDirectory, typeof(WholeBattleTests).Assembly.GetName().Name!);
        // Only the fingerprint test is run in the child; without the filter this test would start
        // itself again and again. The runtime reads the variable when it starts, so it can't be
        // switched off within this process.
        var start = new ProcessStartInfo(tests, ["--filter-method", $"*{nameof(A_battle_takes_the_same_course_every_time)}"])
        {
            RedirectStandardOutput = true,
            Environment = { ["DOTNET_EnableHWIntrinsic"] = "0" },
        };
        using var process = Process.Start(start)!;
        // Read before waiting: a child that fills the pipe would block, and never exit, if nobody
        // emptied it.
        var output = await process.StandardOutput.ReadToEndAsync(TestContext.Current.CancellationToken);
        await process.WaitForExitAsync(TestContext.Current.CancellationToken);

        Assert.True(process.ExitCode == 0, output);
    }

    [Fact]
    public void Ten_battles_side_by_side_do_not_touch_each_other()
    {
        var alone = Fingerprint(seed: 0);
        var together = new string[10];

        // Threads of their own let all ten run at once, without waiting for a pool to grow. Each
        // writes only its own place in the array, and the joins come before anything is read.
        var threads = Enumerable.Range(0, together.Length)
            .Select(i => new Thread(() => together[i] = Fingerprint(seed: 0)))
            .ToList();
        threads.ForEach(thread => thread.Start());
        threads.ForEach(thread => thread.Join());

        Assert.All(together, course => Assert.Equal(alone, course));
    }

    static string Fingerprint(int seed)
    {
        // Events are turned into text with the current culture, which could write 0.5 as 0,5 and
        // change the hash. The culture belongs to the thread, so it is set here, on whichever
        // thread is fighting.
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        var course = string.Join('\n', Fight(seed).Events);
        // Sixteen hex digits are the first 8 bytes of the hash.
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(course)))[..16];
    }

    static (BattleResult Result, List<AIEvent> Events) Fight(int seed)
    {
        var events = new List<AIEvent>();
        var battle = new Battle(50, 50, new Queue<AICommand>(), TestBattle.NoClasses, TestBattle.Preferences, seed);
        // The wall runs along z = 25 and leaves out x from 20 to 24, a gap of five.
        battle.QueueCommand(new SpawnObstacles(
            [.. Enumerable.Range(0, 50).Where(x => x is < 20 or > 24).Select(x => new Blockers.Anchor(x, 25))]));
        var fort = new SpawnBuilding(battle.Battlefield.NextId(), 22, 44, 4, 3)
        {
            Health = 300,
            Role = BattleRole.Defender,
            TargetCategory = TargetableCategory.Fortification,
        };

        // The watcher has to be set before the armies are placed, or the events of their arrival
        // could be missed.
        var referee = new Referee(battle, new ArmyRules(new Tables()), seconds: 180) { Watcher = events.Add };
        // Attackers come first: ten platoons of 120 against eight of 80, which is why they are
        // expected to win.
        referee.Place(LineUp(z: 5, platoons: 10, health: 120), LineUp(z: 40, platoons: 8, health: 80), [fort]);
        referee.Begin();
        // Steps of the same fixed length, never measured time, keep the course repeatable.
        while (referee.Result is null)
            referee.Step(TestBattle.Step);
        return (referee.Result.Value, events);
    }

    /// <summary>
    /// Slot 0 holds the hero, with three times the health; the others take the kinds in turn, so
    /// slot 1 is a tank and slot 4 infantry. They stand 4 apart from x = 5, so ten reach x = 41,
    /// and more than twelve would leave the field of 50.
    /// </summary>
    static LineUp LineUp(int z, int platoons, float health)
    {
        string[] kinds = ["infantry", "tank", "jeep", "drone"];
        var slots = Enumerable.Range(0, platoons).ToDictionary(i => $"slot_{i}", i => i);
        return new LineUp(
            new Dictionary<string, PlatoonData> { ["slot_0"] = LeftToChance(Units.Hero(health * 3)) },
            slots.Skip(1).ToDictionary(
                slot => slot.Key,
                slot => LeftToChance(Units.Of(kinds[slot.Value % kinds.Length], health))),
            slots.ToDictionary(slot => slot.Key, slot => new Vector3(5 + 4 * slot.Value, 0, z)));
    }

    /// <summary>Its shots miss or hit hard now and then, burst, and come when they come.</summary>
    static PlatoonData LeftToChance(PlatoonData platoon) => new()
    {
        PlatoonId = platoon.PlatoonId,
        Name = platoon.Name,
        NavData = platoon.NavData,
        PlatoonMetaData = platoon.PlatoonMetaData,
        Stats = platoon.Stats,
        Ammo = new Ammo(10) { DamageSpread = 0.2f, SplashRadius = 1 },
        WeaponData = platoon.WeaponData switch
        {
            TurretData turret => turret with
            {
                MaxSecondsBetweenShot = 1.5f,
                PitchLimit = 30,
                ProbabilityOfMiss = 0.1f,
                CriticalChance = 0.1f,
                CriticalDamage = 20,
            },
            HandheldWeaponData handheld => handheld with
            {
                ProbabilityOfMiss = 0.1f,
                CriticalChance = 0.1f,
                CriticalDamage = 20,
            },
            var other => other,
        },
    };
}
