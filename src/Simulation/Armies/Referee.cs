namespace Kelvarn.Battle;

using Kelvarn.AI.API;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;

/// <summary>
/// Places two armies, carries out what the player orders, answers what abilities ask for, and says who has won: the side that is
/// left when the other has nothing standing, or the defender when the time is over. Whoever shows a battle only shows it.
/// </summary>
/// <param name="rules">Where abilities and called troops are looked up.</param>
/// <param name="seconds">How long the attacker has.</param>
public sealed partial class Referee(Battle battle, ArmyRules rules, float seconds)
{
    readonly Dictionary<AIGuid, BattleRole> standing = [];
    readonly Dictionary<AIGuid, PlatoonSpawned> platoons = [];

    bool hasBegun;

    // Made anew in each step, it would be all that a quiet step leaves in memory.
    Action<AIEvent>? follow;

    /// <summary>Hears everything that happens, after the referee.</summary>
    public Action<AIEvent>? Watcher { get; init; }

    /// <summary>How long the attacker has, in seconds.</summary>
    public float TimeLimit => seconds;

    /// <summary>Seconds fought.</summary>
    public float Time { get; private set; }

    /// <summary>Nothing while the battle is open.</summary>
    public BattleResult? Result { get; private set; }

    /// <summary>Puts everybody in place. They stand still until the battle begins.</summary>
    public void Place(LineUp attacker, LineUp defender, IEnumerable<SpawnBuilding> buildings)
    {
        foreach (var building in buildings)
            battle.QueueCommand(building);
        // The order decides who moves first and who is found first.
        Spawn(attacker, attacker.Heroes, BattleRole.Attacker);
        Spawn(defender, defender.Heroes, BattleRole.Defender);
        Spawn(defender, defender.Platoons, BattleRole.Defender);
        Spawn(attacker, attacker.Platoons, BattleRole.Attacker);
        battle.Update(0);
        battle.ProcessEvents(follow ??= Follow);
    }

    /// <summary>Opens fire.</summary>
    public void Begin()
    {
        hasBegun = true;
        PlayerId = battle.Battlefield.NextId();
        battle.BattleSim.Play();
        Judge();
    }

    /// <summary>Fights on. What happens in a step is answered before the next, so haste changes nothing.</summary>
    /// <param name="speed">How many steps are seen as one.</param>
    public void Step(float deltaTime, int speed = 1)
    {
        if (!hasBegun)
            return;
        battle.BattleSim.RememberPlaces();
        for (var i = 0; i < speed; i++)
            FightOn(deltaTime);
    }

    void FightOn(float deltaTime)
    {
        CarryOutOrders();
        stepsFought++;
        if (battle.BattleSim.State == Battle.BattleState.FireAtWill)
            Time += deltaTime;
        battle.Update(deltaTime);
        battle.ProcessEvents(follow ??= Follow);
        if (Time >= seconds)
            Decide(attackerWins: false);
    }

    void Spawn(LineUp army, IReadOnlyDictionary<string, PlatoonData> platoons, BattleRole role)
    {
        foreach (var (slot, platoon) in platoons)
        {
            var position = army.Positions[slot];
            battle.QueueCommand(new SpawnPlatoonEntityImmediately(
                battle.Battlefield.NextId(), AIGuid.Default, platoon, (int)position.X, (int)position.Z, role, slot));
        }
    }

    void Follow(AIEvent happened)
    {
        switch (happened)
        {
            case PlatoonSpawned spawned:
                standing.Add(spawned.Platoon.PlatoonId, spawned.Platoon.Role);
                platoons.Add(spawned.Platoon.PlatoonId, spawned);
                spawned.AbilityTimer?.Initialize(_ => UseWhenReady(spawned));
                break;
            case BuildingSpawned spawned:
                standing.Add(spawned.Id, spawned.Role);
                break;
            case PlatoonDamagedEvent damaged:
                FindTimer(damaged.PlatoonId)?.ApplyDamageTaken(damaged.Damage);
                break;
            case DamageDealt dealt:
                FindTimer(dealt.DamagerId)?.ApplyDamageDealt(dealt.Damage);
                break;
            case SpecialAbilityUsed { NeedsActivation: false } used:
                ChargeAnew(used);
                break;
            case SpecialEntityFired laid:
                battle.QueueCommand(new AddSpecialEntity(laid.EntityId, laid.OwnerId, laid.EntityData.EntityType, laid.EntityData));
                break;
            case PlatoonDestroyed destroyed:
                FindTimer(destroyed.PlatoonId)?.Destroy();
                platoons.Remove(destroyed.PlatoonId);
                Fall(destroyed.PlatoonId);
                break;
            case BuildingDestroyed destroyed:
                battle.QueueCommand(new RemoveBuilding(destroyed.BuildingId));
                Fall(destroyed.BuildingId);
                break;
            case BattleFinished { EndingReason: BattleEndingReason.PlayerRetreated } finished:
                Result ??= finished.Result;
                break;
        }
        Watcher?.Invoke(happened);
    }

    void Fall(AIGuid id)
    {
        standing.Remove(id);
        Judge();
    }

    void Judge()
    {
        if (!standing.ContainsValue(BattleRole.Attacker))
            Decide(attackerWins: false);
        else if (standing.Values.All(role => role == BattleRole.Attacker))
            Decide(attackerWins: true);
    }

    void Decide(bool attackerWins)
    {
        if (Result is not null)
            return;
        Result = attackerWins ? BattleResult.AttackerWins : BattleResult.AttackerLoses;
        battle.BattleSim.Pause();
        battle.QueueCommand(new FinishBattle(attackerWins));
    }
}
