namespace Kelvarn.AI;

using Kelvarn.AI.Abilities;
using Kelvarn.AI.API;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Buildings;
using Kelvarn.AI.Events;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Projectiles;
using Kelvarn.AI.SpecialAttacks;
using Kelvarn.AI.Targets;

/// <summary>The world of one battle: all that lives in it, and the order in which it is stepped.</summary>
public sealed partial class BattleSim
{
    // Searches go on in the next step when they have looked at this many cells.
    const int CellsSearchedPerStep = 1000;

    readonly Battlefield battlefield;
    readonly IReadOnlyDictionary<string, AbilityKind> abilityKinds;
    readonly CostMap costMap;
    readonly AStarScheduler pathSearches;
    readonly FloodFill floodFill;
    readonly BuffCollection buffs = new();
    readonly AreaBuffCollection areaBuffs;
    readonly MissileCollection missiles;
    readonly SpecialAttackCollection specialAttacks = new();
    readonly SpecialAbilityCollection abilities = new();
    readonly SpecialEntityCollection entities = new();
    readonly BuildingCollection buildings;
    readonly Battalion battalion;
    readonly List<ITarget> targets = [];

    public BattleSim(
        Battlefield battlefield,
        DamageRPSModifiers damageMods,
        Targeting targeting,
        IReadOnlyDictionary<string, AbilityKind> abilityKinds)
    {
        (this.battlefield, this.abilityKinds) = (battlefield, abilityKinds);
        costMap = new CostMap(battlefield.Width, battlefield.Length);
        pathSearches = new AStarScheduler(new AStarSimple(costMap), new AStarDirectional(costMap), CellsSearchedPerStep);
        floodFill = new FloodFill(costMap, battlefield.Random);
        TargetLocator = new TargetLocator(battlefield, targeting, GetTargets);
        areaBuffs = new AreaBuffCollection(battlefield, TargetLocator);
        missiles = new MissileCollection(battlefield, TargetLocator, areaBuffs, damageMods);
        buildings = new BuildingCollection(battlefield);
        battalion = new Battalion(battlefield);
    }

    /// <summary>Whether the armies move and fire. Missiles and abilities go on in any case.</summary>
    public Battle.BattleState State { get; private set; } = Battle.BattleState.Ceasefire;

    /// <summary>Answers who is on the field.</summary>
    public TargetLocator TargetLocator { get; }

    public void Play() => State = Battle.BattleState.FireAtWill;

    public void Pause() => State = Battle.BattleState.Ceasefire;

    /// <summary>Tells those who show the battle that its picture moves on from here.</summary>
    public void RememberPlaces() => battalion.RememberPlaces();

    public void Update(float deltaTime)
    {
        buffs.Update(deltaTime);
        areaBuffs.Update(deltaTime);
        pathSearches.Update(deltaTime);
        missiles.Update(deltaTime);
        specialAttacks.Update(deltaTime);
        abilities.Update(deltaTime);
        entities.Update(deltaTime);
        if (State != Battle.BattleState.FireAtWill)
            return;
        abilities.UpdateTimers(deltaTime);
        buildings.Update(deltaTime);
        battalion.Update(deltaTime);
    }

    public void Retreat() => End(BattleEndingReason.PlayerRetreated, BattleResult.AttackerLoses);

    public void Finish(bool attackerWins) =>
        End(BattleEndingReason.BattleFinished, attackerWins ? BattleResult.AttackerWins : BattleResult.AttackerLoses);

    void End(BattleEndingReason reason, BattleResult result)
    {
        Pause();
        Raise(new BattleFinished(reason, result));
    }

    // Platoons first: among equals, the first is found.
    List<ITarget> GetTargets()
    {
        targets.Clear();
        battalion.FlattenTargets(targets);
        buildings.FlattenTargets(targets);
        return targets;
    }

    void Raise(AIEvent happened) => battlefield.Events.Enqueue(happened);
}
