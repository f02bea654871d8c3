/*
 * Runs a battle for the tests and gathers its events. Commands are queued and take effect only in
 * an update, so a test queues something, calls Run, and then reads Events. Spawn does all of this
 * at once, while Use only queues and needs a Run after it. Events grows over the whole life of the
 * battle and is never emptied here.
 */
namespace Kelvarn.Tests;

using Kelvarn.AI;
using Kelvarn.AI.Abilities;
using Kelvarn.AI.API;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Targets;
using Kelvarn.Battle;
using Kelvarn.Definitions;

/// <summary>A battle on an open field of 50 by 50, and all that has happened in it.</summary>
sealed class TestBattle
{
    public const float Step = 0.02f;

    public TestBattle(
        bool play = true,
        IReadOnlyDictionary<string, AbilityKind>? abilities = null,
        Dictionary<string, IReadOnlyDictionary<string, float>>? classes = null)
    {
        Battle = new Battle(
            50, 50, new Queue<AICommand>(), new DamageRPSModifiers(classes ?? [], 1), Preferences, 0, abilities);
        // Even a battle that doesn't play carries out commands, which is enough for tests that
        // only place platoons.
        if (play)
            Battle.BattleSim.Play();
    }

    public Battle Battle { get; }

    public List<AIEvent> Events { get; } = [];

    /// <summary>
    /// Built anew at each access, so battles don't share an instance.
    /// </summary>
    public static DamageRPSModifiers NoClasses => new(new Dictionary<string, IReadOnlyDictionary<string, float>>(), 1);

    // Everybody goes for the wounded.
    public static Targeting Preferences => new(new Dictionary<string, TargetWeight>
    {
        ["weakest"] = new(0, 0, 0, 0, 0, 0, HealthWeight: 1, 0, 0),
    });

    public PlatoonEntity Spawn(PlatoonData platoon, BattleRole role, int x, int z)
    {
        var id = Battle.Battlefield.NextId();
        Battle.QueueCommand(new SpawnPlatoonEntityImmediately(id, AIGuid.Default, platoon, x, z, role, ""));
        Run(0);
        // The step of no length has just delivered the event, so the last one belongs to this
        // platoon.
        return (PlatoonEntity)Events.OfType<PlatoonSpawned>().Last().Platoon;
    }

    /// <summary>A hero uses an ability at the next step, fully charged.</summary>
    public void Use(PlatoonEntity hero, SpecialAbilityDefinition ability)
    {
        // The hero must have come through Spawn, or Single finds no event and throws.
        var (_, data, charge) = Events.OfType<PlatoonSpawned>().Single(spawned => spawned.Platoon == hero);
        charge!.Initialize(_ => { });
        charge.ApplyDelta(float.MaxValue);
        // A full charge isn't ready at once; updates of no length bring it there without moving
        // the battle on.
        while (!charge.Ready)
            charge.Update(0);
        Battle.QueueCommand(new TriggerSpecialAbility(hero, data, ability));
    }

    /// <summary>Runs for some seconds; for 0, one step of no length, which only carries out commands.</summary>
    public void Run(float seconds)
    {
        // Rounded, since a float quotient may fall just below the whole number and lose a step.
        // Anything under half a step counts as 0.
        var steps = (int)MathF.Round(seconds / Step);
        if (steps == 0)
            Battle.Update(0);
        for (var i = 0; i < steps; i++)
            Battle.Update(Step);
        Battle.ProcessEvents(Events.Add);
    }

    public void RunUntil(Func<bool> happened, float atMost = 60)
    {
        // The condition is tested before the first step too, and then after each single step, when
        // its events are already in.
        for (var time = 0f; !happened(); time += Step)
        {
            Assert.True(time < atMost, $"did not happen within {atMost} s");
            Run(Step);
        }
    }
}
