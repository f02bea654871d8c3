/*
 * Follows the one attack on the player's base that the service reports. UpdateBattleTrack reads it
 * afresh, Decode turns it into an Attacker with a timed state, and OnBaseUnderAttack is raised
 * when IsBaseUnderAttack differs before and after. IsBaseUnderAttack looks at the state at every
 * call, so an attacker whose attack is completed stays stored, but GetActiveAttacker gives null
 * for him.
 */
namespace Kelvarn.BattleTrack;

using System.Globalization;
using Kelvarn.Player;
using Kelvarn.Server;
using Quorvel.App;

public enum AttackState
{
    Attacking = 0,
    Completed = 1,
}

/// <summary>Somebody who attacks the player's base.</summary>
/// <param name="ScoutedCurrencies">What he saw of the player's stocks.</param>
public sealed record Attacker(long AttackerKey, IReadOnlyDictionary<string, long> ScoutedCurrencies, State<AttackState> State)
{
    public string AttackerName => AttackerKey.ToString(CultureInfo.InvariantCulture);

    public bool IsAttacking => State.Name == AttackState.Attacking;
}

/// <summary>The attack on the player's base.</summary>
public sealed class PlayerBattleTrack
{
    Attacker? activeAttacker;

    /// <summary>An attack begins or ends.</summary>
    public Event<AttackState> OnBaseUnderAttack { get; } = new();

    public bool IsBaseUnderAttack => activeAttacker?.IsAttacking == true;

    public Attacker? GetActiveAttacker() => IsBaseUnderAttack ? activeAttacker : null;

    public void UpdateBattleTrack()
    {
        // Has to be read before the field is replaced, or there would be nothing to compare the
        // new attack with.
        var wasUnderAttack = IsBaseUnderAttack;
        activeAttacker = Decode(Manager.LocalPlayer.Read<ActiveAttack>().Attack);
        if (IsBaseUnderAttack != wasUnderAttack)
            OnBaseUnderAttack.Raise(IsBaseUnderAttack ? AttackState.Attacking : AttackState.Completed);
    }

    public IReadOnlyList<Tickable> GetTickableStates() =>
        activeAttacker is null ? [] : [new Tickable("active_attack", activeAttacker.State)];

    static Attacker? Decode(Attack? attack)
    {
        if (attack?.AttackerKey is not { } key)
            return null;
        // Without a state the attack counts as completed, so an attacker's key alone doesn't put
        // the base under attack.
        var state = attack.State is { } encoded ? State<AttackState>.Decode(encoded) : new State<AttackState>(AttackState.Completed);
        // The service may not have noticed yet that its time is over.
        if (state.ValidTimer() && state.IsExpired() && state.Name == AttackState.Attacking)
            state.CompleteState(AttackState.Completed, 0, 0);
        return new Attacker(key, attack.Scouted ?? new Dictionary<string, long>(), state);
    }
}
