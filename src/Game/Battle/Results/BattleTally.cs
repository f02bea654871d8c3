namespace Kelvarn.Battle;

using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.Systems;

/// <summary>Keeps count of a battle: who still stands, what health is left, who fell, which abilities the attacker used.</summary>
public sealed class BattleTally
{
    readonly OrderedDictionary<AIGuid, Fighter> fighters = [];
    readonly Dictionary<string, int> specialAbilitiesUsed = [];

    public float PlayerHealth { get; private set; }

    /// <summary>Buildings have none that counts.</summary>
    public float EnemyHealth { get; private set; }

    /// <summary>The player's platoons that stand.</summary>
    public int PlayersStanding { get; private set; }

    /// <summary>The enemy's platoons and buildings that stand.</summary>
    public int EnemiesStanding { get; private set; }

    /// <summary>How often each effect was used.</summary>
    public IReadOnlyDictionary<string, int> SpecialAbilitiesUsed => specialAbilitiesUsed;

    /// <summary>Nothing for buildings and for those who aren't there.</summary>
    public PlatoonData? Find(AIGuid id) => fighters.GetValueOrDefault(id)?.Data;

    /// <returns>Whether the sides stand differently now.</returns>
    public bool Follow(AIEvent happened)
    {
        switch (happened)
        {
            case PlatoonSpawned { Platoon: var platoon, PlatoonData: var data }:
                fighters[platoon.PlatoonId] = new Fighter(platoon.Role, data, platoon.Slot) { Health = data.InitialHealth };
                break;
            case BuildingSpawned building:
                fighters[building.Id] = new Fighter(building.Role, building.Platoon, "");
                break;
            case PlatoonDamagedEvent damaged when fighters.TryGetValue(damaged.PlatoonId, out var hurt):
                hurt.Health -= damaged.Damage;
                break;
            case PlatoonHealedEvent healed when fighters.TryGetValue(healed.PlatoonId, out var better):
                better.Health += healed.Heal;
                break;
            case PlatoonDestroyed { PlatoonId: var id }:
                Fall(id);
                break;
            case BuildingDestroyed { BuildingId: var id }:
                Fall(id);
                break;
            case SpecialAbilityUsed { NeedsActivation: false, Owner.Role: BattleRole.Attacker } used:
                foreach (var effect in used.SpecialAbility.Effects)
                    specialAbilitiesUsed[effect] = specialAbilitiesUsed.GetValueOrDefault(effect) + 1;
                return false;
            default:
                return false;
        }
        Count();
        return true;
    }

    /// <summary>How the player's army and the enemy's came out of the battle.</summary>
    public BattleLosses Settle(BattleData battle)
    {
        var losses = new BattleLosses();
        var wear = BattleSystem.Existing?.CalculateBattleGasPoint() ?? 0;
        foreach (var fighter in fighters.Values)
        {
            if (fighter.Data is not { } data)
                continue;
            var isHero = data.Stats.Type == BattleStatType.Hero;
            if (fighter.Role == BattleRole.Defender && !fighter.Stands)
            {
                var fallen = isHero ? losses.DestroyedHeroes : losses.DestroyedTroops;
                fallen[data.Name] = fallen.GetValueOrDefault(data.Name) + 1;
            }
            else if (fighter.Role == BattleRole.Attacker && isHero)
            {
                data.UpdateFinalHealth(fighter.Health);
                losses.Heroes[fighter.Slot] = new(BattleSystem.CalculateNormalizedHP(data, fighter.Health), wear);
                losses.HeroPlatoons.Add(data);
            }
            else if (fighter.Role == BattleRole.Attacker && battle.OffensePlatoons.ContainsKey(fighter.Slot))
            {
                // Troops that a hero called stand in his place, and come home with nobody.
                losses.Troops[fighter.Slot] = new(BattleSystem.CalculateNormalizedHP(data, fighter.Health), !fighter.Stands);
            }
        }
        return losses;
    }

    void Fall(AIGuid id)
    {
        if (fighters.TryGetValue(id, out var fallen))
            (fallen.Health, fallen.Stands) = (0, false);
    }

    void Count()
    {
        (PlayerHealth, EnemyHealth, PlayersStanding, EnemiesStanding) = (0, 0, 0, 0);
        foreach (var fighter in fighters.Values)
        {
            var standing = fighter.Stands ? 1 : 0;
            if (fighter.Role == BattleRole.Attacker)
            {
                PlayerHealth += fighter.Health;
                PlayersStanding += standing;
            }
            else
            {
                EnemyHealth += fighter.Health;
                EnemiesStanding += standing;
            }
        }
    }

    /// <summary>A platoon or a building.</summary>
    sealed class Fighter(BattleRole role, PlatoonData? data, string slot)
    {
        public BattleRole Role => role;

        public PlatoonData? Data => data;

        public string Slot => slot;

        public float Health { get; set; }

        public bool Stands { get; set; } = true;
    }
}

/// <summary>What a battle cost both sides.</summary>
public sealed class BattleLosses
{
    /// <summary>The player's, by their places.</summary>
    public Dictionary<string, HeroEndBattleState> Heroes { get; } = [];

    /// <inheritdoc cref="Heroes"/>
    public Dictionary<string, TroopEndBattleState> Troops { get; } = [];

    /// <summary>The player's heroes, in the order in which they came.</summary>
    public List<PlatoonData> HeroPlatoons { get; } = [];

    /// <summary>How many of each the enemy lost.</summary>
    public Dictionary<string, int> DestroyedHeroes { get; } = [];

    /// <inheritdoc cref="DestroyedHeroes"/>
    public Dictionary<string, int> DestroyedTroops { get; } = [];
}
