/*
 * Holds a platoon's single active state and decides which changes are allowed. It starts in NoOp,
 * passes Update on to the active state, and ChangeState swaps states by ending the old one and
 * entering the new one. The way leads from NoOp or Attack to Attack, Dying or Dead, and from Dying
 * only to Dead.
 */
namespace Kelvarn.AI.State;

using Miravoll.Logging;

/// <summary>What a platoon is doing, and what it may do next.</summary>
public sealed class StateMachine
{
    static readonly Logger log = LogManager.GetLogger<StateMachine>();

    readonly Dictionary<StateId, IState> states;

    public StateMachine(Dictionary<StateId, IState> states)
    {
        // The dictionary is kept, not copied, and NoOp is written into it, so each machine needs
        // one of its own.
        this.states = states;
        ActiveState = states[StateId.NoOp] = new AIStateNoOp();
    }

    public enum StateId
    {
        /// <summary>
        /// At -1 it leaves 0 to Attack, which is therefore the default value of StateId.
        /// </summary>
        NoOp = -1,
        Attack,
        Dying,
        Dead,
    }

    public StateId ActiveStateId { get; private set; } = StateId.NoOp;

    public IState ActiveState { get; private set; }

    /// <summary>For infantry.</summary>
    public static StateMachine CreateSimpleSM(IState attack) =>
        new(new() { [StateId.Attack] = attack, [StateId.Dying] = new AIStateDying(), [StateId.Dead] = new AIStateDead() });

    /// <summary>For vehicles, tanks and aircraft.</summary>
    public static StateMachine CreateTurretSM(IState attack) =>
        new(new() { [StateId.Attack] = attack, [StateId.Dead] = new AIStateDead() });

    public bool HasState(StateId state) => states.ContainsKey(state);

    public void Update(float deltaTime) => ActiveState.Update(deltaTime);

    /// <summary>Begins a state. One that is active already begins again with the new arguments, without ending first.</summary>
    public void ChangeState(StateId newStateId, StateArgs? stateArgs)
    {
        // A state that was not registered throws, even where the change would be refused anyway.
        // Turret machines have no Dying, so ask HasState first.
        if (!states.TryGetValue(newStateId, out var newState))
        {
            throw new InvalidOperationException(
                "Unexpected game state change. Forget to add this state to the statemachine?");
        }
        // Attack may follow Attack, but a second Dying or Dead is ignored, so repeated deaths do
        // not enter the state again.
        if (!CanChange(ActiveStateId, newStateId))
        {
            log.Warn("unexpected AI state transition attempt from {0} to {1} ...ignoring", ActiveStateId, newStateId);
            return;
        }
        if (newStateId != ActiveStateId)
            ActiveState.Exit();
        (ActiveStateId, ActiveState) = (newStateId, newState);
        // Called last, so that Enter already sees the new state as active and may itself change
        // state.
        newState.Enter(stateArgs);
    }

    // Nothing comes back from the dead.
    static bool CanChange(StateId from, StateId to) => from switch
    {
        StateId.NoOp or StateId.Attack => to != StateId.NoOp,
        StateId.Dying => to == StateId.Dead,
        _ => false,
    };
}
