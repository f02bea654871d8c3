namespace Kelvarn.AI.API;

using Kelvarn.AI.Abilities;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Targets;
using Miravoll.Logging;

/// <summary>
/// The only door to a battle. Its owner queues commands, steps it and then takes the events; <see cref="Battlefield"/> tells
/// how the rest hangs together.
/// </summary>
public sealed class Battle
{
    static readonly Logger log = LogManager.GetLogger<Battle>();

    readonly Queue<AICommand> commandQueue;

    /// <summary>Commands that are queued already run at once.</summary>
    /// <param name="abilityKinds">What heroes can do; all that the game knows unless given.</param>
    public Battle(
        int mapWidth,
        int mapLength,
        Queue<AICommand> commandQueue,
        DamageRPSModifiers damageMods,
        Targeting targeting,
        int randomSeed,
        IReadOnlyDictionary<string, AbilityKind>? abilityKinds = null)
    {
        this.commandQueue = commandQueue;
        Battlefield = new Battlefield(mapWidth, mapLength, randomSeed);
        BattleSim = new BattleSim(Battlefield, damageMods, targeting, abilityKinds ?? AbilityKind.All);
        FlushCommands();
    }

    public enum BattleState
    {
        FireAtWill,
        Ceasefire,
    }

    /// <summary>Gives new ids for what the owner puts on the field.</summary>
    public Battlefield Battlefield { get; }

    public BattleSim BattleSim { get; }

    /// <summary>The command runs at the start of the next step.</summary>
    public void QueueCommand(AICommand command)
    {
        log.Debug("Queued command, command-type={0}, command={1}", command.Type, command);
        commandQueue.Enqueue(command);
    }

    /// <summary>Tells the battle's watchers something that its owner knows and it doesn't.</summary>
    public void QueueEvent(AIEvent happened) => Battlefield.Events.Enqueue(happened);

    public void Update(float deltaTime)
    {
        FlushCommands();
        BattleSim.Update(deltaTime);
    }

    /// <summary>Delivers what has happened, oldest first, and whatever happens meanwhile.</summary>
    public void ProcessEvents(Action<AIEvent> callback)
    {
        while (Battlefield.Events.TryDequeue(out var happened))
            callback(happened);
    }

    void FlushCommands()
    {
        while (commandQueue.TryDequeue(out var command))
            ExecuteCommand(command);
    }

    void ExecuteCommand(AICommand command)
    {
        switch (command)
        {
            case SpawnBuilding spawn:
                BattleSim.AddBuilding(spawn);
                break;
            case SpawnObstacles spawn:
                BattleSim.AddObstacles(spawn);
                break;
            case RemoveBuilding remove:
                BattleSim.RemoveBuilding(remove);
                break;
            case SpawnPlatoonEntityImmediately spawn:
                BattleSim.CreatePlatoon(spawn);
                break;
            case SpawnMissilePlayer spawn:
                BattleSim.CreateMissile(spawn);
                break;
            case TriggerSpecialAbility trigger:
                BattleSim.TriggerSpecialAbitity(trigger);
                break;
            case ActivateSpecialAbility activate:
                BattleSim.ActivateSpecialAbility(activate.Owner);
                break;
            case AddSpecialEntity add:
                BattleSim.CreateSpecialEntity(add);
                break;
            case Retreat:
                BattleSim.Retreat();
                break;
            case FinishBattle finish:
                BattleSim.Finish(finish.AttackerWins);
                break;
            default:
                log.Warn("Deprecated command {0}", command.Type);
                break;
        }
        log.Debug("Executed command, command-type={0}, command={1}", command.Type, command);
    }
}
