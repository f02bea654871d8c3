namespace Kelvarn.Bench;

using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;

/// <summary>What the attacker's side did in a battle.</summary>
sealed class BattleTally
{
    readonly Dictionary<AIGuid, PlatoonSpawned> attackers = [];
    readonly HashSet<AIGuid> defenders = [];
    readonly HashSet<AIGuid> used = [];
    float lostByEnemies;

    /// <summary>What the player's own shots did.</summary>
    public float Taps { get; private set; }

    /// <summary>What his army did to theirs.</summary>
    public float Squad => lostByEnemies - Taps;

    /// <summary>When the last of their army had fallen; only buildings can stand then.</summary>
    public float LastFell { get; private set; }

    /// <summary>Each hero of his used its ability.</summary>
    public bool UsedAllAbilities => attackers.Where(one => one.Value.AbilityTimer is not null).All(hero => used.Contains(hero.Key));

    public void Follow(float time, AIEvent happened)
    {
        switch (happened)
        {
            case PlatoonSpawned { Platoon.Role: BattleRole.Attacker } spawned:
                attackers.Add(spawned.Platoon.PlatoonId, spawned);
                break;
            case PlatoonSpawned spawned:
                defenders.Add(spawned.Platoon.PlatoonId);
                break;
            case PlatoonDamagedEvent hurt when defenders.Contains(hurt.PlatoonId):
                lostByEnemies += hurt.Damage;
                break;
            case DamageDealt dealt when !attackers.ContainsKey(dealt.DamagerId) && !defenders.Contains(dealt.DamagerId):
                Taps += dealt.Damage;
                break;
            case SpecialAbilityUsed { NeedsActivation: false } ability:
                used.Add(ability.Owner.Id);
                break;
            case PlatoonDestroyed fallen when defenders.Remove(fallen.PlatoonId) && defenders.Count == 0:
                LastFell = time;
                break;
        }
    }
}
